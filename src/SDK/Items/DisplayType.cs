namespace Tervik.SDK.Items;

/// <summary>How a gain or loss is shown.</summary>
public enum DisplayType { Normal, Popup, DoNotShow, Hidden, Drop, Message, Fountain }
