using static Tervik.SDK.Timing.ExGenericDelegates;

namespace Tervik.SDK.Tests.Timing;

public class ExGenericDelegatesTests
{
    readonly List<string> calls = [];

    Action<string> Handler(string name, bool fails = false) => argument =>
    {
        calls.Add(name + argument);
        if (fails)
            throw new InvalidOperationException(name + " failed");
    };

    [Fact]
    public void A_failing_handler_stops_an_event()
    {
        var raised = Handler("a") + Handler("b", fails: true) + Handler("c");
        Assert.Throws<InvalidOperationException>(() => raised.Execute("1"));
        Assert.Equal(["a1", "b1"], calls);
    }

    [Fact]
    public void A_failing_handler_does_not_stop_a_careful_event()
    {
        var errors = (Handler("a", fails: true) + Handler("b") + Handler("c", fails: true)).TryExecute("1");

        Assert.Equal(["a1", "b1", "c1"], calls);
        Assert.StartsWith("System.InvalidOperationException: a failed", errors);
        Assert.Contains("\nSystem.InvalidOperationException: c failed", errors);
        Assert.Null(Handler("b").TryExecute("1"));
        Assert.Null(((Action?)null).TryExecute());
    }

    [Theory]
    [InlineData(FuncMode.All, true, true)]
    [InlineData(FuncMode.All, false, true, false, true)]
    [InlineData(FuncMode.Any, true, true, false, false)]
    [InlineData(FuncMode.Any, false, false, false)]
    [InlineData((FuncMode)7, false, true)]
    public void Every_voice_is_heard(FuncMode mode, bool expected, params bool[] answers)
    {
        var heard = 0;
        Func<int, bool>? ask = null;
        foreach (var answer in answers)
            ask += _ => ++heard > 0 && answer;

        Assert.Equal(expected, ask.Execute(5, mode, onNull: !expected));
        Assert.Equal(Enum.IsDefined(mode) ? answers.Length : 0, heard);
    }

    [Fact]
    public void With_nobody_to_ask_the_caller_decides() =>
        Assert.True(((Func<int, int, bool>?)null).Execute(1, 2, FuncMode.Any, onNull: true));
}
