/*
 * Runs an endless cycle of filling, collecting and regrowing for one kind of goods. Fill puts them
 * into a bubble at the start; a tap tries to hand them to the player, and on success Empty hides
 * the bubble and starts Grow, which calls Fill again when it is through. Whether goods are ready
 * is not kept in a field but read from the bubble group.
 */
namespace Tervik.Town.Meadow;

/// <summary>Goods that wait at a house or field in a bubble, and fill up again some time after they were taken.</summary>
public sealed class Basket : Component, IClickable
{
    static readonly Vector2[] squash = [new(1.06f, 0.9f), new(0.97f, 1.06f), new(1, 1)];

    [Designer] ItemData item = null!;
    [Designer(Min = 1)] int count = 1;

    /// <summary>Seconds until it is full again.</summary>
    [Designer(Min = 0)] float time = 20;

    /// <summary>Where the bubble floats.</summary>
    [Designer] float height = 3.2f;

    /// <summary>Shows how far the goods have grown.</summary>
    [Designer] ModelRenderer? crop;
    [Designer] List<Model> stages = [];

    /// <summary>Leads the player to where he can have an item.</summary>
    public static void ShowWhere(int itemId)
    {
        if (Scenes.FindAll<Basket>().Find(basket => basket.item.ID == itemId) is { } found)
            GameCamera.Instance?.Show(found.Transform.Position, 0.5f, false);
    }

    public void OnTap()
    {
        PopOnEnable.DoScaling(Transform, 0.25f, squash);
        // There is nothing to collect while it grows, so such a tap only makes a sound.
        if (Goods is not { IsRemoved: false } goods)
            AudioController.Play(AudioController.SoundUITap, 0.7f);
        else if (PlayerItems.Current.AddItem(item.ID, count, goods.SceneObject, ProcessMethod.Reject, DisplayType.Normal))
            Empty();
        else
            Refuse();
    }

    protected override void OnStart() => Fill();

    BubbleNode Node => Bubbles.GetBubbleNode(Transform, new(0, height, 0))!;

    /// <summary>
    /// Must look under the same item name that Fill adds, or a full basket would seem empty.
    /// </summary>
    BubbleGroup? Goods => Bubbles.Get(Node, item.Name);

    void Fill() => Node.GroupAdd(item.Name, 0, true).Icon(item.Icon, BubbleType.Drop);

    void Empty()
    {
        AudioController.Play("collect", 1);
        Effects.Play(Node.Transform.Position, "WhitePuff");
        // Paid per piece: 3 goods worth 2 each bring 6 experience.
        if (item.ExpOnUse > 0)
            PlayerItems.Current.AddItem(Item.ExperienceID, item.ExpOnUse * count, Node.SceneObject, ProcessMethod.NoCheck, DisplayType.Normal);
        Bubbles.Hide(Goods, 0);
        Run(Grow());
    }

    static void Refuse()
    {
        AudioController.Play("error", 1);
        Messages.ShowDialog("no_room".Localize(), answer =>
        {
            if (answer == 1)
                GUIManager.OpenWindow<MarketWindow>();
        }, "no_room_info".Localize(), "cancel".Localize(), "market".Localize());
    }

    IEnumerator Grow()
    {
        for (var stage = 0; stage < stages.Count; stage++)
        {
            Show(stage);
            // The last picture doesn't wait, so 4 stages over 20 seconds change about every 6.7,
            // and Fill follows the fourth at once.
            if (stage < stages.Count - 1)
                yield return Wait.Seconds(time / (stages.Count - 1));
        }
        // Without pictures the loop has not waited at all.
        if (stages.Count == 0)
            yield return Wait.Seconds(time);
        Fill();
    }

    void Show(int stage)
    {
        if (crop == null)
            return;
        crop.Model = stages[stage];
        PopOnEnable.DoScaling(crop.Transform);
    }
}
