/*
 * Keeps a walker on one of two paths taken from the circus's view: the show path while
 * IsAllComplete holds, else the normal one. Choose decides this at start, when the view is enabled
 * and on the circus's OnComplete, so a call that finds no settings yet is made up for by a later
 * one.
 */
namespace Tervik.Town.Circus;

/// <summary>Strolls about the circus, and performs when all its boxes are full.</summary>
public sealed class EntityCircusNPC : EntityCustomer
{
    /// <summary>The ways are those of the circus, since his own would walk with him.</summary>
    EntityCircusNPCSettings? settings;

    public EntityCircus? Owner { get; private set; }

    public override void Start()
    {
        base.Start();
        Owner = Player.Entities()?.GetEntity<EntityCircus>();
        Owner?.OnComplete += Perform;
        Choose();
    }

    public override void Destroy(bool isClearing, bool removeViewObject)
    {
        Owner?.OnComplete -= Perform;
        Owner = null;
        base.Destroy(isClearing, removeViewObject);
    }

    protected override void OnViewEnable()
    {
        Choose();
        base.OnViewEnable();
    }

    protected override void OnViewDisable()
    {
        base.OnViewDisable();
        // Choose searches only while this is null, so clearing it makes the next call look in the
        // circus's view again.
        settings = null;
    }

    void Perform(EntityCircus circus, bool isShow)
    {
        Choose();
        if (isShow)
            PlayHappy();
    }

    void Choose()
    {
        settings ??= Owner?.GetViewComponentInChildren<EntityCircusNPCSettings>();
        if (settings == null)
            return;
        var path = (Owner!.IsAllComplete ? settings.ShowPath : settings.NormalPath).Path;
        // An unchanged path is left alone, so that repeated calls don't begin the walk anew.
        if (path == walkPath)
            return;
        SetPath(null, path);
        unit.OrNull()?.MoveAround(path, null);
    }
}
