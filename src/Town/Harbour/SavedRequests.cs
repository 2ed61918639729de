namespace Tervik.Town.Harbour;

/// <summary>Looks through the requests of a saved game.</summary>
static class SavedRequests
{
    /// <summary>Leaves out what this version doesn't know and what there is no room for, but nothing that the player has filled.</summary>
    public static T[] Check<T>(T[] saved, int room, Predicate<T> isFilled, Predicate<T> isKnown, Action<T> cancel) where T : class
    {
        var left = room - saved.Count(request => isFilled(request));
        var sound = Array.FindAll(saved, request => isFilled(request) || isKnown(request) && left-- > 0);
        if (sound.Length == saved.Length)
            return saved;
        Log.Warning($"{saved.Length - sound.Length} of {saved.Length} saved requests make no sense.");
        foreach (var wrong in saved.Except(sound))
            cancel(wrong);
        return sound;
    }
}
