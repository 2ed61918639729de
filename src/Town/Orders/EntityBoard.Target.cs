namespace Tervik.Town.Orders;

partial class EntityBoard
{
    /// <summary>Somebody whom the board delivers to.</summary>
    public sealed class DeliveryTarget
    {
        [Designer] public StringLocale Name { get; private set; } = new();
        [Designer] public Icons? Image { get; private set; }

        /// <summary>Where he lives, for the vehicle.</summary>
        [Designer] public Vector3 Position { get; private set; }

        /// <summary>The id of his own generator; without one the board's is used.</summary>
        [Designer] public int TaskId { get; private set; }

        /// <summary>How many orders he may have at once.</summary>
        [Designer] public int MaxTasks { get; private set; } = 1;

        /// <summary>The player's level from which he orders.</summary>
        [Designer] public int Level { get; private set; } = 1;
    }
}
