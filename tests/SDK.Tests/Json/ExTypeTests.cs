/*
 * Checks the reflection helpers in ExType and the name splitting in CSUtilities. The small class
 * trees nested here serve as input: Animal with Bird below it, and Tool beside it. The tests read
 * static fields by name, look for a shared base class, look inside collection types and take names
 * apart.
 */
namespace Tervik.SDK.Tests.Json;

public class ExTypeTests
{
    abstract class Animal { static readonly string Name = "animal"; protected const int Legs = 4; public static string Read => Name; }
    abstract class Bird : Animal;
    sealed class Hen : Bird;
    sealed class Duck : Bird;
    sealed class Cow : Animal;
    class Tool;
    sealed class Hoe : Tool;
    sealed class Axe : Tool;

    [Fact]
    public void A_class_tells_its_constants()
    {
        // Name is private to Animal, and Legs is asked of Cow, which merely inherits it, so the
        // flags must reach both private and inherited static fields. A const counts as a static
        // field in reflection.
        Assert.Equal("animal", ExType.GetStaticFieldValue<string>(typeof(Animal), "Name", ExType.staticBindingFlags));
        Assert.Equal(4, ExType.GetStaticFieldValue<int>(typeof(Cow), "Legs", ExType.staticBindingFlags));
        Assert.Equal("fieldName", Assert.Throws<ArgumentException>(() => ExType.GetStaticFieldValue<int>(typeof(Cow), "", ExType.staticBindingFlags)).ParamName);
    }

    /// <summary>
    /// Hen and Duck share Bird, yet the expected answer is Animal, the highest shared class below
    /// object. Types with nothing else in common give object, and a single type gives itself.
    /// </summary>
    [Theory]
    [InlineData(typeof(Animal), typeof(Hen), typeof(Cow))]
    [InlineData(typeof(Animal), typeof(Hen), typeof(Duck))]
    [InlineData(typeof(Tool), typeof(Hoe), typeof(Axe))]
    [InlineData(typeof(Hoe), typeof(Hoe))]
    [InlineData(typeof(object), typeof(Hoe), typeof(Cow))]
    public void Classes_know_what_they_have_in_common(Type expected, params Type[] types) =>
        Assert.Equal(expected, ExType.GetParentType(types));

    [Fact]
    public void A_collection_tells_what_it_holds()
    {
        Assert.Equal(typeof(int), ExType.GetElementType(typeof(int[])));
        Assert.Equal(typeof(int), ExType.GetElementType(typeof(List<int>)));
        // A dictionary has two type arguments and so no single element type.
        Assert.Null(ExType.GetElementType(typeof(Dictionary<int, int>)));
        Assert.True(ExType.IsType<Tool>(typeof(List<Hoe>)));
        Assert.False(ExType.IsType<Tool>(typeof(Hen)));
    }

    /// <summary>
    /// Just the suffix is cut, so a space before it stays in the name.
    /// </summary>
    [Theory]
    [InlineData("House", "House")]
    [InlineData("House(Clone)", "House")]
    [InlineData("House (Clone)", "House ")]
    public void A_copy_tells_the_name_of_its_template(string name, string expected) =>
        Assert.Equal(expected, ExType.GetPrefabName(new SceneObject(name)));

    [Fact]
    public void A_full_name_splits_at_its_last_dot()
    {
        Assert.Equal("Tervik.SDK.Tests.Json.ExTypeTests.Hen", ExType.FullNameDots(typeof(Hen)));
        Assert.Equal(("C", "A.B"), CSUtilities.SeparateFullName("A.B.C"));
        // The short name comes first in the pair, and the part before the last dot is null when
        // there is no dot.
        Assert.Equal(("C", null), CSUtilities.SeparateFullName("C"));
    }
}
