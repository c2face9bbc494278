/*
 * Counts progress of the player, the ships, the destroyer and the crew from game events.
 * CheckCondition tests the event's type, and for levels and crew also its contents, and passes the
 * result to Once. The two level conditions can also look back, reading the present level from
 * PlayerData without an event.
 */
namespace Game.Data;

/// <summary>Level-ups to a level or beyond it.</summary>
public sealed partial class ReachPlayerLevelCondition : BaseCondition
{
    [Member(11), Key("level")] public int Level { get; set; }

    public override string DefaultIcon => @"questicones\quest_cell_icon";

    /// <summary>
    /// A Level below 1, such as the default 0, accepts every level-up. With Level 10, reaching 9
    /// fails while 10 and 11 both pass.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) =>
        Once(e is PlayerLevelReachedEvent reached && (Level < 1 || reached.Level >= Level));

    /// <summary>
    /// Gives the present level itself, not a number of level-ups: a player at level 12 yields 12,
    /// whatever Level says.
    /// </summary>
    public override int CheckConditionRetrospectively() => PlayerData.Current.Level;
}

/// <summary>VIP level-ups to a level or beyond it.</summary>
public sealed partial class ReachVIPLevelCondition : BaseCondition
{
    [Member(11), Key("level")] public int Level { get; set; }

    public override string DefaultIcon => @"questicones\quest_rarity_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is VIPLevelReachedEvent reached && reached.Level >= Level);

    public override int CheckConditionRetrospectively() => PlayerData.Current.VIPLevel;
}

/// <summary>Finished upgrades in the factory.</summary>
public sealed partial class UpgradeShipInFactory : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_cell_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is UpgradedShipInFactoryEvent);
}

/// <summary>Upgrades of the destroyer.</summary>
public sealed partial class UpgradeDestroyerAbilityCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\upgrade_destroyer_ability_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is UpgradeDestroyerAbilityEvent);
}

/// <summary>Level-ups of the crew.</summary>
public sealed partial class UpgradeCrewMemberCondition : BaseCondition
{
    /// <summary>This many levels fill a star.</summary>
    private const int LEVELS_PER_STAR = 5;

    [Member(1), Key("rank")] public int Rank { get; set; } = 1;
    [Member(2), Key("any_rank")] public bool AnyRank { get; set; } = true;
    [Member(3), Key("level")] public int Level { get; set; } = 1;
    [Member(4), Key("any_level")] public bool AnyLevel { get; set; } = true;

    /// <summary>Asks the same of everybody with the same perk.</summary>
    [Member(5), Key("in_perk")] public bool AllInPerk { get; set; }

    [Member(6), Key("full_star")] public bool FullStar { get; set; }

    public override string DefaultIcon => @"questicones\quest_missionnorm_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        if (e is not CrewMemberUpgradedEvent { CrewMember: { } upgraded })
            return 0;

        // With AllInPerk one upgrade is only the trigger, and the whole perk group is tested.
        // Without Data there is no perk to look up, so the upgraded member is tested alone.
        List<CrewMember> members =
            AllInPerk && upgraded.Data is { } data ? PlayerData.Current.Crew.GetMembersWithPerk(data.Perk) : [upgraded];
        return Once(members.TrueForAll(IsDesired));
    }

    /// <summary>
    /// Rank and Level have to match exactly: with Level 10, a member at 11 fails. FullStar accepts
    /// levels 5, 10 and 15 but not 12, which leaves a remainder of 2. A member without Data fails
    /// unless AnyRank is set.
    /// </summary>
    private bool IsDesired(CrewMember member) =>
        (AnyRank || member.Data?.Rank == Rank) && (AnyLevel || member.Level == Level) && (!FullStar || member.Level % LEVELS_PER_STAR == 0);
}
