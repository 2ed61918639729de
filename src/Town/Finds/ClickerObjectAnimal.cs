namespace Tervik.Town.Finds;

/// <summary>An animal that wanders about until it is tapped, and lets go of something then.</summary>
public sealed class ClickerObjectAnimal : ClickerObject
{
    const float DropDelay = 1;

    static readonly int isHungry = NameHash.Of("IsHungry"), moveAlways = NameHash.Of("MoveAlways"), move = NameHash.Of("Move");

    Animator? mechanim;

    /// <summary>What it does when it is tapped.</summary>
    [Designer] string AnimationName = "Click";

    /// <summary>What walks; the first one below when not given.</summary>
    [Designer] Unit? animal;

    /// <summary>What it gives on top.</summary>
    [Designer] Item? drop;

    protected override Item? Gift => drop;

    protected override void OnWake()
    {
        base.OnWake();
        animal ??= GetInChildren<Unit>(withInactive: true);
        mechanim = animal?.GetInChildren<Animator>(withInactive: true);
    }

    protected override void OnInit()
    {
        base.OnInit();
        mechanim?.SetBool(isHungry, false);
        mechanim?.SetBool(moveAlways, true);
        var center = SpawnArea.Center;
        var isOnLand = AreaManager.Instance.Areas.Any(area => area.Center == center) || AreaManager.FindArea(center) is { Mode: SDK.World.Areas.Area.AreaMode.Normal };
        if (isOnLand)
            animal?.MoveAround(null);
        else
            animal?.MoveAround(center, SpawnArea.Size.xz(), false);
    }

    protected override void OnCollected()
    {
        IsClickable = false;
        animal?.Stop();
        if (mechanim == null)
        {
            Give(0);
            base.OnCollected();
            return;
        }
        mechanim.SetBool(moveAlways, false);
        mechanim.ResetTrigger(move);
        mechanim.Play(AnimationName);
        Give(DropDelay);
        this.CallTimeout(base.OnCollected, DropDelay);
    }

    /// <summary>It is only seen later: the tap has counted, and the game may be closed meanwhile.</summary>
    void Give(float delay)
    {
        PlayerItems.EffectDelayBegin();
        if (drop != null)
            PlayerItems.Current.AddItem(drop, SceneObject, ProcessMethod.NoCheck, DisplayType.Drop);
        PlayerItems.EffectDelayExecute(PlayerItems.EffectDelayEnd(), delay);
    }
}
