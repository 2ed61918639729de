namespace Tervik.SDK;

/// <summary>Shows one of several looks of a widget. Each says only what differs from the look that they share.</summary>
public class ModeSwitcher : Component
{
    /// <summary>One look, or what all of them share.</summary>
    public sealed class ObjectArray
    {
        [Designer] public string ModeName { get; set; } = "";
        [Designer] public SwitchData?[] Data { get; set; } = [];

        /// <summary>Applies the last entry first, so that of two for one target the earlier one shows.</summary>
        /// <param name="isSoft">Leaves alone what was set before and can't have changed.</param>
        public void ApplyData(bool isSoft, bool isDefault)
        {
            for (var i = Data.Length - 1; i >= 0; i--)
                if (Data[i] is { } entry && (!isSoft || entry.AlwaysUpdate))
                    entry.Apply(isDefault);
        }
    }

    /// <summary>One thing that a look changes.</summary>
    public abstract class SwitchData
    {
        /// <summary>Whether it is applied again when the same look is chosen once more.</summary>
        public virtual bool AlwaysUpdate => false;

        /// <param name="isDefault">Whether this is a part of what all looks share.</param>
        public abstract void Apply(bool isDefault);
    }

    [Designer] int mode;

    /// <summary>Until then even the first look has to be applied.</summary>
    bool isShown;

    [Designer] public ObjectArray[] ModeObjects { get; private set; } = [];
    [Designer] public ObjectArray DefaultState { get; private set; } = new();

    /// <summary>Raised whenever a look is chosen, also the same one.</summary>
    public event Action<int>? OnSetMode;

    public int Count => ModeObjects.Length;

    public int Mode
    {
        get => mode;
        set
        {
            var isSoft = isShown && value == mode;
            mode = value;
            Refresh(isSoft);
            OnSetMode?.Invoke(value);
        }
    }

    public void Refresh(bool isSoft)
    {
        if (mode < 0 || mode >= Count)
        {
            Log.Warning($"Mode {mode} is not specified.");
            return;
        }
        isShown = true;
        DefaultState.ApplyData(isSoft, isDefault: true);
        ModeObjects[mode].ApplyData(isSoft, isDefault: false);
    }

    /// <summary>Chooses a look by its name; false when there is none.</summary>
    public bool SetMode(string modeName)
    {
        var index = ModeIndex(modeName);
        if (index < 0)
            return false;
        Mode = index;
        return true;
    }

    public int ModeIndex(string modeName) => Array.FindIndex(ModeObjects, look => look.ModeName == modeName);

    /// <summary>Has the next look applied in full, even if it is the one that shows.</summary>
    public void ResetMode() => mode = -1;
}
