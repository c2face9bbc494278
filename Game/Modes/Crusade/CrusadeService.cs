// Shell: the regular and the event crusade, and which of them is played.
namespace Game.Modes;

/// <summary>The door to the player's crusades.</summary>
public sealed class CrusadeService
{
    public static CrusadeService? Instance => PlayerData.WorkingCopy?.CrusadeService;

    /// <summary>The crusade that its map opens in.</summary>
    public enum Mode { None = 0, Normal = 1, Event = 2 }

    public Mode CurrentMode { get; set; }
    public CrusadeBase? Current { get; set; }

    public CrusadeBase? GetCurrentInstance() => Current;

    /// <summary>The run that belongs to a live event; null where there is none.</summary>
    public CrusadeBase? GetEventInstance() => Current is { EventData.IsActive: true } ? Current : null;
}
