/*
 * Checks how ScriptInfo lists the concrete classes under a base type, with the names and types in
 * matching order. A name is the path of classes below the base, so Hen under Animal becomes
 * "Animal/Hen".
 */
namespace Tervik.SDK.Tests.Json;

public class ScriptInfoTests
{
    [Fact]
    public void Concrete_classes_are_listed_by_their_path()
    {
        Assert.Equal(["Animal/Hen", "Animal/Zebu", "House"], ScriptInfo.Get(typeof(Thing), false, false).Names);
        Assert.Equal([typeof(Hen), typeof(Zebu), typeof(House)], ScriptInfo.Get(typeof(Thing), false, false).Subtypes);
    }

    [Fact]
    public void The_list_can_begin_with_nothing_and_hold_the_base_itself()
    {
        // The entry "noone" takes index 0 and moves House to 1. A type not listed gives -1, and an
        // index past the end gives null.
        var info = ScriptInfo.Get(typeof(House), true, true);
        Assert.Equal(["noone", "House"], info.Names);
        Assert.Equal((1, -1), (info.FindIndex(typeof(House)), info.FindIndex(typeof(Hen))));
        Assert.Null(info[2]);
    }

    abstract class Thing;
    abstract class Animal : Thing;
    sealed class Zebu : Animal;
    sealed class Hen : Animal;
    sealed class House : Thing;
}
