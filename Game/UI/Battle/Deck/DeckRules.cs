namespace Game.UI;

/// <summary>What a ship has left from the battles before, each from 0 to 1.</summary>
public readonly record struct ShipState(float Health01, float Shield01, float Charge01)
{
    public static readonly ShipState Fresh = new(1, 1, 0);

    public static ShipState Of(UnitInfo? saved) => saved is null ? Fresh : new(saved.Health01, saved.Shield01, saved.Charge);
}

/// <summary>
/// What a game mode tells the <see cref="DeckWindow"/>: its decks, which ships may join them, the enemy, and how the battle starts.
/// Needs no window. What is not overridden is as in the campaign.
/// </summary>
public abstract class DeckRules(DeckWindow.Mode mode, HeroDeckType deckType = HeroDeckType.Campaign)
{
    public DeckWindow.Mode Mode => mode;
    public virtual int DeckCount => 1;

    /// <summary>How many deck tabs stand there; those beyond <see cref="DeckCount"/> are grey.</summary>
    public virtual int DeckTabCount => DeckCount > 1 ? DeckCount : 0;

    /// <summary>The waves or decks of the enemy that can be looked at.</summary>
    public virtual int EnemyCount => 1;

    public virtual bool ChangeDeckAllowed => true;
    public virtual bool ShowsStats => false;
    public virtual bool IsDefense => false;
    public virtual bool MayBeEmpty => false;
    public virtual bool CanStart => true;

    /// <summary>Whether the battle has ceased to exist while the player was choosing.</summary>
    public virtual bool IsOver => false;

    /// <summary>What the server or a new day may change meanwhile. The page is then filled anew.</summary>
    public virtual object? News => null;

    /// <summary>Whether a fleet with room in it is refused rather than asked about.</summary>
    public virtual bool MustBeFull => false;

    /// <summary>Whether the player chooses the strip's order; elsewhere the strongest ships come first.</summary>
    public virtual bool CanSort => false;

    public virtual string LastButtonKey => IsDefense ? "Button_Ok" : "DeckWindow_battle";
    public virtual LobbyBackgroundWindow.Mode Background => LobbyBackgroundWindow.Mode.Normal;

    /// <summary>The picture that the briefing stood before, if it had one of its own.</summary>
    public virtual string? Place => null;

    /// <summary>What a tap on a locked ship is told, if anything.</summary>
    public virtual string? LockedShipKey => null;

    /// <summary>What that text names.</summary>
    public virtual object[] LockedShipValues => [];

    /// <summary>The question about an empty deck among several.</summary>
    public virtual string? EmptyDeckKey => null;

    /// <summary>What a live event may do to the battle. The page then tells the event's description.</summary>
    public virtual IEnumerable<EventActivity> Changes => [];

    /// <summary>Logged as an error when <see cref="Start"/> fails.</summary>
    public virtual string? FailureText => null;

    public IEnumerable<HeroDeck> Decks => Enumerable.Range(0, DeckCount).Select(GetDeck);
    protected static HeroCollection Collection => PlayerData.Current.HeroCollection;

    /// <summary>Lets two decks trade their ships place by place.</summary>
    public static void Trade(HeroDeck one, HeroDeck other)
    {
        // A deck refuses a ship that it holds, and an empty place counts as one, so both are emptied first.
        HeroDeck oneBefore = one.Clone();
        HeroDeck otherBefore = other.Clone();
        one.RemoveAll();
        other.RemoveAll();
        for (int place = 0; place < HeroDeckBase.DeckSize; place++)
        {
            if (!otherBefore.IsEmpty(place))
                one.SetAtSlot(otherBefore[place], place);
            if (!oneBefore.IsEmpty(place))
                other.SetAtSlot(oneBefore[place], place);
        }
    }

    public virtual HeroDeck GetDeck(int index) => Collection.GetDeck(deckType + index)!;

    /// <summary>Takes out of the decks what may not stay in them.</summary>
    public virtual void UpdateDecks()
    {
    }

    public virtual ShipState StateOf(HeroInstance ship) => ShipState.Fresh;

    public virtual DeckShipWidget.LockType LockOf(HeroInstance ship) => DeckShipWidget.LockType.NotLocked;

    /// <summary>The mode's own lock, or else the number of another deck that has the ship.</summary>
    public (DeckShipWidget.LockType Type, int Param) LockOf(HeroInstance ship, int selectedDeck) =>
        IsInOtherDecks(ship.Id, selectedDeck, out int deckIndex)
            ? (DeckShipWidget.LockType.OtherDeck, deckIndex + 1)
            : (LockOf(ship), 0);

    /// <param name="shipId">The ship.</param>
    /// <param name="selectedDeck">The deck that doesn't count.</param>
    /// <param name="deckIndex">The first other deck that has the ship; -1 without one.</param>
    public bool IsInOtherDecks(int shipId, int selectedDeck, out int deckIndex)
    {
        deckIndex = Enumerable.Range(0, DeckCount).FirstOrDefault(i => i != selectedDeck && GetDeck(i).Contains(shipId), -1);
        return deckIndex >= 0;
    }

    /// <summary>The strip: favourites by power, then the ships that may fight, then those left out.</summary>
    public List<HeroInstance> Order(SortMode sortMode)
    {
        List<HeroInstance> favourites = [.. PlayerData.Current.FavouriteShips.Distinct().Select(Collection.TryGet).OfType<HeroInstance>()];
        ILookup<bool, HeroInstance> leftOut = Collection.Heroes.Except(favourites).ToLookup(IsLeftOut);
        Func<IEnumerable<HeroInstance>, IEnumerable<HeroInstance>> sort =
            FleetSorter.ShipsComparerBySortMode[CanSort ? sortMode : FleetFilter.DefaultSortMode];
        return [.. FleetSorter.ByPower(favourites), .. sort(leftOut[false]), .. OrderLeftOut(leftOut[true])];
    }

    public virtual EnemySide GetEnemy(int index) => EnemySide.None;

    /// <summary>Enters the battle. A defence has none: its decks are saved as they are edited.</summary>
    public virtual bool Start() => false;

    protected virtual bool IsLeftOut(HeroInstance ship) => false;

    protected virtual IEnumerable<HeroInstance> OrderLeftOut(IEnumerable<HeroInstance> ships) => ships;

    /// <summary>Empties the decks that the player no longer has, so that their ships are free again.</summary>
    protected void ClearDecksFrom(int first, int end)
    {
        for (int i = first; i < end; i++)
            GetDeck(i).RemoveAll();
    }
}
