namespace Game.Data;

/// <summary>The places to which the server can lead a player by a button. Stored as numbers.</summary>
public enum ProcessButtonDestinationEnum
{
    None = 0,
    Lobby_Main = 9,
    Lobby_ToCrusade = 10,
    Lobby_ToClan = 11,
    Lobby_ToSpaceLoot = 12,
    Campaign_FirstEpisode = 20,
    Campaign_LastOpenedEpisode = 21,
    Containers_Simple_Blue = 50,
    Containers_Premium_Gold = 51,
    Containers_Rare_Red = 52,
    Containers_Skin_Violet = 53,
    Windows_Shop_Gold = 100,
    Windows_Quests_Daily = 101,
    Windows_Clans = 102,
    Windows_Events = 103,
    Windows_Events_Specific = 104,
    Windows_Battlepass = 105,
    Windows_Friends = 106,
    Windows_OffersSet = 107,
    Windows_Roulette = 108,
    Windows_OffersOld = 109,
    GameState_Hangar = 150,
    Trials_WatchAd = 200,
}
