namespace Tervik.World.Quests;

partial class QuestManager
{
    public enum QuestStatus { Inactive, Pending, Active, Complete }

    /// <summary>A line of quests: it gives out one after the other, as fast as its limits allow.</summary>
    public sealed partial class QuestList : ISerializable<JsonObject?>
    {
        /// <summary>Quests to take before the line looks for others: restored ones, and the one chosen when another ended.</summary>
        readonly Queue<QuestData> queued = new(3);

        readonly List<QuestData> complete = [];
        QuestData[]? customOrder;
        Routine? timer;

        /// <summary>Set while the end is announced, since a listener may make the line look again.</summary>
        bool checkInfiniteLoop;

        /// <summary>The first quest of the line is about to begin.</summary>
        public event Action? OnBegin;

        /// <summary>Nothing is left to do.</summary>
        public event Action? OnEnd;

        public QuestManager? Owner { get; internal set; }

        [Designer] public string Name { get; set; } = "Quests";

        /// <summary>The key in the saved game, different for every line.</summary>
        [Designer] public string Key { get; set; } = "qst";

        /// <summary>Whether its quests don't count towards the limit that all lines share.</summary>
        [Designer] public bool IgnoreCommonMaxCount { get; set; }
        [Designer] public QuestData[] quests { get; set; } = [];

        /// <summary>Whether its quests wait until the player accepts them.</summary>
        [Designer] public bool UseQuestPending { get; set; } = true;

        /// <summary>How many may run or wait at a time.</summary>
        [Designer] public int MaxActive { get; set; } = 1;

        /// <summary>The least seconds between two new quests.</summary>
        [Designer] public int Timeout { get; set; }

        /// <summary>Those that are running.</summary>
        public List<QuestActionsOrder> active { get; } = new(3);

        /// <summary>In the order in which they are given out.</summary>
        public QuestData[] Quests => customOrder ?? quests;

        public QuestData? QuestPending => Owner?.QuestPending;

        bool HasRoom => active.Count + Owner!.questsQueued.Count(Quests.Contains) < MaxActive;

        /// <summary>Gives out quests until a limit is reached or none is left that may begin.</summary>
        /// <param name="ignoreTimeouts">Whether several may begin together.</param>
        public void Begin(bool ignoreTimeouts)
        {
            QuestData? last = null;
            while (MayChoose() && Choose(out var isQueued) is { } quest && quest != last)
            {
                last = quest;
                if (complete.Contains(quest))
                    continue;
                if (quest.LevelBinding && !isQueued && quest.Level != Player.Current.level)
                    complete.Add(quest);
                else if (!IsUnderWay(quest) && CantBeDone(quest))
                {
                    complete.Add(quest);
                    if (complete.Count != quests.Length)
                        continue;
                    TellEnd();
                    return;
                }
                else if (!UseQuestPending && !quest.UsePending || GotSavegame(quest))
                {
                    BeginQuest(quest, ignoreTimeouts);
                    if (!ignoreTimeouts && timer != null)
                        return;
                }
                else if (!IsPending(quest))
                    Owner!.PendingEnqueue(quest);
            }
        }

        public void BeginQuest(QuestData? quest, bool ignoreTimeouts)
        {
            if (quest?.Order is not { } template || !Player.IsCurrent(Owner?.Player))
                return;
            var order = template.Instantiate(Owner!.Transform);
            var isNew = !GotSavegame(quest);
            order.Deserialize(GetSavegame(quest, removeData: true));
            order.OnStartEvent += step => OnQuestStage.Execute(order, step);
            order.OnStopEvent += () => OnQuestDone(order, quest);
            Owner.activeQuests.Add(order);
            active.Add(order);
            order.Begin();
            QuestManager.OnQuestBegin.Execute(order, isNew);
            if (!ignoreTimeouts && isNew && Timeout >= 1)
                timer ??= Owner.Run(WaitForNext());
        }

        /// <summary>The player accepts a quest. False when it isn't for this line or there is no room.</summary>
        public bool BeginPending(QuestData? quest)
        {
            if (quest == null || !Quests.Contains(quest) || active.Count >= MaxActive || !IgnoreCommonMaxCount && CountRunning() >= Owner!.MaxQuestsActive)
                return false;
            BeginQuest(quest, false);
            return true;
        }

        /// <summary>Drops what is running: nothing is done, nothing is rewarded.</summary>
        public void Stop()
        {
            for (var i = active.Count - 1; i >= 0; i--)
                active[i].Destroy();
            active.Clear();
        }

        /// <summary>The next quest that may begin.</summary>
        public QuestData? GetNext() => Array.Find(Quests, quest =>
            quest != null && CheckConditions(quest) && !IsActive(quest) && !complete.Contains(quest) && !queued.Contains(quest) && !IsPending(quest));

