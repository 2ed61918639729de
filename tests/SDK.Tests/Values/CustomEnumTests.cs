namespace Tervik.SDK.Tests.Values;

public class CustomEnumTests
{
    sealed class Mood : CustomEnum<int>
    {
        public static readonly Mood Calm = new(0), Happy = new(2);
        public Mood() { }
        public Mood(int value) : base(value) { }
    }

    sealed class Tag(string? value) : CustomEnum<string>(value);

    [Fact]
    public void Members_are_equal_by_value()
    {
        Assert.True(Mood.Calm == new Mood(0));
        Assert.True(Mood.Calm == 0);
        Assert.True(Mood.Happy != Mood.Calm);
        Assert.Single(new HashSet<Mood> { Mood.Happy, new(2) });
        Assert.Equal("2", Mood.Happy.ToString());
        Assert.True(Mood.Happy.CompareTo(Mood.Calm) > 0);
        Assert.Equal(0, Mood.Happy.CompareTo(null));
    }

    [Fact]
    public void A_missing_member_equals_no_value_though_it_converts_to_0()
    {
        Mood? none = null;
        int value = none;
        Assert.Equal(0, value);
        Assert.False(none == 0);
        Assert.True(none != 0);
    }

    [Fact]
    public void A_member_saves_and_loads_as_its_value()
    {
        Assert.Equal(2, ExSystemObject.Cast(Mood.Happy, 0));
        Assert.Equal("gift", ExSystemObject.Cast(new Tag("gift"), ""));
        Assert.Equal(0, new Tag(null).ToInt32(null));
    }

    [Fact]
    public void A_picture_is_found_by_its_member_or_its_value()
    {
        var faces = new CustomEnumDictionary<Mood, int, string> { [Mood.Happy] = "smile" };
        Assert.Equal(["smile", "smile", null, null], [faces.Get(Mood.Happy), faces.Get(2), faces.Get(Mood.Calm), faces.Get(null)]);
    }
}
