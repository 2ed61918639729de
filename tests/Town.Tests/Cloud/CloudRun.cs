namespace Tervik.Town.Tests.Cloud;

/// <summary>A device whose game knows a profile server and a social network in which the player is "me".</summary>
class CloudRun : TownRun
{
    /// <param name="shared">A folder that other devices have too.</param>
    /// <param name="additions">More content for this device.</param>
    public CloudRun(ProfileServer server, string? shared = null, string additions = "[]") : base(server.Setting, ("device.json", System.Text.Encoding.UTF8.GetBytes(additions)))
    {
        if (shared != null)
            DataFolder.Shared = shared;
        Http.Carry = Http.CarryOverNetwork;
        // A town that is kept online takes longer on a busy computer.
        WaitFor(() => Player.Current is { Loaded: true });
        Enter();
        Connect();
    }

    static void Connect()
    {
        WindowBase.CanOpenGlobal += window => window is not UILevelUpInterface;
        Scenes.Find<Players>()!.Get<LocalNetwork>()!.IsEnabled = true;
    }

    /// <summary>Closes the game and comes back.</summary>
    public void Again()
    {
        Restart();
        Http.Carry = Http.CarryOverNetwork;
        Begin();
        Enter();
        Connect();
    }

    public void LogIn()
    {
        SocialManager.SocialLogin(null);
        Play(0.6);
        Click("Find friends");
    }

    /// <summary>Leaves the game for a while, as between two sessions.</summary>
    public void Rest()
    {
        App.SetPaused(true);
        Clock.Advance(300);
        App.SetPaused(false);
        Play(0.5);
    }

    public void Tap(string nameOrText)
    {
        WaitFor(() => UIProbe.Find(nameOrText) is { } found && UIProbe.CanBeHit(found));
        Click(nameOrText);
        Play(0.6);
    }

    public void Wait(double seconds) => Play(seconds);

    /// <summary>Lets the game go on until something comes over the network.</summary>
    public static void WaitFor(Func<bool> condition)
    {
        for (var i = 0; !condition(); i++)
        {
            Assert.True(i < 5000, $"Nothing came. In sight: {string.Join(", ", TextsInSight())}");
            Frames(1, 0.02f);
            Thread.Sleep(1);
        }
    }
}
