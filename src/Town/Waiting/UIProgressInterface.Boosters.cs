namespace Tervik.Town.Waiting;

// Which booster makes the wait shorter.
partial class UIProgressInterface
{
    const string BonusState = "bonusOn";

    /// <summary>What the labels of the boosters lie in.</summary>
    [Designer] SceneObject? collectionLabel;

    [Designer] Animator? bonusEffect;

    /// <summary>Tells how much time the animals save.</summary>
    [Designer] Text? bonusText;

    List<IBoosterLabel> Labels => collectionLabel?.GetAllInChildren<IBoosterLabel>(withInactive: true) ?? [];

    public void PlayBonusEffect()
    {
        var saved = DecorBonusAbility.PercentOf(VIP.BoosterType.ReduceAnimalTime) * (firstJob?.GetCurrentJob()?.Timer ?? 0) / 100;
        // Less than a second would read as nothing saved.
        if (saved < 1)
            return;
        if (bonusText != null)
            bonusText.Value = $"-{Language.SecToTime(saved)}";
        bonusEffect?.Play(BonusState);
    }

    /// <summary>Shows the label of a booster if it works, and the time in green.</summary>
    void ShowBooster(VIP.BoosterType booster)
    {
        HideBoosters();
        var isActive = VIP.BoosterIsUnlocked(booster);
        SetTimeTextColor(isActive ? GUIItem.GoodColor : Color.White);
        foreach (var label in Labels)
            label.SetEnable(isActive && label.bonus == booster);
    }

    void HideBoosters()
    {
        foreach (var label in Labels)
            label.SetEnable(false);
    }
}
