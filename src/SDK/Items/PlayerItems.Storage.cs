namespace Tervik.SDK.Items;

partial class PlayerItems
{
    /// <summary>A part of the inventory with room of its own, such as the barn.</summary>
    public sealed class Storage
    {
        /// <summary>Up to this level of the player, a stack that no storage could hold is cut down when it is looked at.</summary>
        const int LastCappedLevel = 8;
        const double CappedCount = 10;

        /// <summary>How full a storage may honestly be, since gifts come on top of what it holds.</summary>
        const double Overfull = 1.4;

        UpgradeableValue? size;

        static Storage() => Statics.OnReset(() => (OnUpgradeRequested, OnStorageUpdate) = (null, null));

        /// <summary>Something had no room; the storage should be offered for an upgrade.</summary>
        public static event Action<Storage>? OnUpgradeRequested;

        /// <summary>An upgrade was paid, at this building.</summary>
        public static event Action<Storage, SceneObject?>? OnStorageUpdate;

        /// <summary>The name in saved games, and that of the storage's building.</summary>
        [Designer] public string StorageName { get; set; } = "";
        [Designer] public Sprite? StorageIcon { get; set; }

        /// <summary>An item belongs here when it passes one of these.</summary>
        [Designer] public ValueByTag.Filter[] Filters { get; set; } = [];

        /// <summary>The room at each level, unless a bonus brings another table.</summary>
        [Designer] public UpgradeableValue DefaultSize { get; set; } = new();

        public PlayerItems Owner { get; internal set; } = null!;

        /// <summary>A stack for each item that was ever here.</summary>
        public List<Item> Items { get; } = [];

        /// <summary>The ids of the items that belong here.</summary>
        public HashSet<int> FilteredItems { get; } = [];

        /// <summary>The room taken.</summary>
        public double CurrentAmount { get; set; }

        public bool Unlimited { get; set; }

        /// <summary>The saved section, while the inventory loads.</summary>
        internal JsonObject? jsonData { get; set; }

        /// <summary>The table of the room in force. Another one never takes away room; null stands for the default one.</summary>
        public UpgradeableValue Size
        {
            get => size ??= DefaultSize;
            set
            {
                var table = value ?? DefaultSize;
                if (table == Size)
                    return;
                if (table.SizeAtLevel(Size.level) < Size.Value)
                    for (table.level = 0; table.Value < Size.Value && table.CanUpgrade();)
                        table.level++;
                size = table;
            }
        }

        public int StorageLevel { get => Size.level; set => Size.level = value; }
        public double NextSize => Size.NextValue;

        /// <summary>One more than the room, so that a storage can be filled to the brim.</summary>
        public double MaxCapacity => Size.Value + 1;

        public bool IsFull => !Unlimited && CurrentAmount >= Size.Value;

        public Item? GetItem(int id)
        {
            for (var i = 0; i < Items.Count; i++)
                if (Items[i].id == id)
                    return Capped(Items[i]);
            return null;
        }

        public Item? GetItem(string name) => Items.Find(item => item.Name == name) is { } item ? Capped(item) : null;

        public Item GetItemForced(int id)
        {
            if (GetItem(id) is { } item)
                return item;
            var added = new Item(id, 0);
            Items.Add(added);
            return added;
        }

        /// <summary>The stacks themselves.</summary>
        public List<Item> GetItems()
        {
            if (CurrentAmount > Size.Value)
                foreach (var item in Items)
                    Capped(item);
            return Items;
        }

        public bool CanAdd(int id, double count, ProcessMethod method)
        {
            if (Unlimited || method == ProcessMethod.NoCheck)
                return true;
            switch (method)
            {
                case ProcessMethod.Reject:
                    var stack = GetItemForced(id);
                    return stack.WeightMode == ItemData.WeightMode.Weightless || MaxCapacity <= 0
                        || CurrentAmount + ItemData.WeightAdd(stack.Data, stack.Count, count) < MaxCapacity;
                case ProcessMethod.Truncate:
                    return Item.Get(id) is null or { Weight: ItemData.WeightMode.Weightless } || MaxCapacity <= 0
                        || CurrentAmount < MaxCapacity;
                default:
                    Log.Error($"Unknown method: {method}");
                    return false;
            }
        }

        /// <summary>Adds whole items. False when there was no room and nothing has changed.</summary>
        public bool Add(int id, double count, ProcessMethod method)
        {
            count = Math.Round(count);
            var stack = GetItemForced(id);
            var data = stack.Data;
            var isChecked = method != ProcessMethod.NoCheck && !Unlimited && stack.WeightMode != ItemData.WeightMode.Weightless;
            if (isChecked && CurrentAmount + ItemData.WeightAdd(data, stack.Count, count) > MaxCapacity)
            {
                count = MaxCapacity - CurrentAmount;
                if (method != ProcessMethod.Truncate || count <= 0)
                    return false;
            }
            CurrentAmount += ItemData.WeightAdd(data, stack.Count, count);
            stack.Count += count;
            return true;
        }

        public bool Add(ItemData? item, double count, ProcessMethod method) => item != null && Add(item.ID, count, method);

        public bool Add(Item? item, ProcessMethod method) => item is null || Add(item.id, item.Count, method);

        public bool CanRemove(int id, double count) => count <= 0 || GetItem(id) is { } stack && count <= stack.Count;

        /// <summary>Removes whole items. False when there are too few and nothing has changed.</summary>
        public bool Remove(int id, double count)
        {
            count = Math.Round(count);
            // What costs nothing is also for those who never had any, or have spent it all.
            if (count == 0)
                return true;
            if (GetItem(id) is not { } stack || stack.Count < count)
                return false;
            Take(stack, count);
            return true;
        }

        public bool Remove(ItemData? item, double count) => item == null || Remove(item.ID, count);

        public bool Remove(Item? item) => item is null || Remove(item.id, item.Count);

        public void Clear()
        {
            Items.Clear();
            jsonData = null;
            CurrentAmount = 0;
        }

        /// <summary>What the next level costs.</summary>
        public List<Item>? UpgradePrice() => Size.UpgradePrice();

        public void RequestUpgrade() => OnUpgradeRequested?.Invoke(this);

        /// <summary>Pays for the next level. False when the player lacks a part of the price.</summary>
        public bool TryUpgrade(SceneObject? mapObject, Action? onUpgrade)
        {
            if (!Owner.CanRemoveItems(UpgradePrice()))
                return false;
            Size.TryUpgrade(null, () =>
            {
                OnStorageUpdate?.Invoke(this, mapObject);
                onUpgrade?.Invoke();
            }, null, showBuyDialog: false);
            return true;
        }

        public void BeforeDeserialize(JsonObject? data) => jsonData = data;

        /// <summary>The stack, cut down if it holds more than its storage can.</summary>
        Item Capped(Item stack)
        {
            if (Player.Current is not { level: <= LastCappedLevel })
                return stack;
            var storage = Current.GetStorage(stack.id);
            var room = storage.Size.Value;
            if (!storage.Unlimited && room > CappedCount && stack.Weight > room * Overfull)
                Take(stack, stack.Count - CappedCount);
            return stack;
        }

        void Take(Item stack, double count)
        {
            CurrentAmount += ItemData.WeightRemove(stack.Data, stack.Count, count);
            stack.Count -= count;
        }
    }
}
