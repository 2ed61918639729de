namespace Tervik.Town.Finds;

/// <summary>One that shows the picture of its kind, and is gone at once.</summary>
public class ClickerObjectIcon : ClickerObject
{
    const float PopTime = 0.08f, RemoveTime = 0.1f;

    [Designer] SpriteRenderer? image;

    protected override void OnInit()
    {
        base.OnInit();
        image?.Sprite = Info?.Icon;
    }

    protected override void OnCollected() => Vanish(PopTime, RemoveTime, Vector3.One, new(1.2f, 0.9f, 1.2f), new(1.15f), new(1.3f));
}
