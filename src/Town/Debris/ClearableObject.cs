/*
 * Counts how many pieces of a heap are gone during one pass. ClearingBegin subscribes to each
 * piece and makes it touchable, and OnStateChanged then keeps clearedItems in step with their
 * states. ClearingEnd, called from outside or when the last piece goes, compares the share with
 * the threshold and puts all pieces into one state.
 */
namespace Tervik.Town.Debris;

/// <summary>The pieces of a heap. All but a few have to be rubbed away in one go, or they all come back.</summary>
public sealed class ClearableObject : Component, IEntityView
{
    int clearedItems;

    /// <summary>The part of the pieces that is enough.</summary>
    [Designer] float ClearThreshold = 0.9f;

    public event Action<bool>? OnClearEnd;

    public List<ClearableObjectItem> Items { get; private set; } = [];
    public EntityBase? Owner { get; private set; }
    public float Progress => (float)clearedItems / Items.Count;

    public void Init(EntityBase? entity, EntityData data) => Owner = entity;

    public void ClearingBegin()
    {
        clearedItems = 0;
        foreach (var item in Items)
        {
            item.OnStateChanged += OnStateChanged;
            (item.IsTouchable, item.Life) = (true, 1);
        }
    }

    public bool ClearingEnd()
    {
        // Has to be read before the count is reset. With 20 pieces and 0.9, 18 gone are enough.
        var isCleared = ClearThreshold <= Progress;
        clearedItems = 0;
        foreach (var item in Items)
        {
            // Unhooked before State is set, so that the final states neither change the count nor
            // end the pass again.
            item.OnStateChanged -= OnStateChanged;
            (item.IsTouchable, item.Life) = (false, isCleared ? 0 : 1);
            item.State = isCleared ? ClearableObjectItem.ClearState.Cleared : ClearableObjectItem.ClearState.Uncleared;
        }
        OnClearEnd?.Invoke(isCleared);
        return isCleared;
    }

    protected override void OnWake()
    {
        Items = SceneObject.GetAllInChildren<ClearableObjectItem>(withInactive: true);
        foreach (var item in Items)
            item.Owner = this;
    }

    void OnStateChanged(ClearableObjectItem item, ClearableObjectItem.ClearState previous, ClearableObjectItem.ClearState state)
    {
        var isCleared = ClearableObjectItem.IsGone(state);
        // ClearingEnd and Cleared both count as gone, so a step from one to the other isn't
        // counted twice.
        if (isCleared == ClearableObjectItem.IsGone(previous))
            return;
        clearedItems += isCleared ? 1 : -1;
        item.IsTouchable = !isCleared;
        if (clearedItems >= Items.Count)
            ClearingEnd();
    }
}
