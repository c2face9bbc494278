namespace Game.Data;

/// <summary>
/// What a quest, a chain or an achievement counts. A condition keeps no progress of its own: <see cref="QuestStates"/> offers it every
/// game event and adds up the answers.
/// </summary>
[As(2, typeof(CompleteMissionCondition)), As(3, typeof(CompleteAnyMissionCondition)), As(4, typeof(BattleInCrusadeCondition))]
[As(5, typeof(BattleInArenaCondition)), As(7, typeof(UseExchangerCondition)), As(8, typeof(OpenContainerCondition))]
[As(9, typeof(SendGiftsCondition)), As(10, typeof(BattleInClanWarCondition)), As(11, typeof(CollectHeroCondition))]
[As(12, typeof(IncreaseHeroRarityCondition)), As(14, typeof(AddFriendCondition)), As(15, typeof(ReceiveSubscriptionMailCondition))]
[As(16, typeof(CompleteChallengeCondition)), As(17, typeof(ReachPlayerLevelCondition)), As(18, typeof(ReachVIPLevelCondition))]
[As(19, typeof(UpgradeClanCondition)), As(20, typeof(BattleWithTitanCondition)), As(21, typeof(ReachModuleRank))]
[As(22, typeof(ReachHeroRank)), As(23, typeof(CollectStarsInMissionsCondition)), As(24, typeof(EmptyCondition))]
[As(25, typeof(ReachModuleLevel)), As(26, typeof(AcceptSignInCondition)), As(27, typeof(BuyItemCondition))]
[As(28, typeof(BattleInGrandArenaCondition)), As(29, typeof(CollectCurrencyCondition)), As(30, typeof(SpendCurrencyCondition))]
[As(31, typeof(BattleInClanBossCondition)), As(32, typeof(JoinClanCondition)), As(33, typeof(AttachNetworkCondition))]
[As(34, typeof(UpgradeShipInFactory)), As(35, typeof(RequestBlueprintCondition)), As(36, typeof(UpgradeCrewMemberCondition))]
[As(37, typeof(WatchAdsCondition)), As(38, typeof(EquipItemCondition)), As(39, typeof(UseDestroyerAttemptsCondition))]
[As(40, typeof(PassDestroyerWaveCondition)), As(41, typeof(UpgradeDestroyerAbilityCondition)), As(42, typeof(PirateKilledCondition))]
[As(43, typeof(ReachAnyHeroFiveStarRankCondition)), As(44, typeof(KillUnitsWithRoleCondition))]
[As(45, typeof(ToDamageClanBossCondition)), As(46, typeof(KillUnitsUsingHeroInArmyCondition))]
[As(47, typeof(ToDamageUsingHeroInArmyCondition)), As(48, typeof(ToDamageUsingHeroInArmyWithSizeCondition))]
[As(49, typeof(ReachSpecificHeroFiveStarRankCondition)), As(50, typeof(MakeIAPAmountOfTimesCondition))]
[As(51, typeof(CollectSubscriptionDailyRewardsCondition)), As(52, typeof(WatchAdsAmountOfTimesCondition))]
[As(53, typeof(BeginBattleOfTypeCondition)), As(54, typeof(CompleteCurrentBattlePassStepCondition))]
[As(55, typeof(ReceiveGiftFromPlayerCondition)), As(56, typeof(CompleteBattleOfTypeCondition))]
[As(57, typeof(MakeRouletteSpinCondition)), As(58, typeof(CollectCampaignMapLootCondition))]
[As(59, typeof(ReachSpaceMapExitWithShipCondition)), As(60, typeof(CollectItemsOnSpaceMapCondition))]
[As(61, typeof(ReachRatingPlaceCondition)), As(62, typeof(SpaceMapReceiveGoalPoints)), As(63, typeof(IAPConsecutiveDaysCondition))]
[As(64, typeof(IAPCumulativeSpentMoneyCondition)), As(65, typeof(CollectSpaceLootCondition))]
public abstract partial class BaseCondition
{
    /// <summary>Where the quest's button leads; None for the kind's own way.</summary>
    [Member(1), Key("process_button_action")]
    public ProcessButtonDestinationEnum ProcessButtonDestinationValue { get; set; }

    [Member(2), Key("common_string_param_1")] public string? CommonParam1 { get; set; }
    [Member(3), Key("common_string_param_2")] public string? CommonParam2 { get; set; }

    /// <summary>The condition's name in the player's record. Not stored: it is assigned after each reading of the configuration.</summary>
    public string? UniqueId { get; set; }

    /// <summary>Shown where the quest names no icon.</summary>
    public abstract string DefaultIcon { get; }

    /// <summary>Whether a quest may take its count from <see cref="CheckConditionRetrospectively"/>. Chains do without asking.</summary>
    public virtual bool SupportRetrospective => false;

    /// <summary>What the event adds to the count.</summary>
    public abstract long CheckCondition(GameEventBase? e);

    /// <summary>The whole count, worked out from the player's record.</summary>
    public virtual int CheckConditionRetrospectively() => 0;

    /// <summary>Whether quests with this condition are listed now.</summary>
    public virtual bool IsQuestDisplayed() => true;

    public void AssignId(string id) => UniqueId = id;

    /// <summary>A copy of what the kind itself counts. Where the button leads and the name are left behind.</summary>
    public BaseCondition Clone()
    {
        var copy = (BaseCondition)MemberwiseClone();
        copy.ProcessButtonDestinationValue = ProcessButtonDestinationEnum.None;
        copy.CommonParam1 = null;
        copy.CommonParam2 = null;
        copy.UniqueId = null;
        return copy;
    }

    protected static long Once(bool isMet) => isMet ? 1 : 0;
}

/// <summary>Counts anything at all: a quest with it is done as soon as it begins.</summary>
public sealed class EmptyCondition : BaseCondition
{
    public override string DefaultIcon => "";

    public override long CheckCondition(GameEventBase? e) => 1;
}
