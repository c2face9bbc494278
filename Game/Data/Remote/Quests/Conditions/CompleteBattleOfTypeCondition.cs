namespace Game.Data;

/// <summary>Battles of one type that end in one way, or against somebody in particular.</summary>
public sealed class CompleteBattleOfTypeCondition : BaseCondition
{
    [Member(1), Key("battle_type")] public BattleType BattleType { get; set; }
    [Member(2), Key("desired_battle_result")] public BattleEndType BattleResult { get; set; }

    /// <summary>Counts every result but the named one.</summary>
    [Member(3), Key("apply_revert_to_result")] public bool InvertBattleResult { get; set; }

    /// <summary>Whose profile fleet it was. This takes the place of the result.</summary>
    [Member(4), Key("profile_battle_opponent")]
    public ConditionEnums.ProfileBattleOpponentType ProfileBattleOpponent { get; set; }

    /// <summary>Design ids that have to be among the opponents, but not to fall.</summary>
    [Member(5), Key("kill_specific_targets")] public string? KillSpecificTargets { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(
        e is CompleteBattleEvent battle && battle.BattleType == BattleType && IsResultDesired(battle) &&
        QuestConditionUtilities.HasDesiredOpponents(battle.KillUnitsEvent?.OpponentTeam ?? [], KillSpecificTargets));

    private bool IsResultDesired(CompleteBattleEvent battle)
    {
        bool isResult = battle.Result == BattleResult != InvertBattleResult;
        if (BattleType != BattleType.ProfileDefense || ProfileBattleOpponent == ConditionEnums.ProfileBattleOpponentType.Any)
            return isResult;
        if (battle.ClientId == SharedConsts.INVALID_CLIENT_ID)
            return false;
        if (ProfileBattleOpponent == ConditionEnums.ProfileBattleOpponentType.Friend)
            return FriendListObserverTask.Data?.Friends.Exists(friend => friend.ClientId == battle.ClientId) == true;

        return ClanDescriptionObserverTask.Data is not { } clan
            ? isResult
            : clan.ClanId != SharedConsts.INVALID_CLAN_ID && clan.MembersIds.Contains(battle.ClientId);
    }
}

public static class ConditionEnums
{
    public enum ProfileBattleOpponentType { Any = 0, Friend = 1, MyClanMember = 2 }
}
