/*
 * Counts won missions, the stars they bring and beaten pirates. The mission conditions read
 * MissionCompletedEvent and compare PrevStars, the stars held before the win, with Stars, those of
 * the win itself, to tell progress from a replay. That works only if the event carries the earlier
 * stars and not the updated record. The star condition can also work out its whole count from the
 * player's record, for quests that look back.
 */
namespace Game.Data;

/// <summary>One mission, won with a number of stars for the first time, or raided.</summary>
public sealed partial class CompleteMissionCondition : BaseCondition
{
    /// <summary>0 for any mission, which only raids can name.</summary>
    [Member(11), Key("missionId")] public int MissionId { get; set; }

    [Member(12), Key("diff")] public MissionDifficulty Difficulty { get; set; }
    [Member(13), Key("anyDiff")] public bool AnyDifficulty { get; set; }
    [Member(14), Key("stars")] public int Stars { get; set; } = 1;
    [Member(15), Key("is_raid")] public bool IsRaid { get; set; }

    public override string DefaultIcon => MissionIcon(Difficulty, AnyDifficulty);

    /// <summary>
    /// Shared with CompleteAnyMissionCondition so that both show the same icon. Difficulties other
    /// than Normal get the elite one, unless any difficulty will do.
    /// </summary>
    public static string MissionIcon(MissionDifficulty difficulty, bool anyDifficulty) =>
        anyDifficulty || difficulty == MissionDifficulty.Normal
            ? @"questicones\quest_missionnorm_icon"
            : @"questicones\quest_missionelite_icon";

    public override long CheckCondition(GameEventBase? e)
    {
        // A null Mission is turned away here, since its Id is read below. The difficulty filter
        // holds for raids as well as for ordinary wins.
        if (e is not MissionCompletedEvent { Mission: not null } won || (!AnyDifficulty && won.Difficulty != Difficulty))
            return 0;
        // A win counts only when it crosses the wanted number of stars. With 3 wanted, going from
        // 2 to 3 adds 1, while going from 1 to 2 or repeating a win with 3 adds 0. Raids ignore
        // stars, so each matching one counts.
        return Once(IsRaid
            ? won.IsRaid && (MissionId == 0 || won.Mission.Id == MissionId)
            : won.Mission.Id == MissionId && won.PrevStars < Stars && Stars <= won.Stars);
    }
}

/// <summary>Missions of one kind.</summary>
public sealed partial class CompleteAnyMissionCondition : BaseCondition
{
    [Member(11), Key("diff")] public MissionDifficulty Difficulty { get; set; }
    [Member(12), Key("anyDiff")] public bool AnyDifficulty { get; set; }
    [Member(13), Key("type")] public MissionType MissionType { get; set; } = MissionType.Main;
    [Member(14), Key("stars")] public int Stars { get; set; } = 1;

    /// <summary>Counts missions also when they have been won before.</summary>
    [Member(15), Key("countReplays")] public bool CountReplays { get; set; }

    public override string DefaultIcon => CompleteMissionCondition.MissionIcon(Difficulty, AnyDifficulty);

    /// <summary>
    /// Without CountReplays only the first win can count. With 3 stars wanted, a first win with 2
    /// adds 0, and a later one with 3 adds 0 too, because PrevStars is then 2.
    /// CompleteMissionCondition would count that later win.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) => Once(
        e is MissionCompletedEvent { Mission: not null } won && (CountReplays || won.PrevStars <= 0) && won.Stars >= Stars &&
        (AnyDifficulty || won.Difficulty == Difficulty) &&
        (MissionType == MissionType.Any || won.Mission.IsMain == (MissionType == MissionType.Main)));
}

public enum MissionType { Any = 0, Main = 1, Side = 2 }

/// <summary>New stars. Looking back, only main missions are counted.</summary>
public sealed partial class CollectStarsInMissionsCondition : BaseCondition
{
    private const int ANY_EPISODE = -1;

    [Member(1), Key("specify_episode_id")] public int EpisodeId { get; set; } = ANY_EPISODE;
    [Member(2), Key("enable_specify_mission_difficulty")] public bool EnableSpecifyDifficultyValue { get; set; }
    [Member(3), Key("specify_mission_difficulty_value")] public MissionDifficulty SpecifyDifficultyValue { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";
    public override bool SupportRetrospective => true;

    /// <summary>
    /// Adds only the improvement: going from 1 star to 3 adds 2, and a replay that ends with fewer
    /// stars adds 0 rather than a negative number.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) =>
        e is MissionCompletedEvent { Mission: not null } won && won.PrevStars < won.Stars &&
        (EpisodeId == ANY_EPISODE || won.Mission.EpisodeId == EpisodeId) &&
        (!EnableSpecifyDifficultyValue || won.Difficulty == SpecifyDifficultyValue)
            ? won.Stars - won.PrevStars
            : 0;

    /// <summary>
    /// Applies the same episode and difficulty filters as CheckCondition, but to the stars already
    /// in the player's record. With no player loaded the count is 0.
    /// </summary>
    public override int CheckConditionRetrospectively() => PlayerData.WorkingCopy is { } player
        ? EpisodeStorage.Instance.OrderedItems.OfType<EpisodeData>()
            .Where(episode => EpisodeId == ANY_EPISODE || episode.Id == EpisodeId)
            .Sum(episode => CountStars(episode, player))
        : 0;

    private int CountStars(EpisodeData episode, PlayerData player) => EnableSpecifyDifficultyValue
        ? episode.GetNumberOfStarsForMainMissions(player, SpecifyDifficultyValue)
        : episode.GetNumberOfStarsForMainMissions(player, out _, out _, out _);
}

/// <summary>Beaten pirates of the star map.</summary>
public sealed partial class PirateKilledCondition : BaseCondition
{
    /// <summary>Design ids that have to be among the pirates.</summary>
    [Member(1), Key("specific_targets")] public string? SpecificTargets { get; set; }

    public override string DefaultIcon => @"questicones\quest_pirate_icon";

    /// <summary>
    /// A fight adds 1 however many pirates it had. The event must carry its KillUnitsEvent, which
    /// is read here without a null check.
    /// </summary>
    public override long CheckCondition(GameEventBase? e) => Once(
        e is PirateKilledEvent fight && QuestConditionUtilities.HasDesiredOpponents(fight.KillUnitsEvent.OpponentTeam, SpecificTargets));
}
