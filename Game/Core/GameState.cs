namespace Game.Core;

/// <summary>A family of screens with its own scene and its own stack of windows. Saved as a number.</summary>
public enum GameState
{
    /// <summary>While a change is in progress.</summary>
    None = 0,
    LoadingScreen = 1,
    Lobby = 11,
    Campaign_EpisodeMap = 13,
    CrusadeMap = 14,
    Hangar = 15,
    Containers = 16,
    EventContainers = 17,
    Factory = 18,
    Destroyer = 19,
    SkinContainers = 20,
    Encounter_Map = 21,
    PremiumContainers = 22,
    Battle = 101,
    Flappy = 102,
    MaintenanceMinigame = 103,
    SpaceAdventure01 = 150,

    /// <summary>Only as a target: the state on top of the back stack.</summary>
    Context_PreviousState = 201,
}
