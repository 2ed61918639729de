namespace Tervik.Town.Mine;

/// <summary>An ore that came out of its block: it falls with a bounce, and flies away when it is picked up.</summary>
public class UIMineItem : Component
{
    /// <summary>How high it flies, and the part of the way on which it shrinks.</summary>
    const float ArcHeight = 90, ShrinkPart = 0.25f;

    /// <summary>Shows what the player gets, where the ore doesn't look like that already.</summary>
    [Designer] Image? itemImage;
    [Designer(Names = typeof(AudioClip))] string gatherSound = "";

    /// <summary>Whether it is on its way out, where nothing brings it back.</summary>
    bool isLeaving;

    public EntityMine.OreItem Target { get; private set; } = null!;

    public virtual void Init(EntityMine.OreItem ore)
    {
        Target = ore;
        itemImage?.Sprite = ore.Container.FirstOrDefault()?.Icon;
    }

    public Routine Move(Vector2 from, Vector2 to, float seconds) => Run(Fall(from, to, seconds));

    public Routine PlayGather(ResourceIndicator counter)
    {
        isLeaving = true;
        return Run(PlayGatherAnimator(counter));
    }

    protected virtual IEnumerator PlayGatherAnimator(ResourceIndicator counter)
    {
        Transform.SetParent(counter.Transform.Parent);
        foreach (var image in SceneObject.GetAllInChildren<Graphic>())
            image.Material = Materials.Get(MaterialType.UIPostDraw);
        var (start, end) = (Transform.LocalPosition, Transform.Parent!.ToLocal(counter.target.Position));
        for (var t = 0f; t < 1; t = MathF.Min(1, t + Time.Delta))
        {
            Transform.LocalPosition = Vector3.Lerp(start, end, t) + new Vector3(0, ArcHeight * MathF.Sin(MathF.PI * t), 0);
            Transform.LocalScale = new(MathF.Min(1, (1 - t) / ShrinkPart));
            yield return null;
        }
        PlaySound();
        counter.FinalPulse();
        SceneObject.Destroy();
    }

    protected override void OnDisable()
    {
        if (isLeaving)
            SceneObject.Destroy();
    }

    IEnumerator Fall(Vector2 from, Vector2 to, float seconds)
    {
        var place = (RectTransform)Transform;
        var isFalling = false;
        for (var t = 0f; t < 1;)
        {
            t = MathF.Min(1, t + Time.Delta / seconds);
            var next = Vector2.Lerp(from, to, Ease.BounceOut.At(t));
            var wasFalling = isFalling;
            isFalling = next.Y < place.AnchoredPosition.Y;
            if (wasFalling && !isFalling)
                PlaySound();
            place.AnchoredPosition = next;
            yield return null;
        }
        PlaySound();
    }

    void PlaySound()
    {
        if (gatherSound != "")
            AudioController.Play(gatherSound, 1);
    }
}
