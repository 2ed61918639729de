using System.Globalization;

namespace Tervik.SDK.Values;

/// <summary>The game's version, by which saved games are migrated.</summary>
public readonly record struct GameVersion(int Major, int Minor) : IComparable<GameVersion>
{
    /// <summary>Reads "1.12" or "1,12"; a third number and what follows is ignored.</summary>
    public GameVersion(string text) : this(Part(text, 0), Part(text, 1)) { }

    /// <summary>The version of the running game.</summary>
    public static GameVersion Current => new(App.Version);

    public bool IsDefined => Major + Minor > 0;

    public int CompareTo(GameVersion other) => (Major, Minor).CompareTo((other.Major, other.Minor));

    public static bool operator <(GameVersion a, GameVersion b) => a.CompareTo(b) < 0;
    public static bool operator <=(GameVersion a, GameVersion b) => a.CompareTo(b) <= 0;
    public static bool operator >(GameVersion a, GameVersion b) => a.CompareTo(b) > 0;
    public static bool operator >=(GameVersion a, GameVersion b) => a.CompareTo(b) >= 0;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Major}.{Minor}");

    /// <summary>The version that a saved text tells; an undefined one if it tells none.</summary>
    public static GameVersion FromSaved(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? default : new(text);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            return default;
        }
    }

    static int Part(string text, int index)
    {
        var parts = text.Split('.', ',');
        return index < parts.Length ? int.Parse(parts[index], CultureInfo.InvariantCulture) : 0;
    }
}
