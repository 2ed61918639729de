/*
 * Fills a label from the bonus info of one VIP booster and keeps its box in step with that
 * booster. OnEnable writes the texts and subscribes to booster changes, CheckState switches the
 * box, and OnDisable unsubscribes.
 */
using System.Globalization;

namespace Tervik.Town.Ruins;

/// <summary>A label with the bonus that a kind of decoration brings, while it brings one.</summary>
public sealed class CollectionBonusController : Component, IBoosterLabel
{
    [Designer] EntityData entityData = null!;
    [Designer] SceneObject box = null!;

    /// <summary>Has the parameter "Show".</summary>
    [Designer] Animator? animator;
    [Designer] Text Header = null!;
    [Designer] Text Description = null!;
    [Designer] Text BonusValue = null!;
    [Designer] Image? icon;
    [Designer] string pattern = "+{0}%";

    public EntityData EntityData => entityData;
    [Designer] public VIP.BoosterType bonus { get; private set; }

    public void SetEnable(bool isEnabled) => SceneObject.IsOn = IsEnabled = isEnabled;

    public void Trigger() => animator?.SetBool("Show", !animator.GetBool("Show"));

    protected override void OnEnable()
    {
        box.IsOn = VIP.BoosterIsUnlocked(bonus);
        // Subscribing comes before the early return, so the box still follows the booster when
        // there is no bonus info.
        VIP.OnVIPBoosterActiveChanged += CheckState;
        if (VIP.GetBonusInfo<DecorBonusAbility>(bonus) is not { } info)
            return;
        (Header.Value, Description.Value) = (entityData.Name.Localize(), info.Description);
        // With the default pattern 2.5 becomes "+2.5%", with a point in every language.
        BonusValue.Value = string.Format(CultureInfo.InvariantCulture, pattern, info.CurrentPercent);
        icon?.Sprite = entityData.Icon;
    }

    protected override void OnDisable() => VIP.OnVIPBoosterActiveChanged -= CheckState;

    void CheckState(VIP.BoosterType type, bool isActive)
    {
        if (type == bonus)
            box.IsOn = isActive;
    }
}
