namespace Tervik.Town.Goods;

/// <summary>Something that is needed, which looks one way until the task is done and another way after, and shows money as money.</summary>
public sealed class BuyItemPrefabMut : BuyItemPrefab
{
    public enum ItemModes : byte { TaskComplete, TaskNotComplete, Currency }

    [Designer] ModeSwitcher modes = null!;

    public ItemModes Mode { get => (ItemModes)modes.Mode; set => modes.Mode = (int)value; }

    public override void Init(DatabaseEntry? _entry, Color _color, string? _text, bool _isActive, bool _useFontColorSettings)
    {
        base.Init(_entry, _color, _text, _isActive, _useFontColorSettings);
        Mode = _entry is ItemData { Settings.IsCurrency: true } ? ItemModes.Currency : ItemModes.TaskNotComplete;
    }

    public override void ShowMark(float _delay) => Mode = ItemModes.TaskComplete;
}
