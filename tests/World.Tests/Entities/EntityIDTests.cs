/*
 * Checks the packing of an entity's number and its placed-by-designers flag into one 16-bit id:
 * twice the number, plus one if the flag is set.
 */
namespace Tervik.World.Tests.Entities;

public class EntityIDTests
{
    [Theory]
    [InlineData(10, false, 20)]
    [InlineData(10, true, 21)]
    [InlineData(0, false, 0)]
    [InlineData(32767, true, 65535)]
    public void An_id_holds_a_number_and_who_placed_the_entity(int number, bool isDefault, int packed)
    {
        Assert.Equal(packed, EntityID.GetValue((ushort)number, isDefault));
        var id = new EntityID((ushort)packed);
        Assert.Equal((number, isDefault, packed), (id.ID, id.IsDefault, id.GetValue()));
    }

    [Fact]
    public void Half_of_an_id_can_be_changed_and_compared()
    {
        // Each setter leaves the other half alone: 21 is number 10 with the flag, so number 7
        // makes it 7 * 2 + 1 = 15.
        Assert.Equal((15, 21), (EntityID.SetID(21, 7), EntityID.SetDefault(20, true)));
        Assert.True(EntityID.IsSameID(20, 21) && !EntityID.IsSameDefault(20, 21));
        Assert.Equal("Packed ID: 21. ID: 10. IsDefault: true", new EntityID(21).ToString());
        Assert.Equal(["101", "0"], [EntityID.AsBinary(5), EntityID.AsBinary(0)]);
    }

    [Fact]
    public void There_is_no_room_for_a_larger_number()
    {
        var error = Assert.Throws<ArgumentOutOfRangeException>(() => EntityID.GetValue(32768, false));
        Assert.StartsWith("Maximum value is 32767", error.Message);
        Assert.Equal("_value", error.ParamName);
    }
}
