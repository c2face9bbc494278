/*
 * Looks for conflicts between a lesson and the main mission that follows the one unlocking it. Run
 * finds the lesson's packed script and that mission and passes both to Check. Check gathers the
 * ships that the script asks for and reports each one that would cost a star on Normal, through a
 * callback that Run ties to the mission.
 */
using System.Globalization;

namespace Builder;

/// <summary>A lesson that asks for a ship in the fleet comes before a mission whose stars allow that ship.</summary>
public sealed class LessonStarsCheck : IContentCheck
{
    private const string FOLDER = "prefabs/tutorial/", ASKS_FOR_SHIP = "IsInDeck";

    public void Run(ContentBuild build)
    {
        foreach (TutorialData lesson in Enum.GetValues<TutorialType>().Select(TutorialData.Get).OfType<TutorialData>())
        {
            PackedEntry? script = build.Entries.FirstOrDefault(entry =>
                entry.Kind == AssetKind.Template && entry.Path.Contains(FOLDER)
                    && Path.GetFileNameWithoutExtension(entry.Path) == lesson.ScriptName);
            // A lesson without a next main mission is skipped. Templates.Check gets a report of
            // its own, so what it adds there stays out of the build's report.
            if (script != null && MissionStorage.Instance.GetNextMain(MissionData.Get(lesson.UnlockMissionId)) is { } mission)
                Check(Templates.Check(script.Bytes, script.Path, new ContentReport()).tag, mission, fault => build.Error(mission, fault));
        }
    }

    public static void Check(Tag script, MissionData mission, Action<string> report)
    {
        // A heroId that is no number, or that names no ship, is passed over here.
        IEnumerable<HeroData> wanted = script.Walk().Where(tag => tag.name == ASKS_FOR_SHIP)
            .Select(tag => int.TryParse(tag["heroId"], CultureInfo.InvariantCulture, out int id) ? HeroData.Get(id) : null)
            .OfType<HeroData>();
        foreach (HeroData ship in wanted.Distinct())
        {
            if (mission.GetStarsConditionData(MissionDifficulty.Normal).Conditions.Any(star => Bars(star, ship)))
                report($"one of its stars is lost with a {ship.InternalName}, which the lesson before it orders into the fleet");
        }
    }

    /// <summary>
    /// A star against a role is lost with a ship of that role, a star for one role with a ship of
    /// any other; further kinds of conditions bar no ship.
    /// </summary>
    private static bool Bars(Condition star, HeroData ship) => star switch
    {
        DontUseShipTypeConditionState without => without.Role == ship.Role,
        UseShipTypeConditionState only => only.Role != ship.Role,
        _ => false,
    };
}
