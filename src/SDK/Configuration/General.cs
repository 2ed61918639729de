namespace Tervik.SDK.Configuration;

/// <summary>Settings of the whole game.</summary>
public sealed class General : DataAssetInstance<General>
{
    static readonly General unconfigured = new();

    [Designer] double doubleShortenMinValue;
    [Designer] string zipPassword = "OldMoorLake";

    /// <summary>Numbers below this are never shortened.</summary>
    public static double DoubleShortenMinValue => Current.doubleShortenMinValue;

    /// <summary>What the password of the saved game is made from.</summary>
    public static string ZipPassword => Current.zipPassword;

    static General Current => Instance ?? unconfigured;
}
