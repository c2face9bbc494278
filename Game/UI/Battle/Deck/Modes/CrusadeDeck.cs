namespace Game.UI;

/// <summary>In a crusade ships keep their damage from battle to battle, and a lost one is out until the next day.</summary>
public sealed class CrusadeDeck(CrusadeBase crusade) : DeckRules(DeckWindow.Mode.Crusade, crusade.HeroDeckType)
{
    public CrusadeBase Crusade => crusade;
    public override bool ShowsStats => true;
    public override string FailureText => "Start crusade battle failed";
    public override string LockedShipKey => "CrusadeWindow_ShipNotAvailable";
    public override object[] LockedShipValues => [CrusadeWindow.TimeLeft];
    public override string? Place => CrusadeBriefingWindow.PlaceOf(crusade);

    public override void UpdateDecks() => crusade.UpdateDeck();

    public override ShipState StateOf(HeroInstance ship) => ShipState.Of(crusade.GetPlayerUnit(ship.Id));

    public override DeckShipWidget.LockType LockOf(HeroInstance ship) =>
        StateOf(ship).Health01 <= 0 ? DeckShipWidget.LockType.Dead : base.LockOf(ship);

    public override EnemySide GetEnemy(int index) => EnemySide.Of(crusade.Enemy?.Deck);

    public override bool Start() => crusade.Start();
}
