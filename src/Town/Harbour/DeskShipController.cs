namespace Tervik.Town.Harbour;

/// <summary>The quay of a port, with a crate for each request.</summary>
public sealed class DeskShipController : Component, IEntityView
{
    /// <summary>Seconds from one crate to the next.</summary>
    const float LoadPause = 0.5f;

    /// <summary>How much slower each crate moves than the one before.</summary>
    const float SlowerByBox = 0.05f;

    [Designer] PortBox[] _portBox = [];

    EntityPort? port;
    Routine? loadBoxesRoutine;

    public void Init(EntityBase? entity, EntityData data)
    {
        port = entity as EntityPort;
        if (port == null)
            return;
        port.OnShipReturn += ShowNew;
        port.OnGotReward += ShowNew;
        port.OnShipSend += SendOff;
        port.OnRequestFilled += Refresh;
        port.OnRewardTaken += Refresh;
        foreach (var box in _portBox)
            box.Owner = port;
        Refresh();
    }

    /// <summary>The crate that shows a request.</summary>
    public PortBox? GetBox(EntityPort.Request request) => Array.Find(_portBox, box => box.TargetRequest == request);

    public void Refresh()
    {
        for (var i = 0; i < _portBox.Length; i++)
            _portBox[i].Init(port!.Requests.Get(i));
        if (port!.Trips.IsUnderway)
            HideBoxes();
    }

    public void HideBoxes() => Array.ForEach(_portBox, box => box.Hide());

    public void Load() => this.StartCoroutine(LoadBoxes(), ref loadBoxesRoutine);

    protected override void OnWake()
    {
        for (var i = 0; i < _portBox.Length; i++)
            _portBox[i].MyAnimator.Speed = 1 - SlowerByBox * i;
    }

    protected override void OnDestroy()
    {
        if (port == null)
            return;
        port.OnShipReturn -= ShowNew;
        port.OnGotReward -= ShowNew;
        port.OnShipSend -= SendOff;
        port.OnRequestFilled -= Refresh;
        port.OnRewardTaken -= Refresh;
    }

    void ShowNew()
    {
        Refresh();
        Load();
    }

    void SendOff()
    {
        loadBoxesRoutine?.Stop();
        HideBoxes();
        Effects.Play(Transform.Position, "Puff");
    }

    IEnumerator LoadBoxes()
    {
        var pause = Wait.Seconds(LoadPause);
        for (var i = 0; i < Math.Min(_portBox.Length, port!.Requests.Length); i++)
        {
            _portBox[i].Load();
            yield return pause;
        }
    }
}
