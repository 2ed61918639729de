namespace Tervik.SDK.Cameras;

// Frames a second: as the player chose, or many while he touches the screen and fewer when he rests.
partial class GameCamera
{
    const string FPSKey = "fps";

    int targetFPS = -1;
    Routine? setFPSCoroutine;

    [Designer] public int FPS_Max { get; set; } = 60;
    [Designer] public int FPS_Mid { get; set; } = 45;
    [Designer] public int FPS_Min { get; set; } = 30;

    /// <summary>The player's choice, kept for the next run; below 1 it varies.</summary>
    public int TargetFPS
    {
        get => targetFPS;
        set
        {
            if (value == targetFPS)
                return;
            targetFPS = value;
            Preferences.Set(FPSKey, value);
            HoldFPS(value < 1 ? FPS_Max : value);
        }
    }

    public bool IsFPSDynamic => targetFPS < 1;

    public void SetFPSMax() => HoldFPS(FPS_Max);

    /// <summary>Lets the rate fall, unless the interface is restricted: then somebody is being shown something.</summary>
    public void SetFPSMin()
    {
        if (!IsRestricted(Restrictions.UI))
            routines.StartCoroutine(SetFPSRoutine(), ref setFPSCoroutine);
    }

    /// <summary>A game that nobody touches rests as well.</summary>
    void DynamicFPSInit()
    {
        TargetFPS = Preferences.GetInt(FPSKey, targetFPS);
        SetFPS(false);
    }

    void SetFPS(bool _isMax)
    {
        if (!IsFPSDynamic)
            return;
        if (_isMax)
            SetFPSMax();
        else
            SetFPSMin();
    }

    void HoldFPS(int rate)
    {
        routines.StopCoroutine(ref setFPSCoroutine);
        Screen.FrameRate = rate;
    }

    IEnumerator SetFPSRoutine()
    {
        yield return Wait.Seconds(2);
        Screen.FrameRate = FPS_Mid;
        yield return Wait.Seconds(10);
        var from = Screen.FrameRate;
        for (var way = 0f; way < 1; way += Time.Delta * 0.2f)
        {
            Screen.FrameRate = (int)MathF.Round(from + (FPS_Min - from) * way);
            yield return null;
        }
        Screen.FrameRate = FPS_Min;
    }
}
