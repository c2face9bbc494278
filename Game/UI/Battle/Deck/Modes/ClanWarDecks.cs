namespace Game.UI;

/// <summary>An attack in a clan war. Ships keep their damage, and a lost one can be repaired.</summary>
public sealed class ClanWarDeck(ClanWarState war) : DeckRules(DeckWindow.Mode.ClanWar, HeroDeckType.ClanWar)
{
    public ClanWarState War => war;
    public override bool ShowsStats => true;
    public override bool IsOver => war.Current is not (ClanWarState.Type.Invalid or ClanWarState.Type.Phase2);
    public override LobbyBackgroundWindow.Mode Background => LobbyBackgroundWindow.Mode.ClanWar;

    public override void UpdateDecks() => war.UpdateDeck();

    public override ShipState StateOf(HeroInstance ship) => ShipState.Of(war.GetSavedPlayerUnit(ship.Id)) with { Charge01 = 0 };

    public override DeckShipWidget.LockType LockOf(HeroInstance ship) =>
        StateOf(ship).Health01 <= 0 ? DeckShipWidget.LockType.CanRepair : base.LockOf(ship);

    public override EnemySide GetEnemy(int index) => EnemySide.Of(war.GetEnemy(war.EnemyIndex)?.Deck);

    public override bool Start() => war.StartBattle();
}

/// <summary>The player's defence in a clan war, which can be changed only while the war is being prepared.</summary>
public sealed class ClanWarDefenseDeck(ClanWarState war) : DeckRules(DeckWindow.Mode.ClanWar_Def, HeroDeckType.ClanWar_Def)
{
    public override bool IsDefense => true;
    public override bool ChangeDeckAllowed => war.Current == ClanWarState.Type.Phase1;
    public override LobbyBackgroundWindow.Mode Background => LobbyBackgroundWindow.Mode.ClanWar;

    public override DeckShipWidget.LockType LockOf(HeroInstance ship) =>
        ChangeDeckAllowed ? base.LockOf(ship) : DeckShipWidget.LockType.Default;
}
