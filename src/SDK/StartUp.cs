namespace Tervik.SDK;

/// <summary>What runs once around the loading of the first scene. The program lists it here, in order.</summary>
public static class StartUp
{
    static StartUp() => Statics.OnReset(() =>
    {
        BeforeFirstScene.Clear();
        AfterFirstScene.Clear();
    });

    public static List<Action> BeforeFirstScene { get; } = [];
    public static List<Action> AfterFirstScene { get; } = [];

    /// <summary>Runs the hooks in order; one that fails is logged and doesn't hold up the others.</summary>
    public static void Run(List<Action> hooks)
    {
        foreach (var hook in hooks)
            Guard.Raise(hook);
    }
}
