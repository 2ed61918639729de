namespace Tervik.SDK;

partial class VIP
{
    /// <summary>Something that boosters bring. It may belong to several; its level is the sum of theirs.</summary>
    public abstract class Bonus : Asset
    {
        /// <summary>When it is switched on while a game loads: before the inventory is read, or at the end.</summary>
        public enum Order { PlayerData_BeforeDeserialize, OnLoad }

        BoosterSettings[]? activeBoosters;

        /// <summary>What it saved when it was last active.</summary>
        JsonObject? currentSave;

        public VIP Owner { get; internal set; } = null!;
        public int Level { get; private set; }
        public bool IsActive => Level > 0;

        public abstract Sprite? Icon { get; }
        public abstract string Title { get; }
        public abstract string Description { get; }
        public abstract string ExtraDescription { get; }
        public virtual Order ActivationOrder => Order.OnLoad;

        /// <param name="data">What it saved the last time; null when it is new to the player.</param>
        protected virtual void OnActivate(JsonObject? data) { }

        protected virtual void OnDeactivate() { }

        /// <summary>The level changed, and it was and is active.</summary>
        protected virtual void OnLevelChanged() { }

        public virtual JsonObject? Serialize() => null;

        /// <summary>Takes the levels of its boosters and acts on the difference.</summary>
        internal void Activate()
        {
            activeBoosters ??= Array.FindAll(Owner.Settings, booster => booster.Bonuses.Contains(this));
            var old = Level;
            Level = activeBoosters.Sum(booster => booster.Level);
            if (Level == old)
                return;
            if (Level < 1)
            {
                currentSave = Serialize();
                OnDeactivate();
            }
            else if (old < 1)
                OnActivate(currentSave);
            else
                OnLevelChanged();
        }

        /// <summary>Switches it off until the next game is loaded, which brings data of its own.</summary>
        internal void Deactivate()
        {
            if (!IsActive)
                return;
            Level = 0;
            OnDeactivate();
        }

        internal void Restore(JsonObject? saved) => currentSave = saved;
    }
}
