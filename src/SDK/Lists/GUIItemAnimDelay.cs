namespace Tervik.SDK.Lists;

/// <summary>Holds a row's appearance back according to its number, so that the rows of a fresh list pop in one after the other.</summary>
public sealed class GUIItemAnimDelay : Component
{
    /// <summary>The row; the nearest one above if none is set.</summary>
    [Designer] public GUIItem? Owner { get; set; }

    /// <summary>What is held back; every animator here and below if none is set.</summary>
    [Designer] public Animator[]? Animators { get; set; }

    /// <summary>In seconds. Rows far down don't wait any more.</summary>
    public static float GetDelayForIndex(int index) => index * -0.02f * index * 0.5f + index * 0.12f;

    /// <summary>A routine that ends when it is the row's turn to appear.</summary>
    public static IEnumerator WaitForTurn(GUIItem? row)
    {
        // The list gives the row its number only after switching it on.
        yield return null;
        if (GetDelayForIndex(row?.index ?? 0) is > 0 and var delay)
            yield return Wait.Seconds(delay);
    }

    protected override void OnWake()
    {
        Owner ??= GetInParents<GUIItem>(withInactive: true);
        Animators ??= [.. SceneObject.GetAllInChildren<Animator>(withInactive: true)];
    }

    protected override void OnEnable() => Run(AnimDelay());

    IEnumerator AnimDelay()
    {
        SetSpeed(0);
        yield return WaitForTurn(Owner);
        SetSpeed(1);
    }

    void SetSpeed(float speed)
    {
        foreach (var animator in Animators!)
            animator.Speed = speed;
    }
}
