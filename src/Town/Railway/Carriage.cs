/*
 * Drives the animators and the bubble of one carriage and turns taps into deliveries. It keeps no
 * progress of its own: through Owner it reaches the station and reads the order at its Index, so
 * both must be set before it stands idle or is tapped. Moving and Idle switch between travelling
 * and standing, Load and TakeReward play the changes in between, and OnTap asks the station to
 * complete the order.
 */
namespace Tervik.Town.Railway;

/// <summary>A carriage of the station's train. A tap loads it with what its order asks for.</summary>
public sealed class Carriage : Component, IClickable
{
    const float HurriedSpeed = 2;

    static readonly int speed = NameHash.Of("Speed"), loaded = NameHash.Of("Loaded"), rewardTaken = NameHash.Of("RewardTaken");
    static readonly int move = NameHash.Of("Move"), isLoaded = NameHash.Of("IsLoaded"), isReady = NameHash.Of("IsReady");

    [Designer] Animator[] Animators = [];

    /// <summary>Where its bubbles float.</summary>
    [Designer] Transform bubbleNode = null!;
    [Designer] ItemProgressBubble bubblePrefab = null!;

    /// <summary>Its reward comes from there.</summary>
    [Designer] public Animator PresentAnimator { get; private set; } = null!;

    public Train Owner { get; set; } = null!;

    /// <summary>Its place in the train, and that of its order.</summary>
    public int Index { get; set; }

    /// <summary>
    /// Looked up on each call, since the station replaces its Requests array with every new set of
    /// orders.
    /// </summary>
    public QuestInfo? MyTask => Owner.Owner?.Requests.Get(Index);

    BubbleNode? Node => Bubbles.GetBubbleNode(bubbleNode, Vector3.Zero);

    public void Moving()
    {
        Clear();
        SetSpeed(Owner.IsSpeedUp ? HurriedSpeed : 1);
        foreach (var animator in Animators)
            animator.SetTrigger(move);
    }

    public void Idle()
    {
        // GotRewards needs at least one order and all of them complete; a missing station counts
        // as false.
        var gotReward = Owner.Owner is { GotRewards: true };
        RefreshIcon(gotReward);
        SetSpeed(0);
        foreach (var animator in Animators)
        {
            // A trigger stays set until a transition uses it, so a leftover one could set the
            // carriage moving again.
            animator.ResetTrigger(move);
            animator.SetBool(isLoaded, MyTask is { IsComplete: true });
            animator.SetBool(isReady, gotReward);
        }
    }

    public void Load()
    {
        foreach (var animator in Animators)
        {
            animator.SetBool(isLoaded, true);
            animator.SetTrigger(loaded);
        }
        Clear();
    }

    /// <summary>
    /// Leaves isLoaded as it is; the next Idle sets it from the order found then.
    /// </summary>
    public void TakeReward()
    {
        foreach (var animator in Animators)
        {
            animator.ResetTrigger(loaded);
            animator.SetTrigger(rewardTaken);
            animator.SetBool(isReady, false);
        }
    }

    public void SetSpeed(float value)
    {
        foreach (var animator in Animators)
            animator.SetFloat(speed, value);
    }

    public void OnTap()
    {
        if (!Player.IsCurrent(Player.Active) || !Owner.Available || Owner.Owner is not { } station)
            return;
        if (MyTask is { IsComplete: false })
            station.TryCompleteRequest(Index);
        else
            station.Map?.OnObjectSelect();
    }

    protected override void OnDestroy() => Clear();

    /// <summary>Tells what it waits for. The bubble itself keeps up with what the player has.</summary>
    void RefreshIcon(bool gotReward)
    {
        // Comes before the test, so an old bubble goes even when no new one is due.
        Clear();
        if (!gotReward && Player.IsCurrent(Player.Active) && MyTask is { IsComplete: false } order && order.Tasks.FirstOrDefault() is { } wanted)
            Node?.GroupAdd(null, 0, true).AddPrefab(bubblePrefab)?.Init(wanted, OnTap);
    }

    void Clear() => Bubbles.HideAll(Node);
}
