/*
 * Turns moments in battles and tutorials into short codes and hands them to SendEvent, which posts
 * them to the channel. Battle entry and completion ask FindLesson for a tutorial lesson and
 * TryGetMissionIdentifier for a campaign mission, so one battle can send several codes. Both
 * helpers read Campaign.ActiveMission, so the battle methods must be called while it still holds
 * the mission fought.
 */
using System.Diagnostics.CodeAnalysis;

namespace Game.Services;

// The codes of battles and tutorials.
public static partial class GatelineReportingAnalyticsController
{
    /// <summary>
    /// Ends in the middle of a number that the lesson's digit completes: lesson 3 gives
    /// Tutorial_0103.
    /// </summary>
    private const string FIRST_MISSIONS = "Tutorial_010";

    /// <summary>The lessons of the first missions, in their order.</summary>
    private static readonly TutorialType[] s_lessons =
    [
        TutorialType.FirstMission, TutorialType.SecondMission, TutorialType.ThirdMission, TutorialType.DragAbility,
        TutorialType.DragAbility2,
    ];

    /// <summary>
    /// In the switch the guarded Challenge arm must stay above the plain one, which would otherwise
    /// take ShipGraveyard battles too.
    /// </summary>
    public static void ProcessBattleEntry(BattleType battleType)
    {
        if (FindLesson(battleType) is { } lesson)
            SendEvent($"{FIRST_MISSIONS}{lesson}_flag_1");
        if (TryGetMissionIdentifier(battleType, out string? mission))
            SendEvent($"start_level_{mission}");

        (string? code, GatelineReportingDailyEventTypes daily) = battleType switch
        {
            BattleType.Crusade => ("page_crusade_flag_2", GatelineReportingDailyEventTypes.None),
            BattleType.Challenge when Challenge.CurrentMode == Challenge.Mode.ShipGraveyard =>
                ("page_trial_flag_3", GatelineReportingDailyEventTypes.TrialsHeadhuntBattle),
            BattleType.Challenge => ("page_trial_flag_2", GatelineReportingDailyEventTypes.TrialsPirateBattle),
            BattleType.Arena => ("page_arena_flag_2", GatelineReportingDailyEventTypes.ArenaBattle),
            BattleType.Titan => ("page_boss_flag_2", GatelineReportingDailyEventTypes.None),
            BattleType.GrandArena => ("page_grand_flag_2", GatelineReportingDailyEventTypes.GrandArenaBattle),
            BattleType.Destroyer => ("page_destroyer_flag_2", GatelineReportingDailyEventTypes.None),
            _ => (null, GatelineReportingDailyEventTypes.None),
        };
        if (code != null)
            SendEvent(code);
        // An arena battle sends page_arena_flag_2 each time, but page_arena_flag_2_player once a
        // day. An arm with a daily type needs a code as well, or only "_player" would be sent.
        if (daily != GatelineReportingDailyEventTypes.None)
            SendEvent($"{code}_player", daily);

        foreach (Unit ship in BattleCore.Aggressors.FirstOrDefault()?.Units ?? [])
            SendEvent($"ship_{ship.Instance.Id}_battle");
    }

    public static void ProcessBattleCompletion(BattleType battleType, RoundEndType battleEndType)
    {
        // A won lesson is not reported here; its flag_2 comes from ProcessTutorialCompletion.
        if (battleEndType == RoundEndType.Defeat && FindLesson(battleType) is { } lesson)
            SendEvent($"{FIRST_MISSIONS}{lesson}_flag_3");
        // Quitting sends nothing, and any other end but a victory counts as a failure.
        if (battleEndType != RoundEndType.Quit && TryGetMissionIdentifier(battleType, out string? mission))
            SendEvent($"{(battleEndType == RoundEndType.Victory ? "finish" : "fail")}_level_{mission}");
    }

    /// <summary>
    /// Names the main mission that is being fought: "0103_N" is the third of the first episode, on the lowest difficulty.
    /// </summary>
    public static bool TryGetMissionIdentifier(BattleType battleType, [NotNullWhen(true)] out string? missionIdentifier)
    {
        missionIdentifier = null;
        if (battleType != BattleType.Campaign_Mission || Campaign.ActiveMission is not { IsMain: true, Episode: { } episode } mission)
            return false;

        // The letters are not the initials of the enum names: Hard gives E, and H stands for
        // Veteran.
        string difficulty = Campaign.ActiveDifficulty switch
        {
            MissionDifficulty.Normal => "N",
            MissionDifficulty.Hard => "E",
            MissionDifficulty.Veteran => "H",
            _ => "",
        };
        // The leading zero is fixed text, not padding, so an episode number of two digits makes
        // the code longer.
        missionIdentifier = $"0{episode.GetNumber() * EventBuilder.MISSIONS_PER_EPISODE + mission.GetMainNumber()}_{difficulty}";
        return true;
    }

    public static void ProcessTutorialCompletion(TutorialType type)
    {
        // FirstChest is not in s_lessons, so its number is written out.
        if (type == TutorialType.FirstChest)
            SendEvent(FIRST_MISSIONS + "4_flag_box");
        else if (Array.IndexOf(s_lessons, type) is >= 0 and var index)
            SendEvent($"{FIRST_MISSIONS}{index + 1}_flag_2");
    }

    public static void ProcessTutorialStageCompletion(TutorialType type)
    {
        // Reported under 3, although the completed DragAbility, fourth in s_lessons, goes out as
        // Tutorial_0104_flag_2.
        if (type == TutorialType.DragAbility)
            SendEvent(FIRST_MISSIONS + "3_flag_uc");
    }

    /// <summary>The player has closed the window of the ship that the second lesson gives him.</summary>
    public static void SendFirstTutorialObtainedShipRewardEvent() => SendEvent(FIRST_MISSIONS + "1_flag_rw");

    /// <summary>
    /// None skips the once-a-day check, so these codes go out at each call.
    /// </summary>
    private static void SendEvent(string eventID) => SendEvent(eventID, GatelineReportingDailyEventTypes.None);

    /// <summary>The number of the lesson that the active mission gives to this player; null for none.</summary>
    private static int? FindLesson(BattleType battleType)
    {
        if (battleType != BattleType.Campaign_Mission || PlayerData.WorkingCopy == null ||
            Campaign.ActiveMission is not { IsMain: true } mission || mission.Episode?.GetNumber() != 1)
            return null;

        int number = mission.GetMainNumber();
        // Main numbers count from 1 and the array from 0: mission 5 reads index 4, and mission 6
        // has no lesson. The length is tested first to keep the index within the array.
        return number <= s_lessons.Length && TutorialLogic.Current.IsActivated(s_lessons[number - 1]) ? number : null;
    }
}
