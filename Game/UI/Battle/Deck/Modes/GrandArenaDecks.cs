namespace Game.UI;

/// <summary>
/// The grand arena gives one to three decks by rank. While a poll is under way there is no rank, and the last count holds.
/// </summary>
public abstract class GrandArenaDeck(DeckWindow.Mode mode, HeroDeckType firstDeck) : DeckRules(mode, firstDeck)
{
    private int m_lastCount = 1;

    public override int DeckCount => m_lastCount = Rank is { } rank ? GrandArenaState.GetNumberOfDecksByRank(rank) : m_lastCount;

    protected abstract int? Rank { get; }

    public override void UpdateDecks()
    {
        if (Rank is not null)
            ClearDecksFrom(DeckCount, HeroCollection.GRAND_ARENA_DECK_COUNT);
    }
}

/// <summary>A series against the chosen opponent, deck against deck.</summary>
public sealed class GrandArenaAttackDeck() : GrandArenaDeck(DeckWindow.Mode.GrandArena_Attack, HeroDeckType.GrandArena_Attack1)
{
    public static PlayerLeaderboardInfo? Opponent => GrandArenaState.Instance?.SelectedPlayer;
    public override int EnemyCount => DeckCount;
    public override string EmptyDeckKey => "DeckWindow_grandArenaAttackEmptyDeck";
    public override IEnumerable<EventActivity> Changes => [EventActivity.GrandArenaShuffleChampions];

    public override bool IsOver => !GrandArenaStateObserverTask.IsRequestActive
        && (GrandArenaStateObserverTask.ArenaInfo is not { State: not ServiceState.Inactive } || Opponent is null);

    protected override int? Rank => Opponent?.Rank;

    public override EnemySide GetEnemy(int index) => EnemySide.Of(Opponent?.Decks?.ElementAtOrDefault(index));

    public override bool Start() => GrandArenaState.Instance?.Start() == true;
}

/// <summary>The decks that others meet.</summary>
public sealed class GrandArenaDefenseDeck() : GrandArenaDeck(DeckWindow.Mode.GrandArena_Defense, HeroDeckType.GrandArena_Defense1)
{
    public override bool IsDefense => true;
    public override bool MayBeEmpty => true;
    public override string EmptyDeckKey => "DeckWindow_grandArenaDefenseEmptyDeck";

    protected override int? Rank => GrandArenaStateObserverTask.ArenaInfo?.Rank;
}
