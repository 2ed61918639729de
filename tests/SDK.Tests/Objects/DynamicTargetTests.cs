/*
 * Checks that targets are found by name while their objects are on, and drop out when switched
 * off, destroyed or renamed.
 */
namespace Tervik.SDK.Tests.Objects;

public class DynamicTargetTests : FreshRun
{
    [Fact]
    public void Targets_are_found_by_name_while_they_are_there()
    {
        // A name not used before gives null; one whose targets have gone gives an empty result.
        Assert.Null(DynamicTarget.Find("well"));
        var (first, second) = (Add("well"), Add("well"));
        Assert.Equal([first, second], DynamicTarget.Find("well")!);
        first.SceneObject.IsOn = false;
        second.SceneObject.DestroyNow();
        Assert.Empty(DynamicTarget.Find("well")!);
    }

    [Fact]
    public void A_target_renamed_on_the_way_leaves_nothing_behind()
    {
        var target = Add("well");
        target.Name = "fountain";
        target.SceneObject.DestroyNow();
        Assert.Empty(DynamicTarget.Find("well")!);
        Assert.Empty(DynamicTarget.Existing);
    }

    static DynamicTarget Add(string name)
    {
        // The holder stays off until the name is set, so the target first comes on under its final
        // name.
        var holder = new SceneObject { IsOn = false };
        var target = holder.Add<DynamicTarget>();
        target.Name = name;
        holder.IsOn = true;
        return target;
    }
}
