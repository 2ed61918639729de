namespace Tervik.SDK.Json;

public static class CSUtilities
{
    /// <summary>Splits a qualified type name at its last dot.</summary>
    public static (string ClassName, string? Namespace) SeparateFullName(string fullTypeName)
    {
        var dot = fullTypeName.LastIndexOf('.');
        return dot < 0 ? (fullTypeName, null) : (fullTypeName[(dot + 1)..], fullTypeName[..dot]);
    }
}
