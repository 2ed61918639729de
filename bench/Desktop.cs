using System.Diagnostics;

namespace Tervik.Bench;

/// <summary>A player's desktop is there before the game. Where there is none, "./play" would open a virtual one at each start, and the game would seem slower than it is.</summary>
sealed class Desktop : IDisposable
{
    const string Variable = "DISPLAY";

    readonly Process? server;

    public Desktop()
    {
        if (!OperatingSystem.IsLinux() || !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(Variable)))
            return;
        server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 2560x1440x24") { RedirectStandardOutput = true })!;
        Environment.SetEnvironmentVariable(Variable, ":" + server.StandardOutput.ReadLine());
    }

    public void Dispose()
    {
        if (server == null)
            return;
        server.Kill();
        server.Dispose();
        Environment.SetEnvironmentVariable(Variable, null);
    }
}
