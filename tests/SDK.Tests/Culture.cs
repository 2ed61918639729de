using System.Globalization;

namespace Tervik.SDK.Tests;

/// <summary>A device of another country, while it lasts.</summary>
sealed class Culture : IDisposable
{
    readonly CultureInfo before = CultureInfo.CurrentCulture;

    public Culture(string name) => CultureInfo.CurrentCulture = new CultureInfo(name);

    public void Dispose() => CultureInfo.CurrentCulture = before;
}
