namespace Tervik.SDK.Entities;

// Taps, and whether there may be any.
partial class ComponentMapObjectData
{
    public readonly record struct ClickableInfo(bool IsClickable, byte Priority);

    /// <summary>Who has a say in whether it can be tapped, in the order in which they came.</summary>
    OrderedDictionary<object, ClickableInfo>? clickableMap;

    /// <summary>A tap is about to select it; tells whether it is the own player's. Any "yes" keeps it from being selected.</summary>
    public event Func<bool, bool>? OnSelectFirst;

    /// <summary>It was tapped; tells whether it is the own player's.</summary>
    public event Action<bool>? OnSelectSecond;

    /// <summary>What all votes together come to.</summary>
    public bool IsClickable { get; set; } = true;

    /// <summary>Sets one's vote about whether it can be tapped. The highest priority wins, and among equals whoever voted last for the first time.</summary>
    public void IsClickableSet(object _blocker, bool _isClickable, byte _priorty)
    {
        clickableMap ??= new(ReferenceEqualityComparer.Instance);
        clickableMap[_blocker] = new(_isClickable, _priorty);
        IsClickableUpdate();
    }

    /// <summary>Takes the vote back.</summary>
    public void IsClickableReset(object _blocker)
    {
        if (clickableMap == null)
            return;
        clickableMap.Remove(_blocker);
        if (clickableMap.Count == 0)
            clickableMap = null;
        IsClickableUpdate();
    }

    public void IsClickableUpdate()
    {
        CountVotes();
        mapObject.OrNull()?.IsClickable = IsClickable;
    }

    /// <summary>The player tapped it, or a feature acts as if he had.</summary>
    public void OnObjectSelect()
    {
        Pump();
        var isOwn = Player.IsCurrent(Entity.Player);
        // Guests only look.
        var isForUse = isOwn || AllowOtherPlayerClicks;
        if (isForUse && OnSelectFirst.Execute(isOwn, ExGenericDelegates.FuncMode.Any, false))
            return;
        // Who only collects goes on to the next, which has to stay where it is.
        if (FocusOnTap && mapObject.IsAlive())
            Focus(mapObject);
        if (isForUse)
            OnSelectSecond?.Invoke(isOwn);
    }

    void Focus(MapObject target)
    {
        if (IsDynamic)
            GameCamera.Instance.Follow(target.Transform, false);
        else
            GameCamera.Instance.Show(target, 0, false);
    }

    void CountVotes()
    {
        IsClickable = true;
        var best = 0;
        foreach (var vote in clickableMap?.Values ?? Enumerable.Empty<ClickableInfo>())
            if (vote.Priority >= best)
                (best, IsClickable) = (vote.Priority, vote.IsClickable);
    }
}
