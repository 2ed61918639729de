namespace Tervik.SDK.Timing;

/// <summary>Lets a routine wait for a task, however the task ends.</summary>
public static class ExTask
{
    public sealed class WaitForTask(Task? task) : IWait
    {
        public bool KeepWaiting => task is { IsCompleted: false };
    }

    public static WaitForTask ToYield(this Task? task) => new(task);

    public static IEnumerator ToCoroutine(this Task? task)
    {
        yield return task.ToYield();
    }
}
