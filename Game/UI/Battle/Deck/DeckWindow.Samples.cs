/*
 * Opens the window with made-up data, one static method for each mode or special state. Each gives
 * the window its rules through the Init methods that the game itself uses, so it needs a window
 * that has no mode yet. Some first prepare shared state or start sample events, which the window
 * reads once it shows.
 */
namespace Game.UI;

public sealed partial class DeckWindow
{
    [Sample] private static void Campaign_Mission(DeckWindow w) => w.InitCampaign_Mission(Campaign.NextMission!, MissionDifficulty.Normal);
    [Sample] private static void Waves(DeckWindow w) => w.InitCampaign_Mission(SampleModes.Mission, MissionDifficulty.Hard);
    [Sample] private static void Mine(DeckWindow w) => w.InitMine(new MineState { Enemy = SampleFleets.Opponent() });
    /// <summary>
    /// The back input doesn't close the window in this mode, because OnBackPressed returns early
    /// for Pirates.
    /// </summary>
    [Sample, StaysOnBack] private static void Pirates(DeckWindow w) =>
        w.InitPirate(new PirateState { PrefabId = 1, Army = SampleFleets.Army() });
    [Sample] private static void Crusade(DeckWindow w) => w.InitCrusade(SampleModes.Crusade());
    [Sample] private static void Arena(DeckWindow w) => w.InitArena(SampleModes.Arena());
    [Sample] private static void Challenge(DeckWindow w) => w.InitChallenge(SampleModes.Challenge(), ChallengeDifficulty.Difficulty1);
    [Sample] private static void Titan(DeckWindow w) => w.InitTitan(SampleModes.Titan());
    [Sample] private static void Dreadnought(DeckWindow w) => w.InitDreadnought(new DreadnoughtState { Player = SampleFleets.Opponent() });
    [Sample] private static void Clan_Boss(DeckWindow w) => w.InitClanBoss(SampleClans.Boss());
    /// <summary>
    /// Passes its rules to Init directly, since InitClanWar would take the war from the player's
    /// own data.
    /// </summary>
    [Sample] private static void ClanWar(DeckWindow w) => w.Init(new ClanWarDeck(SampleClans.War()));
    /// <summary>
    /// The same rules as in the next sample, but with a war that is still being prepared.
    /// </summary>
    [Sample] private static void ClanWar_Def(DeckWindow w) => w.Init(new ClanWarDefenseDeck(SampleClans.War(EClanWarState.Preparing)));
    [Sample] private static void ClanWar_LockedDef(DeckWindow w) => w.Init(new ClanWarDefenseDeck(SampleClans.War()));
    [Sample] private static void ImmortalEventBoss(DeckWindow w) => w.InitImmortalBoss(SampleModes.ImmortalBoss());
    [Sample] private static void PlayerProfileDefenseSet(DeckWindow w) => w.InitPlayerProfileDefenseSet();

    [Sample]
    private static void PlayerProfileDefenseBattle(DeckWindow w)
    {
        // The opponent has to be set up before the rules are made from this battle, because
        // InitPlayerProfilerDefenseBattle would read the player's own state instead.
        var battle = new ProfileBattleState();
        battle.SetupOpponent(new PlayerProfileInfo { Name = "Maddock Reeve", ProfileDefenseDeck = SampleFleets.Deck(4) });
        w.Init(new ProfileBattleDeck(battle));
    }

    [Sample]
    private static void HiddenArenaFleet(DeckWindow w)
    {
        // Builds on the arena sample and only adds events, which UpdateContent looks up when the
        // window shows.
        Arena(w);
        SampleEvents.Run(EventActivity.HideFirstShip, EventActivity.HideSecondShip, EventActivity.HideThirdShip,
            EventActivity.HideFourthShip);
    }

    [Sample]
    private static void ShuffledArenaFleets(DeckWindow w)
    {
        Arena(w);
        // The description is set on the event that Run returns. The window's event note prints
        // such a text if the event's activity is among the mode's changes.
        SampleEvents.Run(EventActivity.ArenaShufflePlayer).Description = new LocalizedString(
            "In the arena both fleets drift out of their places before the first shot. Choose ships that can stand anywhere at all.");
    }

    [Sample]
    private static void GrandArena_Attack(DeckWindow w)
    {
        // InitGrandArena is told only which side to show, so the state behind it must be prepared
        // first.
        SampleModes.GrandArena();
        w.InitGrandArena(isDefense: false);
    }

    /// <summary>
    /// Going back in this mode may raise a question about missing ships or an empty deck before the
    /// window closes.
    /// </summary>
    [Sample, StaysOnBack]
    private static void GrandArena_Defense(DeckWindow w)
    {
        SampleModes.GrandArena();
        w.InitGrandArena(isDefense: true);
    }
}
