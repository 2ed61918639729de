namespace Tervik.Engine.Tests;

/// <summary>A test class whose every test plays a run of its own, in which nothing may go wrong unnoticed.</summary>
public abstract class FreshRun : HeadlessRun
{
    public override void Dispose()
    {
        var errors = TakeErrors();
        base.Dispose();
        Assert.Empty(errors);
        GC.SuppressFinalize(this);
    }
}
