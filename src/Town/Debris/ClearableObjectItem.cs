namespace Tervik.Town.Debris;

/// <summary>A piece of a heap. It gives way while the pointer rubs it.</summary>
public sealed class ClearableObjectItem : Component
{
    public enum ClearState : byte { Uncleared, Clearing, ClearingEnd, Cleared }

    ClearState state;
    [Designer] BoxCollider Collider = null!;
    [Designer] Animator? anims;

    /// <summary>Tells the states before and after.</summary>
    public event Action<ClearableObjectItem, ClearState, ClearState>? OnStateChanged;

    /// <summary>Life that it loses in a second.</summary>
    [Designer(Min = 0.01)] public float DamagePerSecond { get; private set; } = 1;

    public ClearableObject Owner { get; internal set; } = null!;
    public float Life { get; set; } = 1;

    /// <summary>Whether the pointer finds it.</summary>
    public bool IsTouchable { set => Collider.IsEnabled = value; }

    public ClearState State
    {
        get => state;
        set
        {
            if (state == value)
                return;
            var previous = state;
            state = value;
            anims?.Play($"{value}");
            OnStateChanged?.Invoke(this, previous, value);
        }
    }

    public static bool IsGone(ClearState state) => state is ClearState.ClearingEnd or ClearState.Cleared;

    /// <summary>Rubs it for a frame. False when it is gone already.</summary>
    public bool Rub()
    {
        if (IsGone(state))
            return false;
        Life -= DamagePerSecond * Time.Delta;
        State = Life <= 0 ? ClearState.ClearingEnd : ClearState.Clearing;
        return true;
    }

    protected override void OnEnable() => IsTouchable = false;
}
