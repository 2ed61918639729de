namespace Tervik.Town.Settings;

/// <summary>Pictures that lead to other games.</summary>
public interface IBanners
{
    /// <summary>The picture whose turn it is; null when there is none to show.</summary>
    Sprite? Current { get; }
    void Next();
    void Previous();
    void Follow();
}
