namespace Game.UI;

/// <summary>What a window stands for: analytics and the handlers of network errors ask where the player is.</summary>
public enum UILocation
{
    Null = 0, Undefined = 1, Transition = 2, Campaign = 3, Briefing = 4, Battle = 5, DeckBuilding = 6, Dialog = 7, ShipCollected = 8,
    DebriefVictory = 9, Ship = 10, Lobby = 11, Arena = 12, Equip = 13, AddExp = 14, GameModeUnlocked = 15, DebriefDefeat = 16, Fleet = 17,
    Trophies = 18, Story = 19, Message = 20, IAPStore = 21, IAPDetails = 22, PurchaseNotification = 23, SelectArena = 24,
        SelectCrusade = 25,
}

/// <summary>Tells which screen the player is on.</summary>
public static class UILocationMonitor
{
    /// <summary>
    /// The last window stays the top one after it has closed. That is no transition, or messages about the network would wait for its end.
    /// </summary>
    public static UILocation CurrentLocation => UICore.Instance?.TopWindow switch
    {
        null or { CWindowState: Window.WindowState.Idle } => UILocation.Null,
        { CWindowState: Window.WindowState.Active } top => top.AttachedLocation,
        _ => UILocation.Transition,
    };
}
