/*
 * Puts the targets into OffAnim at each enabling, until Show plays OnAnim on them all and, having
 * nothing to wait for, returns null.
 */
namespace Tervik.Town.Scenery;

/// <summary>Switches animated things on.</summary>
public sealed class AnimSwitcher : BatchAnimatorBase
{
    [Designer] Animator[] Targets = [];
    [Designer] string OffAnim = "";
    [Designer] string OnAnim = "";

    public override Routine? Show()
    {
        Play(OnAnim);
        return null;
    }

    protected override void OnEnable() => Play(OffAnim);

    void Play(string state) => Array.ForEach(Targets, target => target.Play(state));
}
