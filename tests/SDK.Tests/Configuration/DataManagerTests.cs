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

    class Rules : DataAssetInstance<Rules>;

    sealed class HouseRules : Rules;
}
