/*
 * Checks that an unlock condition remembers being passed: once it holds, it is not asked again,
 * even if the state behind it falls back.
 */
namespace Tervik.SDK.Tests.Items;

public class UnlockConditionTests
{
    [Fact]
    public void A_feature_stays_open_once_its_condition_was_passed()
    {
        var condition = new Level();
        var opened = 0;
        condition.OnUnlocked += () => opened++;
        Assert.False(condition.IsUnlocked(showLockMessage: true));
        condition.TryUnlock();
        // TryUnlock asks without wanting a message, so the text from the first question is not
        // doubled.
        Assert.Equal((0, "told"), (opened, condition.Message));

        condition.IsReached = true;
        condition.TryUnlock();
        condition.IsReached = false;
        condition.TryUnlock();
        // The second TryUnlock raises the event again, though the condition is no longer reached.
        Assert.Equal(2, opened);
        Assert.True(condition.IsUnlocked(showLockMessage: true));
        // Two questions before it was reached and one that passed; the later calls use the
        // remembered answer.
        Assert.Equal(3, condition.Asked);
    }

    sealed class Level : UnlockCondition
    {
        public bool IsReached { get; set; }
        public int Asked { get; private set; }
        public string Message { get; private set; } = "";

        public override void Unsubscribe() { }

        protected override bool CheckUnlocked(bool showLockMessage)
        {
            Asked++;
            if (showLockMessage && !IsReached)
                Message += "told";
            return IsReached;
        }
    }
}
