/*
 * Checks each new line of the story window against the state of the game at that moment. Read
 * remembers the line it saw last, so a line is judged once, when it appears, and what the player
 * changes afterwards doesn't count against it. A line whose id is in s_claims must meet its
 * condition there. Another line is a fault only if it speaks of ships, by one of the regex's words
 * or by a ship's name.
 */
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// What is said to a newcomer of ships and places, and when it is so. A line that speaks of them and isn't listed here is a fault too:
/// whoever writes one says what has to hold while it is read.
/// </summary>
internal sealed partial class StoryClaims
{
    private const int WINDLASS = 15658, SLEETFOX = 19565, DESCANT = 11003, NEEDLE = 1004;

    /// <summary>
    /// The conditions are functions because they must read the player and the battle at the time of
    /// the line. Those that use Enemies need a running battle.
    /// </summary>
    private static readonly Dictionary<int, Func<bool>> s_claims = new()
    {
        [1003] = static () => HeroDeckBase.DeckSize == 4 && Ships.Count >= 3,
        [9901] = static () => HasRoomFor(WINDLASS),
        [9902] = static () => IsThere(BattlePos.Front),
        [9903] = static () => IsNext(1002) && Me.Tutorial.IsStarted(TutorialType.SecondMission),
        [9905] = static () => IsThere(BattlePos.Front),
        [9906] = static () => !Me.Tutorial.IsStarted(TutorialType.FirstMission) && !Me.Tutorial.IsStarted(TutorialType.SecondMission),
        [9907] = static () => HasRoomFor(SLEETFOX),
        [9908] = static () => HasFreeSlot(WINDLASS),
        [9909] = static () => HasFreeSlot(WINDLASS),
        [9912] = static () => IsThere(BattlePos.Front),
        [9913] = static () => IsThere(BattlePos.Back) && Enemies.GetUnit(BattlePos.Back)!.Instance.Id == NEEDLE,
        [9918] = static () => HeroPreview.Create(HeroData.Get(DESCANT), Me.Inventory) is { } ship
            && ship.CurrentBlueprints >= ship.RequiredBlueprints,
        [9919] = static () => HasRoomFor(DESCANT),
        [9937] = static () => Fleet.IsFull && Ships.Contains(DESCANT) && !Fleet.Contains(DESCANT),
        [9938] = static () => IsNext(1001) && Me.Tutorial.IsStarted(TutorialType.FirstMission),
    };

    private DialogDataEntry? m_read;

    private static PlayerData Me => PlayerData.Current;
    private static HeroCollection Ships => Me.HeroCollection;
    private static HeroDeck Fleet => Ships.CampaignDeck;
    private static Player Enemies => BattleCore.BattleInstance!.GetPlayer(BattleSide.Defender);

    /// <returns>What has just been said and isn't so.</returns>
    public string? Read()
    {
        DialogDataEntry? line = UICore.Instance.GetWindow<StoryWindow>() is { live: true } story ? story.Line : null;
        if (line == m_read)
            return null;

        // Set before the line is judged, so a fault is returned once. A closed window sets it to
        // null, and the same line is judged anew when it is shown again.
        m_read = line;
        if (line is null)
            return null;
        if (s_claims.TryGetValue(line.DialogId, out Func<bool>? isSo))
            return isSo() ? null : $"This isn't so: {line.Text}";
        return SpeaksOfShips().IsMatch(line.Text)
            || HeroStorage.Instance.Items.Any(ship => line.Text.Contains(ship!.Name, StringComparison.Ordinal))
            ? $"{nameof(StoryClaims)} doesn't know when this is so: {line.Text}"
            : null;
    }

    private static bool HasRoomFor(int ship) =>
        Ships.Contains(ship) && !Fleet.Contains(ship) && !Fleet.IsFull && UICore.Instance.GetWindow<DeckWindow>().live;

    /// <summary>
    /// False without an active module; otherwise one free slot is enough.
    /// </summary>
    private static bool HasFreeSlot(int ship) => Ships.TryGet(ship)!.GetModule(ModuleType.Active) is { } module
        && Enumerable.Range(0, ModuleBase.SLOT_COUNT).Any(slot => !module.IsItemEquiped(slot));

    private static bool IsThere(BattlePos place) => Enemies.GetUnit(place) is { IsDead: false };

    /// <summary>
    /// True of a mission not yet won on Normal, even if earlier ones are open too.
    /// </summary>
    private static bool IsNext(int mission) => !Me.IsMissionComplete(MissionData.Get(mission), MissionDifficulty.Normal);

    /// <summary>
    /// Case and whole words count: "slot" and "slots" match, "Fleet" and "fleets" don't.
    /// </summary>
    [GeneratedRegex(@"\b(fleet|room for|reserve|slots?|pirate in|the one with)\b")]
    private static partial Regex SpeaksOfShips();
}
