using System.Diagnostics.CodeAnalysis;

namespace Tervik.SDK.Formulas;

public static class Expression_ExtensionHelper
{
    /// <summary>Whether there is a formula at all.</summary>
    public static bool IsDefinedExp([NotNullWhen(true)] this Expression? expression) => expression?.IsDefined() ?? false;
}
