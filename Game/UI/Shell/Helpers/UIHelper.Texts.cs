/*
 * Builds the texts that windows share. Names come from TextStorage under a key made of a fixed
 * prefix and an enum name, a role name or a rank, and TextKeys lists the keys that are put
 * together this way. The countdown setters turn their time into a string, or into null where there
 * is nothing to count, and ShowCountdown hides or fills the label accordingly.
 */
namespace Game.UI;

// Names by key, durations and countdowns.
public static partial class UIHelper
{
    private const int URGENT_SECONDS = 2 * 60 * 60;
    /// <summary>
    /// Bounds for TextKeys only; the rank getters don't check theirs, so a new rank needs a higher
    /// number here.
    /// </summary>
    private const int MODULE_RANKS = 15, ITEM_RANKS = 6;

    /// <summary>
    /// The member names are part of the text keys, so renaming Arena also changes
    /// GameModeUnlocked_Arena.
    /// </summary>
    public enum TGameMode
    {
        Arena = 0, Crusade = 1, Containers = 2, Challenge = 3, DailyQuests = 4, ShipGraveyard = 5, Flappy = 6, Titan = 7, GrandArena = 8,
        ShipsFactory = 9, Clans = 10, Crew = 11, Destroyer = 12,
    }

    /// <summary>
    /// Must follow the same patterns as the getters below, since these keys appear nowhere as whole
    /// strings. Roles without an icon are left out.
    /// </summary>
    [TextKeys]
    private static IEnumerable<string> TextKeys =>
    [
        .. Enum.GetNames<TGameMode>().Select(mode => $"GameModeUnlocked_{mode}"),
        .. HeroStorage.Const.Roles.Items.Where(role => role.Icon.Length > 0).Select(role => $"ShipRole_{role.Name}"),
        .. Enum.GetNames<UnitClass>().Select(unitClass => $"ShipClass_{unitClass}"),
        .. Enumerable.Range(1, MODULE_RANKS).Select(rank => $"ModuleRank_{rank}"),
        .. Enumerable.Range(1, ITEM_RANKS).Select(rank => $"ItemRank_{rank}"),
    ];

    /// <summary>The ready text where there is one, else that of the key.</summary>
    public static string TextOrKey(string? text, string? key, params object?[] args) =>
        string.IsNullOrEmpty(text) ? TextStorage.GetText(key, args) : text;

    public static string GetGameModeUnlockText(TGameMode gameMode) => TextStorage.GetText($"GameModeUnlocked_{gameMode}");

    public static string GetRoleName(HeroRole unitRole) => TextStorage.GetText($"ShipRole_{unitRole.Name}");

    public static string GetClassName(UnitClass unitClass) => TextStorage.GetText($"ShipClass_{unitClass}");

    public static string GetModuleRankName(int rank) => TextStorage.GetText($"ModuleRank_{rank}");

    public static string GetItemRankName(int rank) => TextStorage.GetText($"ItemRank_{rank}");

    public static string GetColoredText(string text, Color color) => $"[{PlexiText.EncodeColor(color)}]{text}[-]";

    public static string GetDoubleDigits(int value) => $"{value:00}";

    /// <summary>The first line, cut to a length; three dots say that there is more.</summary>
    public static string GetTextShortened(string value, int maxLength)
    {
        // With a limit of 10, "Hello\nWorld" gives "Hello..."; with a limit of 5, "abcdefgh" gives
        // "abcde...". The dots come on top of the limit.
        int lineEnd = value.AsSpan().IndexOfAny('\n', '\r');
        return lineEnd < 0 && value.Length <= maxLength ? value
            : value[..Math.Min(lineEnd < 0 ? value.Length : lineEnd, maxLength)] + "...";
    }

    /// <summary>01:02:03:04 with days, 26:03:04 without.</summary>
    public static string TimeSpanToString(TimeSpan span, bool withDays) => withDays
        ? $"{span.Days:00}:{span.Hours:00}:{span.Minutes:00}:{span.Seconds:00}"
        : $"{(int)span.TotalHours:00}:{span.Minutes:00}:{span.Seconds:00}";

    /// <summary>Hides the label when the player has no such timer.</summary>
    public static void SetOfferTimer(Label? label, string offerTimerId) => ShowCountdown(
        label, TimersInfo.TimerExists(offerTimerId) ? TimeFormatter.GetTimerString(TimersInfo.SecondsLeftOnTimer(offerTimerId) - 1) : null);

    /// <summary>Red in the last two hours; hidden without an end.</summary>
    public static void SetEventTimer(Label? label, int endTime)
    {
        // Both times are in seconds. 7200 left is still white, 7199 is red, and a passed end stays
        // visible in red.
        int left = endTime - TimeManager.CurrentTimeGMT0;
        ShowCountdown(label, endTime < 1 ? null : (left < URGENT_SECONDS ? "[ff0000]" : "[ffffff]") + TimeFormatter.GetTimerString(left));
    }

    /// <summary>
    /// Takes the seconds left, not an end time, and hides the label at zero.
    /// </summary>
    public static void SetContainerTimer(Label? label, int timeLeft) =>
        ShowCountdown(label, timeLeft < 1 ? null : TimeFormatter.GetTimerString(timeLeft));

    private static void ShowCountdown(Label? label, string? text)
    {
        SetActiveIfNotNull(label, text is not null);
        if (text is not null)
            SetTextIfNotNull(label, text);
    }
}