        /// <summary>Whether the player has come far enough.</summary>
        public bool CheckConditions(QuestData quest) =>
            Player.Current.level >= quest.Level && Array.TrueForAll(quest.RequiredQuests, required => required == null || IsComplete(required) || Owner!.IsComplete(required));

        /// <summary>The quests of all lines that run or wait, apart from those that don't count.</summary>
        public int GetActiveQuestsCount() => CountRunning() + Owner!.questsQueued.Count(quest => !Owner.IsIgnoredInCommonCount(quest));

        public bool IsComplete(QuestData quest) => complete.Contains(quest);

        public List<QuestData> CompleteQuests() => complete;

        public void EraseProgress() => complete.Clear();

        /// <summary>Declares a quest done; one that is running ends with its reward.</summary>
        public void MarkComplete(QuestData quest)
        {
            if (Quests.Contains(quest))
                complete.AddOnce(quest);
            GetActive(quest)?.Stop();
        }

        public bool IsActive(QuestData? quest) => GetActive(quest) != null;

        public QuestActionsOrder? GetActive(QuestData? quest) => quest == null ? null : active.Find(order => order.OwnerQuest == quest);

        public bool IsPending(QuestData quest) => Owner?.questsQueued.Contains(quest) ?? false;

        public QuestStatus GetQuestStatus(QuestData? quest) =>
            quest == null ? QuestStatus.Inactive
            : IsComplete(quest) ? QuestStatus.Complete
            : IsActive(quest) ? QuestStatus.Active
            : IsPending(quest) ? QuestStatus.Pending
            : QuestStatus.Inactive;

        /// <summary>The running step of the first quest.</summary>
        public QuestActions? GetCurrent() => active.FirstOrDefault()?.Active;

        public List<QuestActionsOrder> GetCurrents() => active;

        /// <summary>Gives the quests out in an order of chance from now on.</summary>
        public void Shuffle() => customOrder = [.. new List<QuestData>(quests).Shuffle()];

        public void Deshuffle() => customOrder = null;

        public static bool IsCutsceneActive() => QuestActions.IsCutsceneActive();

        internal void ForgetTimer() => timer = null;

        bool MayChoose() => timer == null && Owner is { isEnabled: true } && !IsCutsceneActive() && Player.IsCurrent(Owner.Player)
            && HasRoom && (IgnoreCommonMaxCount || GetActiveQuestsCount() + CountKeptPlaces() < Owner.MaxQuestsActive);

        /// <summary>After a load, what was running in other lines goes on before anything new begins.</summary>
        int CountKeptPlaces() => queued.Any(IsUnderWay) ? 0
            : Owner!.Lines.Sum(line => line.queued.Count(quest => line.IsUnderWay(quest) && !Owner.IsIgnoredInCommonCount(quest)));

        QuestData? Choose(out bool isQueued)
        {
            isQueued = queued.TryDequeue(out var first);
            if (isQueued)
                return first;
            if (active.Count == 0 && complete.Count == 0)
                OnBegin.Execute();
            return GetNext();
        }

        /// <summary>Lets the template choose its goals, and asks whether one of them is impossible.</summary>
        static bool CantBeDone(QuestData quest)
        {
            foreach (var step in quest.Stages)
            {
                // The goals follow the level of the step, which they find through this.
                step.RefreshLinks();
                foreach (var logic in step.logic)
                {
                    logic.InitObjectives(true);
                    if (logic.ShouldAbandon())
                        return true;
                }
            }
            return false;
        }

        int CountRunning() => Owner!.activeQuests.Count(order => !Owner.IsIgnoredInCommonCount(order.OwnerQuest));

        void OnQuestDone(QuestActionsOrder order, QuestData quest)
        {
            if (!order.IsComplete)
                PlayerItems.Current.AddItems(quest.Reward, null, ProcessMethod.NoCheck, DisplayType.Normal);
            Owner!.activeQuests.Remove(order);
            active.Remove(order);
            complete.Add(quest);
            Owner.QuestComplete(order);
            order.SceneObject.Destroy();
            if (GetNext() is { } next)
                queued.Enqueue(next);
            else if (active.Count == 0)
                OnEnd.Execute();
            Owner.BeginLines(false);
        }

        void TellEnd()
        {
            if (checkInfiniteLoop)
                return;
            checkInfiniteLoop = true;
            OnEnd.Execute();
            checkInfiniteLoop = false;
        }

        IEnumerator WaitForNext()
        {
            Moment due = Clocks.time + Timeout;
            var second = Wait.Seconds(1);
            while (Clocks.time < due)
                yield return second;
            timer = null;
            Begin(false);
        }
    }
}
