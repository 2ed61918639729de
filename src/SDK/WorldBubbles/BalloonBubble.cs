/*
 * Picks a random picture and lifts the balloon frame by frame until StopBaloon ends the routine
 * and destroys it.
 */
namespace Tervik.SDK.WorldBubbles;

/// <summary>A balloon that somebody lets go.</summary>
public sealed class BalloonBubble : Bubble
{
    const float Speed = 3;

    [Designer] Sprite[] sprite = [];
    [Designer] Image image = null!;
    Routine? rising;

    public void Restart()
    {
        image.Sprite = Chance.Pick(sprite);
        this.StartCoroutine(MoveUp(), ref rising);
    }

    public void StopBaloon()
    {
        this.StopCoroutine(ref rising);
        Destroy();
    }

    IEnumerator MoveUp()
    {
        // Has no end of its own; height starts from 0 with each run, so a restart begins at the
        // parent's origin.
        for (var height = 0f; ; height += Speed * Time.Delta)
        {
            Transform.LocalPosition = new(0, height, 0);
            yield return null;
        }
    }
}
