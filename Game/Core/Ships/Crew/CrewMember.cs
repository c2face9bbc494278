/*
 * Keeps an officer's level and the state of a running upgrade, and turns the level into bonus
 * fractions. No countdown is stored: time left and progress are worked out from the two
 * timestamps, the seconds cut by boosts and the server clock. An upgrade starts paid through
 * PayAndUpgradeLevel or unpaid through StartUpgrade, may be shortened by boosts, and raises the
 * level once FinishUpgrade is called after the time has run out. The crew's summed buff is a
 * cached copy, so a change of level has to be followed by its recalculation.
 */
namespace Game.Core;

public enum CrewUpgradeBoostType { Complete = 0, Half = 1 }

/// <summary>One officer. Levels take time on the server's clock, and are collected by the player, never by a timer.</summary>
public sealed class CrewMember
{
    private const int SECONDS_PER_MINUTE = 60;

    [Member(1), Key("id")] public int Id { get; set; } = -1;
    [Member(2), Key("level")] public int Level { get; set; }
    [Member(3), Key("up")] public bool IsUpgrading { get; private set; }
    [Member(4), Key("up_ts"), Moment(nameof(TimeManager.CurrentTimeGMT0))] public int UpgradeStartTs { get; private set; }

    /// <summary>When the running upgrade would end without boosts.</summary>
    [Member(5), Key("up_end_ts"), Moment(nameof(LatestUpgradeEndTs))] public int UpgradeEndTs { get; private set; }

    [Member(6), Key("boost_count")] public int BoostCount { get; private set; }

    /// <summary>The seconds that boosts have cut from the running upgrade.</summary>
    [Member(7), Key("boost_time")] public int BoostTime { get; private set; }

    public CrewMemberData? Data => CrewMemberData.Get(Id);
    public bool IsMaxLevel => Level >= CrewStorage.Const.MaxLevel;

    /// <summary>
    /// Boosts leave this at full length; they count in BoostTime instead.
    /// </summary>
    public int UpgradeDuration => UpgradeEndTs - UpgradeStartTs;
    /// <summary>
    /// With start 1000, end 1600 and 200 seconds boosted away, 300 seconds are left at time 1100,
    /// and the progress is 0.5.
    /// </summary>
    public int UpgradeTimeLeft => Math.Max(UpgradeEndTs - TimeManager.CurrentTimeGMT0 - BoostTime, 0);
    /// <summary>
    /// A zero duration counts as complete, which also avoids dividing by zero.
    /// </summary>
    public float UpgradeProgress01 => UpgradeDuration == 0 ? 1 : 1 - (float)UpgradeTimeLeft / UpgradeDuration;
    /// <summary>
    /// True while the upgrade is due but not yet collected; Level still has its old value then.
    /// </summary>
    public bool IsUpgradeFinished => IsUpgrading && UpgradeTimeLeft < 1;

    /// <summary>Turns the record's percentages at the highest level into fractions at this one.</summary>
    public float BonusCoeff => (float)Level / CrewStorage.Const.MaxLevel / 100;

    public float ActiveBonus => Scale(Data?.MaxActiveAbilityBonus);
    public float PassiveBonus => Scale(Data?.MaxPassiveAbilityBonus);
    public float HealthBonus => Scale(Data?.MaxHealthBonus);
    public float ShieldBonus => Scale(Data?.MaxShieldBonus);
    public float CritChanceBonus => Scale(Data?.MaxCritChanceBonus);
    public float DodgeChanceBonus => Scale(Data?.MaxDodgeChanceBonus);
    public float DamageResistBonus => Scale(Data?.MaxDamageResistBonus);

    /// <summary>The upgrade takes as long as it did, however late it has begun.</summary>
    private int LatestUpgradeEndTs => TimeManager.CurrentTimeGMT0 + UpgradeDuration;

    private static Inventory Inventory => PlayerData.Current.Inventory;
    private CrewStorage.Constants.RankConfig? RankConfig => CrewStorage.Const.GetRankConfig(Data?.Rank ?? 0);
    /// <summary>
    /// Looked up by the present level. Null at the highest level or without a rank configuration,
    /// which makes CanUpgradeLevel answer false.
    /// </summary>
    private CrewStorage.Constants.CostConfig? NextLevelCost => IsMaxLevel ? null : RankConfig?.GetCostConfig(Level);

    public static CrewMember? Create(int crewMemberId) => CrewMemberData.Exist(crewMemberId) ? new CrewMember { Id = crewMemberId } : null;

    /// <summary>The bonus of the member's perk, as a fraction.</summary>
    public float GetBonus() => Level == 0 ? 0 : Scale(Data?.GetMaxBonusPercent());

    public float GetBonusPercent() => GetBonus() * 100;

