/*
 * Tells a slot's destination: the lobby panel finds slots by this value and hands it to its click
 * handler.
 */
namespace Game.UI;

/// <summary>The ways out of the lobby.</summary>
public enum LobbySlotType
{
    ShipGraveyard = 0,
    Arena = 1,
    Campaign = 2,
    Crusade = 3,
    Challenge = 4,
    Boss = 5,
    GrandArena = 6,
    Clans = 7,
    Destroyer = 8,
    Trials = 9,
    Leaderboards = 10,
    Store = 11,
    Inventory = 12,
    Container = 13,
    Rewards = 14,
}
