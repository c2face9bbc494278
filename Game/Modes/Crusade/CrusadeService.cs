// Shell: the regular and the event crusade, and which of them is played.
namespace Game.Modes;

/// <summary>The door to the player's crusades.</summary>
public sealed class CrusadeService
{
    public static CrusadeService? Instance => PlayerData.WorkingCopy?.CrusadeService;
    public CrusadeBase? Current { get; set; }

    public CrusadeBase? GetCurrentInstance() => Current;
}