    /// <summary>Whether the next level can be paid. Whose turn it is, <see cref="Crew.CanUpgradeMember"/> says.</summary>
    public bool CanUpgradeLevel() =>
        !IsUpgrading && NextLevelCost is { } cost && Inventory.GetCount(CrewStorage.Const.ExpCurrencyId) >= cost.StartCost;

    public bool PayAndUpgradeLevel()
    {
        if (!CanUpgradeLevel() || NextLevelCost is not { } cost)
            return false;

        Inventory.Remove(CrewStorage.Const.ExpCurrencyId, cost.StartCost);
        StartUpgrade(cost.Time * SECONDS_PER_MINUTE);
        return true;
    }

    /// <summary>
    /// Takes seconds and checks neither cost nor turn; callers do that beforehand.
    /// </summary>
    public void StartUpgrade(int duration)
    {
        IsUpgrading = true;
        UpgradeStartTs = TimeManager.CurrentTimeGMT0;
        UpgradeEndTs = UpgradeStartTs + duration;
        EventManager.SendCrewMemberStartUpgrade(this);
        // With no duration the time left is already 0, so FinishUpgrade accepts it at once.
        if (duration == 0)
            FinishUpgrade();
    }

    public void FinishUpgrade()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        // Makes an early or repeated call harmless, since finishing clears IsUpgrading.
        if (!IsUpgradeFinished)
            return;

        Level = Math.Clamp(Level + 1, 0, CrewStorage.Const.MaxLevel);
        IsUpgrading = false;
        BoostCount = 0;
        // Left standing, these seconds would be cut from the next upgrade too.
        BoostTime = 0;
        // Has to come after the new Level is set, because the buff is summed from the members'
        // current levels.
        PlayerData.WorkingCopy?.Crew.UpdateCrewBuff();
        GameEventManager.SendEvent(new CrewMemberUpgradedEvent(this));
        PlayerSession.PostScore(LeaderboardType.CrewTotalLevel);
        EventManager.SendCrewMemberFinishUpgrade(this);
    }

    /// <summary>
    /// With 600 of 1200 seconds left, a complete cost of 100, a coefficient of 0.6 and no earlier
    /// boost, Complete costs 50 and Half costs 30, leaving 300 seconds. Without a next level, both
    /// results are int.MaxValue.
    /// </summary>
    public void GetBoostCost(CrewUpgradeBoostType type, out int cost, out int remainingTime) =>
        (cost, remainingTime) = NextLevelCost is { } level
            ? CrewRules.GetBoost(
                type, UpgradeTimeLeft, level.Time * SECONDS_PER_MINUTE, level.CompleteCost, RankConfig!.BoostCoeff, BoostCount)
            : (int.MaxValue, int.MaxValue);

    public void PayAndBoostUpgrade(CrewUpgradeBoostType type)
    {
        if (!IsUpgrading || UpgradeTimeLeft <= 0)
            return;

        GetBoostCost(type, out int cost, out int remainingTime);
        // The gold is charged first; if that fails, the upgrade stays as it was.
        if (new ResourcePrice(CurrencyType.Gold, cost).Charge().ResultType != CheckoutResultType.Success)
            return;

        BoostUpgrade(remainingTime);
        EventManager.SendCrewMemberBoost(this, type, BoostCount);
    }

    /// <summary>Counts a boost that leaves <paramref name="remainingTime"/> seconds, free of charge.</summary>
    public void BoostUpgrade(int remainingTime)
    {
        // Adding the difference makes UpgradeTimeLeft equal remainingTime: 301 seconds halved to
        // 150 add 151. Even at 0 left, FinishUpgrade must still be called.
        BoostTime += UpgradeTimeLeft - remainingTime;
        BoostCount++;
    }

    internal void AddTo(PlayerBuff buff)
    {
        // Adds to what the buff already holds, so a recalculation needs a fresh one. A member
        // without a record matches no case and adds nothing.
        switch (Data?.Perk)
        {
            case CrewMemberPerk.ActiveAbility:
                buff.ActiveBuff += ActiveBonus;
                break;
            case CrewMemberPerk.PassiveAbility:
                buff.PassiveBuff += PassiveBonus;
                break;
            case CrewMemberPerk.Shield:
                buff.ShieldBuff += ShieldBonus;
                break;
            case CrewMemberPerk.Health:
                buff.HealthBuff += HealthBonus;
                break;
            case CrewMemberPerk.TacticalAbilities:
                buff.CritChanceBuff += CritChanceBonus;
                buff.DodgeChanceBuff += DodgeChanceBonus;
                buff.DamageResistBuff += DamageResistBonus;
                break;
        }
    }

    /// <summary>
    /// At level 5 of 20, a record's 40 percent gives 40 * 0.0025 = 0.1. A missing record gives 0.
    /// </summary>
    private float Scale(float? percentAtMaxLevel) => (percentAtMaxLevel ?? 0) * BonusCoeff;
}
