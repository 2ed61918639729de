namespace Tervik.SDK.Tests;

public class StartUpTests : FreshRun
{
    [Fact]
    public void Hooks_run_in_the_order_of_the_list_also_after_one_that_fails()
    {
        var told = new List<string>();
        StartUp.BeforeFirstScene.AddRange([() => told.Add("first"), () => throw new InvalidOperationException("oops"), () => told.Add("last")]);
        StartUp.Run(StartUp.BeforeFirstScene);
        Assert.Equal(["first", "last"], told);
        Assert.Contains("oops", Assert.Single(TakeErrors()));
    }
}
