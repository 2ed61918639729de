namespace Tervik.SDK.Tests.Configuration;

public class DataManagerTests : FreshRun
{
    [Fact]
    public void An_asset_is_found_as_soon_as_it_is_listed()
    {
        Assert.Null(Rules.Instance);
        var rules = new Rules();
        new DataManager(rules).OnLoad();
        Assert.Same(rules, Rules.Instance);
    }

    [Fact]
    public void An_asset_of_a_derived_class_is_another_asset()
    {
        new DataManager(new HouseRules()).OnLoad();
        Assert.Null(Rules.Instance);
        Assert.NotNull(DataManager.Get<HouseRules>());
    }

    [Theory]
    [InlineData("", "\"allAssets\" lacks \"General\"")]
    [InlineData("\"General\", \"General\"", "\"allAssets\" has 2 of the kind General, but there is only one in the game")]
    public void What_exists_once_is_listed_once(string list, string message)
    {
        TestContent.Open(("DataManager", $$"""{ "type": "DataManager", "allAssets": [{{list}}] }"""), ("General", """{ "type": "General" }"""));
        Assert.Equal([message], Assets.LoadAll().Select(error => error.Message));
    }

    [Fact]
    public void Numbers_are_written_in_full_up_to_the_configured_size()
    {
        TestContent.Open(
            ("DataManager", """{ "type": "DataManager", "allAssets": ["General"] }"""),
            ("General", """{ "type": "General", "doubleShortenMinValue": 10000 }"""));
        Assert.Equal(("9999", "10K"), (9999.7.ToStringShortened(), 10000.0.ToStringShortened()));
        Assert.Equal("OldMoorLake", General.ZipPassword);
    }

    class Rules : DataAssetInstance<Rules>;

    sealed class HouseRules : Rules;
}
