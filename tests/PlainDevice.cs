using System.Globalization;
using System.Runtime.CompilerServices;

/// <summary>Numbers are written with a point, wherever the tests run.</summary>
static class PlainDevice
{
    [ModuleInitializer]
    internal static void Begin() => CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
