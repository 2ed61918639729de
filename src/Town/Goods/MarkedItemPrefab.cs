/*
 * Shows a needed item and turns on a mark when the owned amount reaches the needed one. The amount
 * overloads of Init end in the one with a delay, which holds the animator still and starts it
 * together with the mark once the delay is over. The tweens that ShowMark replays are collected in
 * OnWake.
 */
namespace Tervik.Town.Goods;

/// <summary>Something that is needed, with a mark once the player has enough.</summary>
public class MarkedItemPrefab : ItemPrefab
{
    [Designer] SceneObject Mark = null!;
    [Designer] Animator? Anims;

    List<Tween> tweeners = [];

    public override void Init(DatabaseEntry? _entry, Color _color, string? _text, bool _isActive, bool _useFontColorSettings)
    {
        base.Init(_entry, _color, _text, _isActive, _useFontColorSettings);
        Mark.IsOn = false;
    }

    public override void Init(DatabaseEntry? _entry, double _needed, double _owned, bool _isActive, bool _useFontColorSettings) =>
        Init(_entry, _needed, _owned, 0f, _isActive);

    /// <param name="_delay">Seconds until the icon and its mark appear.</param>
    public void Init(DatabaseEntry? _entry, double _needed, double _owned, float _delay, bool _isActive)
    {
        base.Init(_entry, _needed, _owned, _isActive, true);
        if (Anims != null)
        {
            // Speed 0 freezes the animator on its current frame until PlayAnim sets it back to 1.
            Anims.Speed = 0;
            this.CallTimeout(PlayAnim, _delay);
        }
        if (_owned >= _needed)
            ShowMark(_delay);
    }

    public virtual void ShowMark(float _delay)
    {
        Mark.IsOn = true;
        foreach (var tween in tweeners)
        {
            // The press tween is left out, so the mark neither delays nor plays it.
            if (tween == PressTween)
                continue;
            tween.Delay = _delay;
            tween.ResetToBeginning();
            tween.PlayForward();
        }
    }

    public void PlayAnim()
    {
        if (Anims != null)
            Anims.Speed = 1;
    }

    protected override void OnWake()
    {
        base.OnWake();
        // Inactive children count too, since the mark may be off at this time.
        tweeners = SceneObject.GetAllInChildren<Tween>(withInactive: true);
        foreach (var tween in tweeners)
            tween.Curve = new(Ease.Linear);
    }
}
