/*
 * Keeps the crates on the quay in step with the port's requests by listening to its events.
 * Refresh pairs crates and requests by index, and Load then lets the crates appear one after
 * another, so new requests need both in that order. When the ship leaves, all crates are hidden at
 * once.
 */
namespace Tervik.Town.Harbour;

/// <summary>The quay of a port, with a crate for each request.</summary>
public sealed class DeskShipController : ViewOf<EntityPort>
{
    /// <summary>Seconds from one crate to the next.</summary>
    const float LoadPause = 0.5f;

    /// <summary>How much slower each crate moves than the one before.</summary>
    const float SlowerByBox = 0.05f;

    [Designer] PortBox[] _portBox = [];

    Routine? loadBoxesRoutine;

    /// <summary>The crate that shows a request.</summary>
    public PortBox? GetBox(EntityPort.Request request) => Array.Find(_portBox, box => box.TargetRequest == request);

    public void Refresh()
    {
        for (var i = 0; i < _portBox.Length; i++)
            _portBox[i].Init(Owner!.Requests.Get(i));
        // Init doesn't hide filled crates, so while the ship is away they have to be hidden here.
        if (Owner!.Trips.IsUnderway)
            HideBoxes();
    }

    public void HideBoxes() => Array.ForEach(_portBox, box => box.Hide());

    public void Load() => this.StartCoroutine(LoadBoxes(), ref loadBoxesRoutine);

    protected override void OnWake()
    {
        // The third crate, i = 2, gets the speed 1 - 0.05 * 2 = 0.9.
        for (var i = 0; i < _portBox.Length; i++)
            _portBox[i].MyAnimator.Speed = 1 - SlowerByBox * i;
    }

    protected override void Listen(EntityPort owner)
    {
        owner.OnShipReturn += ShowNew;
        owner.OnGotReward += ShowNew;
        owner.OnShipSend += SendOff;
        owner.OnRequestFilled += Refresh;
        owner.OnRewardTaken += Refresh;
        // Init reads the owner, so each crate needs it before Refresh.
        foreach (var box in _portBox)
            box.Owner = owner;
        Refresh();
    }

    protected override void Ignore(EntityPort owner)
    {
        owner.OnShipReturn -= ShowNew;
        owner.OnGotReward -= ShowNew;
        owner.OnShipSend -= SendOff;
        owner.OnRequestFilled -= Refresh;
        owner.OnRewardTaken -= Refresh;
    }

    void ShowNew()
    {
        Refresh();
        Load();
    }

    void SendOff()
    {
        // Otherwise the routine would go on and show crates after they were hidden.
        loadBoxesRoutine?.Stop();
        HideBoxes();
        Effects.Play(Transform.Position, "Puff");
    }

    IEnumerator LoadBoxes()
    {
        var pause = Wait.Seconds(LoadPause);
        // The limit is read anew for each crate, so the loop ends early if the requests are gone
        // by then.
        for (var i = 0; i < Math.Min(_portBox.Length, Owner!.Requests.Length); i++)
        {
            _portBox[i].Load();
            yield return pause;
        }
    }
}
