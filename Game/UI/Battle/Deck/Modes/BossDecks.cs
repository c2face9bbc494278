namespace Game.UI;

/// <summary>Against these bosses each ship has one try, and is banned after it until the tries begin anew.</summary>
public abstract class OneTryDeck(DeckWindow.Mode mode, HeroDeckType deckType, IReadOnlyCollection<int> bannedShips)
    : DeckRules(mode, deckType)
{
    public override object News => bannedShips.Count;

    public override DeckShipWidget.LockType LockOf(HeroInstance ship) =>
        IsLeftOut(ship) ? DeckShipWidget.LockType.Default : base.LockOf(ship);

    protected override bool IsLeftOut(HeroInstance ship) => bannedShips.Contains(ship.Id);
}

/// <summary>The titan.</summary>
public sealed class TitanDeck(TitanState titan) : OneTryDeck(DeckWindow.Mode.Titan, HeroDeckType.Titan, titan.BannedPlayerUnits)
{
    public override string LockedShipKey => "TitanWindow_ShipNotAvailable";

    public override void UpdateDecks() => titan.UpdateDeck();

    public override ShipState StateOf(HeroInstance ship) => IsLeftOut(ship) ? default : ShipState.Fresh;

    public override EnemySide GetEnemy(int index) => EnemySide.OfTitan(TitanState.GetTitanId());

    public override bool Start() => titan.Start();
}

/// <summary>The boss of a live event.</summary>
public sealed class ImmortalBossDeck(ImmortalEventBossState boss)
    : OneTryDeck(DeckWindow.Mode.ImmortalEventBoss, HeroDeckType.ImmortalEventBoss, boss.BannedPlayerUnits)
{
    public override string LockedShipKey => "ImmortalBoss_ShipNotAvailable";
    public override bool IsOver => boss.IsEventOver;

    public override void UpdateDecks() => boss.UpdateDeck();

    public override ShipState StateOf(HeroInstance ship) => ShipState.Of(boss.GetPlayerUnit(ship.Id));

    public override EnemySide GetEnemy(int index) => EnemySide.OfTitan(boss.GetBossUnitId()) with
    {
        BossModules = [ModuleType.Active, ModuleType.Passive, ModuleType.Passive2, ModuleType.Passive3],
    };

    public override bool Start() => boss.TryStartBattle();
}

/// <summary>The clan's boss, met by up to four fleets in a row; later cycles open more of them.</summary>
public sealed class ClanBossDeck(ClanBossState boss) : DeckRules(DeckWindow.Mode.Clan_Boss)
{
    public override int DeckCount => boss.GetDeckCount();
    public override int DeckTabCount => HeroCollection.CLAN_BOSS_DECK_LENGTH;
    public override string LastButtonKey => "Button_Ok";
    public override string EmptyDeckKey => "DeckWindow_clanBossEmptyDeck";
    public override bool IsOver => ClanDescriptionObserverTask.IsWithoutClan;

    public override HeroDeck GetDeck(int index) => Collection.GetClanBossDeck(boss.CurrrentBossId, index);

    // Without the server's data the count is 1, which says nothing about the other decks.
    public override void UpdateDecks()
    {
        if (boss.IsValidData)
            ClearDecksFrom(DeckCount, DeckTabCount);
    }

    public override EnemySide GetEnemy(int index) =>
        EnemySide.OfBoss(boss.CreateBoss(), EnemySide.POWER_10M);

    public override bool Start() => boss.Start();
}
