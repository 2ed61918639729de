namespace Tervik.Town.Bank;

/// <summary>Offers a reward for something outside the town. Its looks: not now, to be done, done, and a reward that waits.</summary>
public sealed class UIQuestBox : Component
{
    const int UsualGems = 10;

    [Designer] Button questButton = null!;
    [Designer] Text title = null!;
    [Designer] Text description = null!;
    [Designer] ItemPrefab reward = null!;
    [Designer] ModeSwitcher mode = null!;

    public event Action? QuestButtonTap;

    public string Title { get => title.Value; set => title.Value = value; }
    public string Description { get => description.Value; set => description.Value = value; }
    public byte Mode { get => (byte)mode.Mode; set => mode.Mode = value; }

    public void SetReward(Item? item) => reward.Init(item ?? new(Item.Gem, UsualGems), false, true, true);

    public void TapButton() => QuestButtonTap?.Invoke();

    protected override void OnWake() => questButton.Clicked.Raised += TapButton;
}
