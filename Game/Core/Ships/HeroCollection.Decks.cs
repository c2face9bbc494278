namespace Game.Core;

public sealed partial class HeroCollection
{
    public const int CLAN_BOSS_DECK_LENGTH = 4;
    public const int GRAND_ARENA_DECK_COUNT = 3;

    [Member(4), Key("deck_campaign")] public HeroDeck CampaignDeck { get; set; } = new();
    [Member(5), Key("deck_arena")] public HeroDeck ArenaDeck { get; set; } = new();
    [Member(6), Key("deck_crusade")] public HeroDeck CrusadeDeck { get; set; } = new();
    [Member(7), Key("deck_event_crusade")] public HeroDeck EventCrusadeDeck { get; set; } = new();
    [Member(11), Key("deck_titan_battle")] public HeroDeck TitanBattle { get; set; } = new();
    [Member(12), Key("deck_immortal_event_boss_battle")] public HeroDeck ImmortalEventBossBattle { get; set; } = new();
    [Member(13), Key("deck_player_profile_deck")] public HeroDeck PlayerProfileDefenseDeck { get; set; } = new();
    [Member(14), Key("deck_player_profile_defense_battle")] public HeroDeck PlayerProfileDefenseDeckBattle { get; set; } = new();
    [Member(19), Key("deck_challenges")] public Dictionary<int, HeroDeck> ChallengeDecks { get; set; } = [];
    [Member(20), Key("deck_garena_attack")] public HeroDeck[] GrandArenaAttackDecks { get; set; } = NewDecks(GRAND_ARENA_DECK_COUNT);
    [Member(21), Key("deck_garena_defense")] public HeroDeck[] GrandArenaDefenseDecks { get; set; } = NewDecks(GRAND_ARENA_DECK_COUNT);

    /// <summary>By boss id; <see cref="INVALID_ID"/> holds the fleets that the clan-boss deck types name.</summary>
    [Member(25), Key("deck_clan_boss")] public Dictionary<int, HeroDeck[]> ClanBossDecks { get; set; } = [];

    [Member(26), Key("clan_war_deck")] public HeroDeck ClanWarDeck { get; set; } = new();
    [Member(27), Key("clan_war_def_deck")] public HeroDeck ClanWarDefDeck { get; set; } = new();

    private IEnumerable<HeroDeck> ModeDecks => HeroDeckBase.Types.Select(GetDeck).OfType<HeroDeck>();

    // Ordering asks each ship for its power once, however often it compares them.
    private IEnumerable<HeroInstance> StrongestFirst => Heroes.OrderByDescending(hero => hero.Power);

    /// <summary>Null only for <see cref="HeroDeckType.Invalid"/>.</summary>
    public HeroDeck? GetDeck(HeroDeckType type) => type switch
    {
        HeroDeckType.Campaign => CampaignDeck,
        HeroDeckType.Crusade => CrusadeDeck,
        HeroDeckType.Arena => ArenaDeck,
        HeroDeckType.Titan => TitanBattle,
        HeroDeckType.ImmortalEventBoss => ImmortalEventBossBattle,
        HeroDeckType.PlayerProfileDefense => PlayerProfileDefenseDeck,
        HeroDeckType.PlayerProfileDefenseBattle => PlayerProfileDefenseDeckBattle,
        HeroDeckType.ClanWar => ClanWarDeck,
        HeroDeckType.ClanWar_Def => ClanWarDefDeck,
        HeroDeckType.EventCrusade => EventCrusadeDeck,
        >= HeroDeckType.GrandArena_Attack1 and <= HeroDeckType.GrandArena_Attack3 =>
            GrandArenaAttackDecks[type - HeroDeckType.GrandArena_Attack1],
        >= HeroDeckType.GrandArena_Defense1 and <= HeroDeckType.GrandArena_Defense3 =>
            GrandArenaDefenseDecks[type - HeroDeckType.GrandArena_Defense1],
        >= HeroDeckType.ClanBoss_1 and <= HeroDeckType.ClanBoss_4 => GetClanBossDeck(INVALID_ID, type - HeroDeckType.ClanBoss_1),
        HeroDeckType.Invalid => null,
        _ => throw new ArgumentException($"Case for {type} not implemented"),
    };

