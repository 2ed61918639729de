namespace Tervik.Engine.UI;

/// <summary>Something on the interface that the player can use, unless it or a group around it is switched off.</summary>
public abstract class Control : Component
{
    /// <summary>The control's own switch.</summary>
    [Designer] public bool IsInteractable { get; set; } = true;

    /// <summary>Whether it reacts now.</summary>
    public bool CanBeUsed
    {
        get
        {
            if (!IsInteractable || !IsActive)
                return false;
            for (var at = Transform; at != null; at = at.Parent)
                if (at.SceneObject.Get<CanvasGroup>() is { IsActive: true, IsInteractable: false })
                    return false;
            return true;
        }
    }
}
