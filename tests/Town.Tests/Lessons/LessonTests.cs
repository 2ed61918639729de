namespace Tervik.Town.Tests.Lessons;

public class LessonTests : TownRun
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Everybody_gets_through_all_lessons_however_often_the_game_is_closed(bool follows)
    {
        using var pupil = new Pupil(seed: 1, follows);
        pupil.Learn(10);
        Assert.Empty(pupil.TakeErrors());
        TestContext.Current.TestOutputHelper!.WriteLine($"closed {pupil.Closed} times\n{pupil.Diary}");
    }
}