    /// <summary>Creates the boss's fleets when they are first asked for.</summary>
    public HeroDeck GetClanBossDeck(int bossId, int deckIndex)
    {
        if (ClanBossDecks.GetValueOrDefault(bossId) is not { Length: > 0 } decks)
            ClanBossDecks[bossId] = decks = NewDecks(CLAN_BOSS_DECK_LENGTH);
        return decks[Math.Clamp(deckIndex, 0, decks.Length - 1)];
    }

    /// <summary>Creates the challenge's fleet when it is first asked for.</summary>
    public HeroDeck GetChallengeDeck(int challengeId) =>
        ChallengeDecks.GetValueOrDefault(challengeId) ?? (ChallengeDecks[challengeId] = new HeroDeck());

    public HeroInstanceDeck? GetInstanceDeck(HeroDeckType type) => GetDeck(type) is { } deck ? GetInstanceDeck(deck) : null;

    /// <summary>The owned ships, each in the place that the deck gives it.</summary>
    public HeroInstanceDeck GetInstanceDeck(HeroDeck deck)
    {
        var ships = new HeroInstanceDeck();
        for (int place = 0; place < ships.Size; place++)
            ships[place] = TryGet(deck[place]);
        return ships;
    }

    public List<HeroInstance> GetHeroesForDeck(HeroDeckType type) => GetDeck(type) is { } deck ? GetHeroesForDeck(deck) : [];

    /// <summary>The deck's ships without the gaps. Places that name a ship which is not owned are cleared on the way.</summary>
    public List<HeroInstance> GetHeroesForDeck(HeroDeck deck)
    {
        ClearUnownedPlaces(deck);
        return GetInstanceDeck(deck).HeroesAsList;
    }

    public List<HeroInstance> GetHeroesForChallengeDeck(int challengeId) => GetHeroesForDeck(GetChallengeDeck(challengeId));

    public List<IUnitInstance> GetHeroesForDeckAsInterface(HeroDeckType type) => [.. GetHeroesForDeck(type)];

    /// <summary>The four strongest ships.</summary>
    public List<HeroInstance> GetHeroesForDefaultDeck() => [.. StrongestFirst.Take(HeroDeckBase.DeckSize)];

    public List<int> GetDefaultDeckIds() => GetHeroesForDefaultDeck().ConvertAll(hero => hero.Id);

    public float GetDefaultPower() => HeroPower.GetPower(GetHeroesForDefaultDeck());

    /// <summary>Fleets filled one after the other with the strongest ships; the last ones may be short or empty.</summary>
    public List<HeroInstanceDeck> GetDefaultDecks(int count)
    {
        List<HeroInstanceDeck> decks = [.. Enumerable.Range(0, count).Select(_ => new HeroInstanceDeck())];
        foreach ((int index, HeroInstance hero) in StrongestFirst.Take(count * HeroDeckBase.DeckSize).Index())
            decks[index / HeroDeckBase.DeckSize].Add(hero);
        return decks;
    }

    /// <summary>The saved defence fleets, or the default ones while all of those are empty.</summary>
    public List<HeroInstanceDeck> GetGrandArenaDefenseDecks()
    {
        List<HeroInstanceDeck> saved = [.. GrandArenaDefenseDecks.Select(GetInstanceDeck)];
        return saved.TrueForAll(deck => deck.IsEmpty()) ? GetDefaultDecks(GRAND_ARENA_DECK_COUNT) : saved;
    }

    private static HeroDeck[] NewDecks(int count) => [.. Enumerable.Range(0, count).Select(_ => new HeroDeck())];

    private void ClearUnownedPlaces(HeroDeck deck)
    {
        foreach (int place in deck.FilledPlaces.Where(place => !Contains(deck[place])))
            deck.RemoveByIndex(place);
    }
}
