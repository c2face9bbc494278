namespace Game.UI;

/// <summary>One entry of a page of rules.</summary>
public abstract record RulesEntry;

public sealed record RulesText(string Text) : RulesEntry;

/// <summary>Up to two example fleets.</summary>
public sealed record RulesDecks(HintDeck First, HintDeck Second) : RulesEntry;

/// <summary>What a number of places are paid, from the first of them.</summary>
/// <param name="MinRank">Counts from 0; below that, the reward is for everybody.</param>
public sealed record RulesReward(List<SecureItemPack> Items, int MinRank, int RankCount) : RulesEntry;

/// <summary>What the rules window shows for each mode. Needs no window.</summary>
public sealed record RulesPage(string Title, List<RulesEntry> Entries)
{
    private const string EVENT_START = "{event_start_date}", EVENT_END = "{event_end_date}";

    /// <summary>
    /// The crusades name their hint themselves. Events and the chat have none, also where the window still knows that of its last opener.
    /// </summary>
    public static int GetHintId(RulesWindow.Mode mode, int hintId) => mode switch
    {
        RulesWindow.Mode.Crusade => HintStorage.Const.CrusadeRules?.Id ?? -1,
        RulesWindow.Mode.EventCrusade => HintStorage.Const.EventCrusadeRules?.Id ?? -1,
        RulesWindow.Mode.GameplayEvent or RulesWindow.Mode.GameplayEventSecondDescription or RulesWindow.Mode.ChatRules => -1,
        _ => hintId,
    };

    public static RulesPage Of(RulesWindow.Mode mode, int hintId, GameplayEvent? gameplayEvent)
    {
        if (mode == RulesWindow.Mode.ChatRules)
            return new(TextStorage.GetText("ChatRulesWindow_Title"), [new RulesText(Localized(PlayerSession.Config.ChatRulesText))]);
        if (mode is RulesWindow.Mode.GameplayEvent or RulesWindow.Mode.GameplayEventSecondDescription)
            return OfEvent(gameplayEvent, mode == RulesWindow.Mode.GameplayEvent ? gameplayEvent?.Rules : gameplayEvent?.Description2);

        var hint = HintData.Get(hintId);
        List<RulesEntry> entries = [.. (hint?.Entries ?? []).Select(OfHint)];
        switch (mode)
        {
            case RulesWindow.Mode.Arena_Rules:
                AddRewards(entries, ArenaStateObserverTask.LeagueConfig?.LeagueRewards);
                break;
            case RulesWindow.Mode.Titan_Rules:
                AddRewards(entries, TitanStateObserverTask.LeagueConfig?.rewards);
                break;
            case RulesWindow.Mode.GrandArena_Rules:
                AddRewards(entries, GrandArenaState.ArenaConfig.rewards);
                break;
            case RulesWindow.Mode.Crusade:
                entries.Add(new RulesText(Localized(GeneralData.Current.Crusade.LocRules)));
                break;
            case RulesWindow.Mode.EventCrusade:
                GameplayEvent? running = GameplayEvents.GetActiveEvents(EventType.Crusade, EventActivity.Crusade).FirstOrDefault();
                entries.Add(new RulesText(WithDates(Localized(GeneralData.Current.Crusade.LocEventRules), running)));
                break;
            default:
                break;
        }

        return new(hint?.Name ?? "", entries);
    }

    /// <summary>Each bracket begins where the one before it ends. A mode without a league has no heading either.</summary>
    public static void AddRewards(List<RulesEntry> entries, List<ArenaLeagueReward>? brackets)
    {
        if (brackets is null)
            return;

        entries.Add(new RulesText(TextStorage.GetText("RulesWindow_ArenaRewards")));
        int rank = 0;
        foreach (ArenaLeagueReward bracket in brackets)
        {
            entries.Add(new RulesReward(bracket.items, rank, bracket.count));
            rank += bracket.count;
        }
    }

    /// <summary>"Place 1", or "Places 2 to 3".</summary>
    public static string GetRankText(int minRank, int rankCount) => rankCount == 1
        ? TextStorage.GetText("RulesWindow_RewardSingle", minRank + 1)
        : TextStorage.GetText("RulesWindow_RewardBracket", minRank + 1, minRank + rankCount);

    private static RulesPage OfEvent(GameplayEvent? e, LocalizedString? text) => new(
        TextStorage.GetText("GameplayEventsWindow_Rules_Title", Localized(e?.Name)), [new RulesText(WithDates(Localized(text), e))]);

    private static RulesEntry OfHint(HintEntry entry) =>
        entry.Type == HintEntryType.Decks ? new RulesDecks(entry.GetDeck(0), entry.GetDeck(1)) : new RulesText(entry.Text);

    private static string Localized(LocalizedString? text) => text?.GetStringForCurrentLanguage() ?? "";

    private static string WithDates(string text, GameplayEvent? e) => e is null ? text : text
        .Replace(EVENT_START, TimeFormatter.GetDateString(e.StartDay), StringComparison.Ordinal)
        .Replace(EVENT_END, TimeFormatter.GetDateString(e.EndDay), StringComparison.Ordinal);
}
