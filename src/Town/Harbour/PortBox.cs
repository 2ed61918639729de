/*
 * Shows one request as a crate and turns taps into payment. DeskShipController sets Owner and then
 * calls Init, which matches animator and bubble to the request; Load also makes the crate visible.
 * Payment leads to EntityPort.Fill, whose event brings the crate back to Init.
 */
namespace Tervik.Town.Harbour;

/// <summary>A crate on the quay. A tap fills it.</summary>
public sealed class PortBox : Component, IClickable
{
    [Designer] PortBubble bubble = null!;

    /// <summary>Shows what the crate will bring.</summary>
    [Designer] Image? rewardImage;

    [Designer] public Animator MyAnimator { get; private set; } = null!;

    public EntityPort? Owner { get; set; }
    public EntityPort.Request? TargetRequest { get; private set; }

    /// <summary>
    /// Stored only in the animator, under the property's own name, so renaming one means renaming
    /// both.
    /// </summary>
    bool IsVisible { get => MyAnimator.GetBool(nameof(IsVisible)); set => MyAnimator.SetBool(nameof(IsVisible), value); }

    public void Init(EntityPort.Request? request)
    {
        TargetRequest = request;
        var isSent = Owner is { IsCollected: false, IsSent: true };
        // On a sent ship only the filled crates bring something back, so the others are hidden.
        if (request == null || isSent && !request.IsComplete)
        {
            Hide();
            return;
        }
        MyAnimator.SetBool("IsLoaded", request.IsComplete && !isSent);
        MyAnimator.SetBool("GotReward", isSent);
        if (IsVisible && !request.IsComplete)
            bubble.Init(request.Item!, OnTap);
        else
            bubble.Active = false;
        rewardImage?.Sprite = request.Highlight?.Icon;
    }

    public void Hide()
    {
        IsVisible = false;
        bubble.Active = false;
    }

    /// <summary>Lets the crate appear.</summary>
    public void Load()
    {
        // Must come before Init, which turns the bubble on only over a visible crate.
        IsVisible = TargetRequest != null && Owner is { IsAvailible: true };
        Init(TargetRequest);
    }

    /// <summary>For the crate's animation.</summary>
    public void OnLoad()
    {
        if (TargetRequest != null)
            Init(TargetRequest);
    }

    public void OnTap()
    {
        if (!Player.IsCurrent(Player.Active) || Owner == null)
            return;
        // A crate that is away stands for the port.
        if (Owner.IsSent || TargetRequest is { IsComplete: true })
            Owner.Map.OnObjectSelect();
        else if (IsVisible && TargetRequest != null)
            Pay(TargetRequest);
    }

    /// <summary>
    /// Fill gets the request that was paid for, even if the crate shows another by then.
    /// </summary>
    void Pay(EntityPort.Request request) => Payment.Pay(request.Item!, () => Owner!.Fill(request), null, Owner!.ViewGameObject);
}
