namespace Tervik.Town.Finds;

/// <summary>A member of a group that spawns on its areas. What a tap gives, subclasses and listeners decide.</summary>
public class ClickerObject : ClickerObjectBase, IClickable, IDisableInGUI
{
    [Designer(Names = typeof(AudioClip))] string soundOnCollect = "";

    static ClickerObject() => Statics.OnReset(() =>
    {
        (OnSpawn, OnCollect) = (null, null);
        Existing.Clear();
    });

    public static event Action<ClickerObject>? OnSpawn;
    public static event Action<ClickerObject>? OnCollect;

    /// <inheritdoc cref="OnCollect"/>
    public event Action? OnCollectThis;

    /// <summary>All that are enabled.</summary>
    public static List<ClickerObject> Existing { get; } = new(20);

    /// <summary>Whether it can be taken in a friend's town.</summary>
    [Designer] public bool ClickableForOtherPlayer { get; set; }

    /// <summary>Null for one that was placed by hand.</summary>
    public PrefabGroup? Group { get; private set; }
    public ClickerObjectInfo? Info { get; private set; }
    public ClickerArea? Area { get; private set; }

    /// <summary>The box in which it was placed.</summary>
    public Bounds SpawnArea { get; private set; }

    public void Init(PrefabGroup group, ClickerObjectInfo info, ClickerArea area, Bounds box)
    {
        (Group, Info, Area, SpawnArea) = (group, info, area, box);
        OnInit();
        OnSpawn?.Invoke(this);
    }

    public virtual void OnTap()
    {
        if (IsClickable)
            Collect();
    }

    public bool Collect()
    {
        if (!ClickableForOtherPlayer && !Player.IsCurrent(Player.Active) || !CanGive())
            return false;
        if (Group != null && !ClickerManager.Instance!.DoClick(this))
            return false;
        OnCollected();
        OnCollectThis?.Invoke();
        OnCollect?.Invoke(this);
        if (soundOnCollect != "")
            AudioController.Play(soundOnCollect, 1);
        return true;
    }

    /// <summary>What it gives to whoever has room for it; null for nothing.</summary>
    protected virtual Item? Gift => null;

    protected override void OnEnable() => Existing.Add(this);

    protected override void OnDisable() => Existing.Remove(this);

    /// <summary>Without room it stays, and a larger storage is offered.</summary>
    bool CanGive()
    {
        if (Gift is not { } gift || PlayerItems.Current.CanAddItem(gift.id, gift.Count, ProcessMethod.Reject))
            return true;
        PlayerItems.Current.StorageRequestUpgrade(gift.id);
        return false;
    }
}
