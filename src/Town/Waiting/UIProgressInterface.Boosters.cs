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

    public void PlayBonusEffect() => PlayBonusEffect(VIP.BoosterType.ReduceAnimalTime, firstJob?.GetCurrentJob(), bonusText, bonusEffect);

    /// <summary>Tells how much time a booster takes off a job.</summary>
    public static void PlayBonusEffect(VIP.BoosterType booster, EntityJob? job, Text? text, Animator? effect)
    {
        var saved = DecorBonusAbility.PercentOf(booster) * (job?.Timer ?? 0) / 100;
        // Less than a second would read as nothing saved.
        if (saved < 1)
            return;
        text?.Value = $"-{Language.SecToTime(saved)}";
        effect?.Play(BonusState);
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
