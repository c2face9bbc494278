namespace Game.Modes;

/// <content>
/// How the hold fills. A tick stands for one second of its timer. Whatever has passed since the last one is made up for, so it makes
/// no difference whether the game ran, was closed, or stood still.
/// </content>
public sealed partial class SpaceLootState
{
    // The design data never changes, and a tick asks for each reward.
    private static readonly Dictionary<int, string> s_resourceNames = [];

    private static string GetRewardId(SpaceLootConfig.Reward reward)
    {
        int id = reward.ItemData?.Id ?? reward.BundleData?.Id ?? 0;
        if (!s_resourceNames.TryGetValue(id, out string? name))
            s_resourceNames[id] = name = $"{SpaceLootTimerSource}_{id}";
        return name;
    }

    private static void OnTick(string id)
    {
        if (id == MAX_CAPACITY_TIMER_ID)
            PlayerData.WorkingCopy?.SpaceLootState.CatchUp();
    }

    private static void OnTimerCompleted(CompletedTimerData data)
    {
        if (data.id == MAX_CAPACITY_TIMER_ID)
            PlayerData.WorkingCopy?.SpaceLootState.Complete(data.lengthSec);
    }

    private void ProcessGlobalTimer(bool reset)
    {
        bool isRunning = TimersInfo.TimerExists(MAX_CAPACITY_TIMER_ID);

        // A hold that filled while the game was closed has still to be paid for.
        if (reset || (!isRunning && ItemsCount < 1 && !TimersInfo.NotificationExists(MAX_CAPACITY_TIMER_ID)))
        {
            TimerManager.RemoveTimer(MAX_CAPACITY_TIMER_ID);
            StartGathering(CurrentLevel!.MaxCapacityInSeconds);
        }
        else if (isRunning)
        {
            CatchUp();
        }

        CreateEntries();
        Listen();
    }

    private void StartGathering(int seconds)
    {
        RewardProgressSeconds.Clear();
        LastRewardReceivedTimestamp.Clear();
        CreateEntries();
        TimerManager.AddOrUpdateSimpleTimer(SpaceLootTimerSource, seconds, MAX_CAPACITY_TIMER_ID);
    }

    private void Listen()
    {
        TimerHandlersManager handlers = TimerManager.Handlers;
        handlers.RemoveTickHandler(SpaceLootTimerSource, OnTick);
        handlers.AppendTickHandler(SpaceLootTimerSource, OnTick);
        handlers.RemoveCompletedHandler(SpaceLootTimerSource, OnTimerCompleted);
        handlers.AppendCompletedHandlerToBack(SpaceLootTimerSource, OnTimerCompleted);
    }

    /// <summary>A reward that a new level has added is gathered from now on.</summary>
    private void CreateEntries()
    {
        foreach (string id in Rewards.Select(GetRewardId))
        {
            RewardProgressSeconds.TryAdd(id, 0);
            LastRewardReceivedTimestamp.TryAdd(id, 0);
        }
    }

    private void CatchUp()
    {
        if (RewardProgressSeconds.Count == 0)
        {
            KzLog.Error("Can't tick global timer form past because RewardProgressSeconds count is 0");
            return;
        }

        int length = TimersInfo.GetLength(MAX_CAPACITY_TIMER_ID);
        int elapsed = length - Math.Clamp(TimersInfo.SecondsLeftOnTimer(MAX_CAPACITY_TIMER_ID), 0, length);
        CreateEntries();
        for (int seconds = elapsed - RewardProgressSeconds.Values.Max(); seconds > 0; seconds--)
            Tick();
    }

    /// <summary>A find comes with the second after its time is up, so that the last one is left to <see cref="Complete"/>.</summary>
    private void Tick()
    {
        foreach (SpaceLootConfig.Reward reward in Rewards)
        {
            string id = GetRewardId(reward);
            int progress = RewardProgressSeconds[id];
            if (reward.TransactionTimeInSeconds > 0 && progress >= LastRewardReceivedTimestamp[id] + reward.TransactionTimeInSeconds)
                Receive(id, reward);
            RewardProgressSeconds[id] = progress + 1;
        }
    }

    /// <summary>The hold is full: what the ticks have not reached is paid at once.</summary>
    private void Complete(int length)
    {
        TimerManager.Handlers.RemoveCompletedHandler(SpaceLootTimerSource, OnTimerCompleted);
        CreateEntries();
        foreach (SpaceLootConfig.Reward reward in Rewards.Where(reward => reward.TransactionTimeInSeconds > 0))
        {
            string id = GetRewardId(reward);
            for (int left = (length - LastRewardReceivedTimestamp[id]) / reward.TransactionTimeInSeconds; left > 0; left--)
                Receive(id, reward);
        }

        Listeners.Tell(OnContentUpdated);
    }

    private void Receive(string id, SpaceLootConfig.Reward reward)
    {
        LastRewardReceivedTimestamp[id] = RewardProgressSeconds[id];
        List<SecureItemPack> found = [];
        if (reward.ItemData is { } item)
            found.Add(new SecureItemPack(item.Id, reward.ItemDataCount));
        for (int rolls = reward.BundleData is null ? 0 : Math.Max(reward.ItemDataCount, 1); rolls > 0; rolls--)
        {
            if (reward.BundleData!.RollDropTakeFirst() is { } drop)
                found.Add(new SecureItemPack(drop));
        }

        AddItems(SpaceLootRewardType.Default, found);
        if (found.Count == 0)
        {
            KzLog.Error($"Can't process empty items list! BundleDataId = {reward.BundleDataId}, ItemDataId = {reward.ItemDataId}");
            return;
        }

        if (CurrentModifier is { } modifier)
        {
            IReadOnlyList<SpaceLootConfig.Reward> shown = BaseRewards;
            AddItems(modifier.RewardType, [
                .. found.Where(pack => shown.Any(entry => entry.ItemDataId == pack.Id))
                    .Select(pack => new SecureItemPack(pack.Id, GetBonusValueForItem(pack.Count, modifier))),
            ]);
        }

        Listeners.Tell(OnContentUpdated);
    }

    private void AddItems(SpaceLootRewardType type, List<SecureItemPack> packs)
    {
        if (GainedItemsByType.Find(group => group.RewardType == type) is { } known)
            known.Items = ItemHelper.Process(known.Items.Concat(packs));
        else if (packs.Count > 0)
            GainedItemsByType.Add(new ItemsGroup { RewardType = type, Items = packs.ConvertAll(pack => new SecureItemPack(pack)) });
    }

    /// <summary>A larger hold has room again; the time that has run so far counts.</summary>
    private void ExtendCapacity(SpaceLootConfig.LootSource.Level level)
    {
        if (TimersInfo.GetTimer(MAX_CAPACITY_TIMER_ID) is { } timer)
        {
            CatchUp();
            timer.lengthSec = level.MaxCapacityInSeconds;
            return;
        }

        int more = level.MaxCapacityInSeconds - (CurrentLevel?.MaxCapacityInSeconds ?? 0);
        if (more < 1 || TimersInfo.NotificationExists(MAX_CAPACITY_TIMER_ID))
            return;

        StartGathering(more);
        Listen();
    }
}
