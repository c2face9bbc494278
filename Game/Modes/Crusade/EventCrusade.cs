/*
 * Adds the event's lasting count to the daily run. A victory brings one stage and a raid its whole
 * number, and both go through UpdateCompletedStages. In an event without an end, that raises the
 * player's total and his clan's, then posts them to the boards. The labels show this total and not
 * the stage of the day.
 */
namespace Game.Modes;

/// <summary>The crusade of a live event. In one without an end the stages of all days count, for the player and for his clan.</summary>
public sealed class EventCrusade : CrusadeBase
{
    public override HeroDeckType HeroDeckType => HeroDeckType.EventCrusade;
    public override RulesWindow.Mode RulesMode => RulesWindow.Mode.EventCrusade;
    public override int BansPerStage => 2;

    /// <summary>There must be others to draw.</summary>
    public override bool CanRepickShipsToBan =>
        EventData.BanRepickEnabled && ShipsToBan.Count > 0 && GetLivingShips() is { Count: > 0 } living
        && (living.Count != ShipsToBan.Count || !living.Exists(ShipsToBan.Contains));

    public override bool CanBanRandomShips => true;
    public override bool HasStreakRewards => true;
    public override bool HasLeaderboard => true;
    /// <summary>
    /// The total counts won stages, so the one being fought is one higher. After 12 wins this label
    /// and the title say 13, while the selection window below says 12.
    /// </summary>
    public override string LabelWave => TextStorage.GetText("AbilityPanel_WaveEventCrusade", EventData.StagesCompleted + 1);
    public override string TitleCrusadeBriefingWindow => TextStorage.GetText("CrusadeBriefingWindow_Title", EventData.StagesCompleted + 1);
    public override string LabelSelectCrusadeWindowWave => TextStorage.GetText("SelectCrusadeWindow_EventWave", EventData.StagesCompleted);
    public override string CrusadeSceneName => CrusadeSceneController.EventCrusadeSceneName;

    public override void ProcessRaid(int stage)
    {
        base.ProcessRaid(stage);
        // The same number that the base makes the current stage is added to the total: a raid to
        // stage 5 adds 5.
        UpdateCompletedStages(stage);
    }

    public override void ProcessVictoryResult(BattleResult result)
    {
        base.ProcessVictoryResult(result);
        UpdateCompletedStages(1);
    }

    public void UpdateClanStages(int stages)
    {
        // Without a clan nothing is noted. A clan's first stage starts from 0, and a sum too large
        // for an int stops at the limit instead of turning negative.
        if (ClanDescriptionObserverTask.Clan?.ClanId is { } clan)
            EventData.StagesCompletedPerClan[clan] = Saturating.Add(EventData.StagesCompletedPerClan.GetValueOrDefault(clan), stages);
    }

    /// <summary>Stages that are won on the day of joining don't count for the clan yet.</summary>
    public void PostLeaderboardScores()
    {
        if (PlayerSession.Leaderboards is not { } boards)
            return;

        boards.PostScore(LeaderboardType.EventCrusadeGlobal, useShortCheckCycle: true);
        if (ClanDescriptionObserverTask.Clan is not { } clan)
            return;

        boards.PostScore(LeaderboardType.EventCrusadeCurrentClans, useShortCheckCycle: true);
        // Only the post to the last board is held back. UpdateClanStages has already added today's
        // stages, so they are part of the number posted on a later day.
        if (HasJoinedClanToday(clan))
            return;

        // The identifier joins event and clan, which keeps the scores for different clans and
        // events apart.
        boards.PostScore(
            EventData.StagesCompletedPerClan.GetValueOrDefault(clan.ClanId), LeaderboardType.EventCrusadeClans,
            LeaderboardScore.IdentifierFromEventIdClanId(EventData.EventId, clan.ClanId), useShortCheckCycle: true);
    }

    private void UpdateCompletedStages(int stages)
    {
        if (!EventData.IsInfinite)
            return;

        // Both totals must be raised before the post, which reads the clan's from EventData.
        EventData.StagesCompleted = Saturating.Add(EventData.StagesCompleted, stages);
        UpdateClanStages(stages);
        PostLeaderboardScores();
    }
}
