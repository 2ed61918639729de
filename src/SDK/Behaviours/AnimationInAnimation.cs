namespace Tervik.SDK.Behaviours;

/// <summary>Lets the events of an outer animation drive an inner animator.</summary>
public sealed class AnimationInAnimation : Component
{
    [Designer] public Animator anim { get; set; } = null!;

    public void SwitchAnimation(string _animName) => anim.Play(_animName);
    public void SetBool(string _name, bool _value) => anim.SetBool(_name, _value);
    public void SetTrigger(string _name) => anim.SetTrigger(_name);
}
