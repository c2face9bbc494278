/*
 * Binds one challenge at one difficulty to the deck window. The challenge's filter, asked through
 * IsLeftOut, decides both which ships UpdateDecks drops from the deck and which ones LockOf locks,
 * while GetEnemy turns a single wave into something to show.
 */
namespace Game.UI;

/// <summary>A challenge has a deck of its own, and admits only some ships. Each of its waves can be looked at.</summary>
public sealed class ChallengeDeck(ChallengeData challenge, ChallengeDifficulty difficulty) : DeckRules(DeckWindow.Mode.Challenge)
{
    public override bool CanSort => true;
    public override bool IsOver => !Challenge.IsOpen(challenge);
    /// <summary>
    /// Counted on the base enemy, whereas GetEnemy reads the waves of the chosen difficulty, so an
    /// index without a wave must be bearable there.
    /// </summary>
    public override int EnemyCount => challenge.GetBaseEnemy().Count;
    public override string LockedShipKey => "ChallengeWindow_ShipNotAvailable";
    public override string FailureText => "Start challenge battle failed";

    public override LobbyBackgroundWindow.Mode Background =>
        IsWreck ? LobbyBackgroundWindow.Mode.Boss : LobbyBackgroundWindow.Mode.Normal;

    public override string? Place => IsWreck ? null : LobbyBackgroundWindow.OPEN_SPACE;

    private bool IsWreck => challenge.Mode == ChallengeData.EMode.ShipGraveyard;

    /// <summary>
    /// The index is ignored because all waves are met with the same deck, which is why UpdateDecks
    /// cleans only deck 0.
    /// </summary>
    public override HeroDeck GetDeck(int index) => Collection.GetChallengeDeck(challenge.Id);

    public override void UpdateDecks()
    {
        foreach (HeroInstance ship in Collection.GetHeroesForDeck(GetDeck(0)).Where(IsLeftOut))
            GetDeck(0).RemoveByHeroId(ship.Id, sort: false);
    }

    public override DeckShipWidget.LockType LockOf(HeroInstance ship) =>
        IsLeftOut(ship) ? DeckShipWidget.LockType.Default : base.LockOf(ship);

    /// <summary>
    /// One unit unknown to MobData is enough to show the wave as a boss, made from its first unit.
    /// An index past the last wave gives null, which ends as EnemySide.None.
    /// </summary>
    public override EnemySide GetEnemy(int index) => challenge.GetEnemy(difficulty).ElementAtOrDefault(index) switch
    {
        { } wave when wave.Units.Any(unit => !MobData.Exist(unit.Id)) =>
            EnemySide.OfBoss(UnitInstanceBase.Create(wave.Units[0]), EnemySide.POWER_100K),
        var wave => EnemySide.Of(wave),
    };

    public override bool Start() => Challenge.Instance.StartChallenge(challenge, difficulty);

    protected override bool IsLeftOut(HeroInstance ship) => !challenge.MatchFilter(ship.HeroData);

    protected override IEnumerable<HeroInstance> OrderLeftOut(IEnumerable<HeroInstance> ships) => FleetSorter.ByPower(ships);
}
