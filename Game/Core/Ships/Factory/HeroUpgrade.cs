namespace Game.Core;

/// <summary>The ship factory: one upgrade step per slot, after a wait on the server's clock. The caller charges and refunds.</summary>
public static class HeroUpgrade
{
    public enum Type { Level = 0, Rank = 100 }

    public enum State { Empty = 0, InProgress = 1, Complete = 2, Locked = 3, Invalid = 4 }

    public static IReadOnlyList<Type> Types { get; } = Enum.GetValues<Type>();

    /// <summary>Whether clock and player record are ready; until then every operation refuses.</summary>
    public static bool IsValid => TimeManager.IsCorrect && PlayerData.WorkingCopy != null;

    public static long CurrentUnixTime => TimeManager.CurrentTimeGMT0;

    /// <summary>The seconds until the server's next whole second, so that countdowns change on the beat.</summary>
    public static float MillisecondsLeftForNextTick => IsValid ? (1000 - TimeManager.CurrentTimeGMT0InMilliseconds % 1000) / 1000f : 0.999f;

    /// <summary>The share of the wait that being in a clan saves.</summary>
    public static float Boost01 => ClanDescriptionObserverTask.Data is { ClanId: not SharedConsts.INVALID_CLAN_ID }
        ? GeneralData.Current.Clans.FactoryTimerBoost / 100
        : 0;

    private static HeroCollection Ships => PlayerData.Current.HeroCollection;

    public static List<HeroUpgradeSlot> GetUpgradeSlots(Type type) => IsLevel(type) ? Ships.UpgradeSlots : Ships.RankUpgradeSlots;

    public static HeroUpgradeSlot? GetSlot(Type type, int index) => IsValid ? GetUpgradeSlots(type).ElementAtOrDefault(index) : null;

    public static UnitUpgradeData GetUpgradeData(Type type) =>
        IsLevel(type) ? GameParamsStorage.Ships.UpgradeData : GameParamsStorage.Ships.RankUpgradeData;

    public static int GetUpgradeLevel(Type type, UnitInstanceBase unit) => IsLevel(type) ? unit.UpgradeLevel : unit.RankUpgradeLevel;

    public static void SetUpgradeLevel(Type type, UnitInstanceBase unit, int value)
    {
        if (IsLevel(type))
            unit.UpgradeLevel = value;
        else
            unit.RankUpgradeLevel = value;
    }

    /// <summary>What state the slot is in. This makes no objects, so a berth may ask in every frame.</summary>
    public static State GetState(Type type, int index)
    {
        if (GetSlot(type, index) is not { } slot)
            return State.Invalid;
        if (Ships.TryGet(slot.HeroId) is not { } ship)
            return PlayerData.Current.VIPLevel < GetUpgradeData(type).GetVipLevelForSlot(index) ? State.Locked : State.Empty;
        return GetNextStep(type, ship) is { } step && GetEnd(slot, step) > CurrentUnixTime ? State.InProgress : State.Complete;
    }

    /// <summary>The slot as of now. Ask again rather than keep the answer.</summary>
    public static SlotInfo GetSlotInfo(Type type, int index)
    {
        if (GetSlot(type, index) is not { } slot)
            return new SlotInfo();

        var info = new SlotInfo { StartUnixTime = slot.StartUnixTime, RequiredVipLevel = GetUpgradeData(type).GetVipLevelForSlot(index) };
        if (Ships.TryGet(slot.HeroId) is not { } ship)
            return info with { State = PlayerData.Current.VIPLevel < info.RequiredVipLevel ? State.Locked : State.Empty };

        info = info with { HeroId = ship.Id, State = State.Complete, Progress = 1 };
        return GetNextStep(type, ship) is { } step ? WithTimes(info, slot, step) : info;
    }

    public static TimeSpan GetTimeToEnd(SlotInfo info) =>
        info.State == State.InProgress ? TimeSpan.FromSeconds(info.EndUnixTime - CurrentUnixTime) : TimeSpan.Zero;

    public static float GetProgress(SlotInfo info) => info.State switch
    {
        State.Complete => 1,
        State.InProgress => Math.Clamp(1 - (float)(info.EndUnixTime - CurrentUnixTime) / Math.Max(info.DefaultDuration, 1), 0, 1),
        _ => 0,
    };

    /// <summary>Whether the ship is good enough for the track. <see cref="Start"/> doesn't ask.</summary>
    public static bool MeetsRequirement(Type type, HeroInstance ship) =>
        (IsLevel(type) ? ship.MinModuleRank : ship.Rank) >= GetUpgradeData(type).Requirements;

    /// <summary>Whether the ship's next step could begin now, given a free slot.</summary>
    public static bool IsReady(Type type, HeroInstance ship, Inventory inventory)
    {
        int level = GetUpgradeLevel(type, ship);
        return MeetsRequirement(type, ship) && level < GetUpgradeData(type).MaxLevel
            && GetStartCost(type, ship.Id, level + 1).TrueForAll(cost => inventory.GetCount(cost.Id) >= cost.Count);
    }

    /// <param name="upgradeLevel">The level that the step leads to.</param>
    public static List<ItemPack> GetStartCost(Type type, int heroId, int upgradeLevel)
    {
        UnitUpgradeData.CostConfig cost = GetUpgradeData(type).GetCostConfig(heroId, upgradeLevel);
        int blueprintId = HeroData.Get(heroId)?.BlueprintId ?? ItemStorage.INVALID_ID;
        return IsLevel(type)
            ? [new(CurrencyStorage.Const.MonocrystalId, cost.Start)]
            : [new(CurrencyStorage.Const.SilverId, cost.Start), new(blueprintId, cost.Start2)];
    }

