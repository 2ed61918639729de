namespace Tervik.SDK.Objects;

public static class ExAnimator
{
    /// <summary>A routine that ends with the present loop of what the animator plays, or is about to play.</summary>
    public static IEnumerator WaitForAnimationEnd(this Animator animator, int layerIndex)
    {
        yield return null;
        var state = animator.IsInTransition(layerIndex) ? animator.NextState(layerIndex) : animator.CurrentState(layerIndex);
        yield return Wait.Seconds(state.TimeLeft);
    }
}
