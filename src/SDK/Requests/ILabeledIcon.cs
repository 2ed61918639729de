namespace Tervik.SDK.Requests;

/// <summary>Anything that is shown as an icon with a caption.</summary>
public interface ILabeledIcon
{
    Sprite? Icon { get; }
    string? Label { get; }
}