    public static bool Start(Type type, int index, int heroId)
    {
        if (GetSlotInfo(type, index).State != State.Empty || Ships.TryGet(heroId) is not { } ship || GetNextStep(type, ship) == null)
            return false;

        List<HeroUpgradeSlot> slots = GetUpgradeSlots(type);
        if (slots.Exists(slot => slot.HeroId == heroId) || !slots[index].Start(heroId, CurrentUnixTime))
            return false;

        EventManager.SendShipsFactoryStart(type, heroId, GetUpgradeLevel(type, ship));
        return true;
    }

    /// <summary>Halves the time left.</summary>
    public static bool SpeedBuff(Type type, int index) => ChangeRunning(type, index, (slot, info) =>
    {
        slot.SpeedBuff((long)(info.TimeToEnd.TotalSeconds * 0.5 + 0.5));
        EventManager.SendShipsFactorySpeedBuff(type, info.HeroId, info.SpeedBuffCost);
    });

    /// <summary>Ends the wait; the step is still to be collected with <see cref="End"/>.</summary>
    public static bool CompleteBuff(Type type, int index) => ChangeRunning(type, index, (slot, info) =>
    {
        slot.SpeedBuff((long)(info.TimeToEnd.TotalSeconds + 1));
        EventManager.SendShipsFactoryCompleteBuff(type, info.HeroId, info.CompleteBuffCost);
    });

    public static bool Cancel(Type type, int index) => ChangeRunning(type, index, (slot, info) =>
    {
        EventManager.SendShipsFactoryCancel(type, info.HeroId);
        slot.Reset();
    });

    /// <summary>Collects a finished step and frees the slot.</summary>
    public static bool End(Type type, int index)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (GetSlotInfo(type, index) is not { State: State.Complete } info || Ships.TryGet(info.HeroId) is not { } ship)
            return false;

        // The slot is freed before anybody is told: a listener that saves must not store the step as both done and waiting.
        int starsBefore = (int)ship.RankExWithUpgradeLevel;
        SetUpgradeLevel(type, ship, GetUpgradeLevel(type, ship) + 1);
        GetUpgradeSlots(type)[index].Reset();

        PlayerSession.PostScore(LeaderboardType.Factory);
        PlayerSession.PostScore(LeaderboardType.Power);
        EventManager.SendShipsFactoryEnd(type, ship.Id, GetUpgradeLevel(type, ship));
        GameEventManager.SendEvent(new UpgradedShipInFactoryEvent(starsBefore, (int)ship.RankExWithUpgradeLevel));
        return true;
    }

    private static bool IsLevel(Type type) => type switch
    {
        Type.Level => true,
        Type.Rank => false,
        _ => throw new NotImplementedException($"Case for {type} not implemented"),
    };

    /// <summary>Null at the end of the track.</summary>
    private static UnitUpgradeData.CostConfig? GetNextStep(Type type, HeroInstance ship)
    {
        UnitUpgradeData table = GetUpgradeData(type);
        int level = GetUpgradeLevel(type, ship);
        return level < table.MaxLevel ? table.GetCostConfig(ship.Id, level + 1) : null;
    }

    private static long GetEnd(HeroUpgradeSlot slot, UnitUpgradeData.CostConfig step) =>
        Math.Max(slot.StartUnixTime + FactoryRules.GetDuration(step.TimeMin, Boost01) - slot.SpeedBuffTime, 0);

    private static SlotInfo WithTimes(SlotInfo info, HeroUpgradeSlot slot, UnitUpgradeData.CostConfig step)
    {
        long duration = FactoryRules.GetDuration(step.TimeMin, Boost01);
        info = info with { DefaultDuration = duration, EndUnixTime = GetEnd(slot, step) };
        long left = info.EndUnixTime - CurrentUnixTime;
        if (left <= 0)
            return info;

        (int speedUp, int complete) = FactoryRules.GetPrices(
            left, duration, step.SpeedBuff, step.CompleteBuff, slot.SpeedBuffCount, GameplayEventHelper.GetFactoryDiscount01());
        info = info with { State = State.InProgress, SpeedBuffCost = speedUp, CompleteBuffCost = complete };
        return info with { TimeToEnd = TimeSpan.FromSeconds(left), Progress = GetProgress(info) };
    }

    private static bool ChangeRunning(Type type, int index, Action<HeroUpgradeSlot, SlotInfo> change)
    {
        if (GetSlotInfo(type, index) is not { State: State.InProgress } info)
            return false;

        change(GetUpgradeSlots(type)[index], info);
        return true;
    }

    /// <summary>A slot at one moment.</summary>
    public sealed record SlotInfo
    {
        public State State { get; init; } = State.Invalid;
        public int HeroId { get; init; } = HeroCollection.INVALID_ID;
        public int RequiredVipLevel { get; init; }
        public long StartUnixTime { get; init; }
        public long EndUnixTime { get; init; }

        /// <summary>The seconds that the step takes without speed-ups.</summary>
        public long DefaultDuration { get; init; }

        public TimeSpan TimeToEnd { get; init; }
        public float Progress { get; init; }
        public int SpeedBuffCost { get; init; }
        public int CompleteBuffCost { get; init; }
    }
}
