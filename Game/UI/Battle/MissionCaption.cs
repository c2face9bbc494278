/*
 * Lists the possible parts of the caption in a fixed order, with null for each one that doesn't
 * apply, and joins the rest.
 */
namespace Game.UI;

/// <summary>A mission in one line: "Episode 6 · Thin Harbour · Hard · 00:52".</summary>
public static class MissionCaption
{
    public static string Of(MissionData? mission, MissionDifficulty difficulty, BattleResult? result = null)
    {
        string?[] parts =
        [
            mission?.Episode is { } episode ? TextStorage.GetText("MissionCaption_Episode", episode.GetNumber()) : null,
            mission?.Name,
            difficulty == MissionDifficulty.Hard ? TextStorage.GetText("MissionCaption_Hard") : null,
            difficulty == MissionDifficulty.Veteran ? TextStorage.GetText("MissionCaption_Veteran") : null,
            result is { TotalDuration: > 0 } ? TimeFormatter.GetShortTimerString((int)result.TotalDuration) : null,
        ];
        // OfType skips the nulls, so a missing part leaves no doubled separator, and without parts
        // the result is empty.
        return string.Join(" · ", parts.OfType<string>());
    }
}
