namespace Tervik.Engine.Objects;

/// <summary>The components that take part in one step of every frame, in the order in which they joined.</summary>
sealed class StepList(Steps step, Action<Component> call)
{
    readonly List<Component> members = [];

    public void Join(Component component)
    {
        if ((component.joined & step) != 0)
            return;
        component.joined |= step;
        members.Add(component);
    }

    /// <summary>Calls every member that is on and has something to do. The others leave here, which keeps leaving free of charge.</summary>
    public void Run()
    {
        var count = members.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var component = members[i];
            if (!component.isOn || component.IsIdle)
            {
                component.joined &= ~step;
                continue;
            }
            members[kept++] = component;
            Guard.Call(component, call);
        }
        if (kept < count)
            members.RemoveRange(kept, count - kept);
    }

    public void Clear() => members.Clear();
}
