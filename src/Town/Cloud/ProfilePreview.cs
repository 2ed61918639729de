namespace Tervik.Town.Cloud;

/// <summary>
/// Shows the own player another saved game. Nothing is saved or sold until he keeps it or goes back to his own.
/// There is only one at a time.
/// </summary>
sealed class ProfilePreview
{
    /// <summary>Seconds to look around before the question, until it comes again, and until a failure is told.</summary>
    const float FirstLook = 5, Reminder = 15, Regret = 3;

    static ProfilePreview? current;

    static ProfilePreview() => Statics.OnReset(() => (current, Adoptions) = (null, 0));

    public static bool IsOn => current != null;

    /// <summary>How often another town has taken the place of this device's in this run.</summary>
    public static int Adoptions { get; private set; }

    /// <summary>Whoever visits somebody, or is on his way, has to come home first: the other game would load into the midst of that town.</summary>
    public static bool IsAtHome => Player.Active.IsCurrent() && !PlayerEntities.IsArriving;

    /// <summary>Tells the help report what holds back the saves.</summary>
    public required string Blocker { get; init; }
    public required string Title { get; init; }
    public required string Question { get; init; }
    public required string Keep { get; init; }
    public required string AskLater { get; init; }
    public required string GoBack { get; init; }
    public required string Failure { get; init; }

    /// <summary>The button under the failure, if it has one.</summary>
    public string[] FailureButtons { get; set; } = [];

    /// <summary>Whether the question waits for a free screen.</summary>
    public bool IsQueued { get; set; }

    /// <summary>The level that the shown game has at least.</summary>
    public int LeastLevel { get; set; }

    /// <summary>The account from which the shown game came, if it came from one.</summary>
    public string? Owner { get; set; }

    /// <summary>Told when the player has decided: whether he kept what he saw, and that is written down.</summary>
    public Action<bool>? Ended { get; init; }

    /// <summary>Told when the other game couldn't be shown, so that nothing is decided.</summary>
    public Action? Failed { get; set; }

    static Player Player => Player.Current;

    /// <param name="load">Loads the other game into the own player and yields at last whether there was one.</param>
    public void Begin(Func<ExCoroutine.Coroutine<bool>> load)
    {
        if (IsOn || !IsAtHome)
            return;
        current = this;
        Player.OnBeforeLoad += BeginTrial;
        Player.OnLoaded += RaiseLevel;
        Store.Hold();
        Player.Run(Show(load));
    }

    /// <summary>Until the other game has come, the player goes on with his own.</summary>
    void BeginTrial(Player player, bool isFirst)
    {
        Player.OnBeforeLoad -= BeginTrial;
        Player.IsOnTrial = true;
        Player.CanSave += Veto;
    }

    IEnumerator Show(Func<ExCoroutine.Coroutine<bool>> load)
    {
        var loading = load();
        yield return loading.Task;
        if (loading.Result)
        {
            yield return Wait.Seconds(FirstLook);
            Ask();
            yield break;
        }
        yield return ReturnToOwn();
        Failed?.Invoke();
        Player.CallTimeout(() => Messages.ShowDialogQueued(Title, null, Failure, FailureButtons), Regret);
    }

    void Ask()
    {
        if (IsQueued)
            Messages.ShowDialogQueued(Title, Decide, Question, Keep, AskLater, GoBack);
        else
            Messages.ShowDialog(Title, Decide, Question, Keep, AskLater, GoBack);
    }

    void Decide(int answer)
    {
        if (answer == 0)
            Adopt();
        else if (answer == 2)
            Player.Run(Revert());
        else
            Player.CallTimeout(Ask, Reminder);
    }

    /// <summary>A lesson that has begun meanwhile may hold back the save, so this waits for the first one that is written.</summary>
    void Adopt()
    {
        End();
        Adoptions++;
        if (Owner != null && Player.CurrentProfileLoader is PlayerProfileServer)
            PlayerProfileServer.HandOver(Owner);
        Store.Release();
        Player.OnSaved += Finish;
        Player.OnBeforeLoad += Forget;
        Player.Save(forced: false);

        void Stop()
        {
            Player.OnSaved -= Finish;
            Player.OnBeforeLoad -= Forget;
        }

        // What is saved after another load is no longer the game that was kept.
        void Forget(Player player, bool isFirst)
        {
            if (player.IsCurrent())
                Stop();
        }

        async void Finish(Player player)
        {
            Stop();
            await Preferences.FlushAsync();
            Ended?.Invoke(!Preferences.HasFailed);
        }
    }

    IEnumerator Revert()
    {
        yield return ReturnToOwn();
        Ended?.Invoke(false);
    }

    /// <summary>The other game is still there until the own one has come, so it can't be saved before that.</summary>
    IEnumerator ReturnToOwn()
    {
        Player.OnLoaded -= RaiseLevel;
        if (Player.IsOnTrial)
        {
            // Whoever went on in a window of the other game would pay for nothing.
            GUIManager.CloseAllWindows(forced: true);
            yield return Player.Load();
        }
        End();
        Store.Release();
    }

    void End()
    {
        current = null;
        Player.IsOnTrial = false;
        Player.CanSave -= Veto;
        Player.OnBeforeLoad -= BeginTrial;
        Player.OnLoaded -= RaiseLevel;
    }

    string Veto(ref bool canSave)
    {
        canSave = false;
        return Blocker;
    }

    void RaiseLevel(Player player, bool isFirst)
    {
        if (player.IsCurrent() && player.level == 1 && LeastLevel > 1)
            player.level = LeastLevel;
    }
}
