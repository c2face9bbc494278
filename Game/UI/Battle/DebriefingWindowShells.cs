// Shell: the windows themselves, each in a file of its own.
namespace Game.UI;

/// <summary>What all result windows share.</summary>
public abstract class DebriefingWindow : Window
{
    /// <summary>
    /// Null until whoever opens the window sets it, so readers have to allow for that.
    /// </summary>
    public BattleResult? BattleResult { get; set; }
    /// <summary>
    /// May stay null, in which case there is nothing to call on leaving.
    /// </summary>
    public Action? OnContinue { get; set; }
}

public sealed class CampaignVictoryDebriefingWindow : DebriefingWindow
{
    /// <summary>
    /// Starts as an empty list rather than null, so a victory without items needs no assignment.
    /// </summary>
    public List<SecureItemPack> Items { get; set; } = [];
    public bool CanWatchAds { get; set; }
}

public sealed class VictoryDebriefingWindow_Default : DebriefingWindow
{
    public bool ShowPlayerExperienceReward { get; set; }
}

public sealed class DestroyerDebriefingWindow : DebriefingWindow
{
    /// <summary>
    /// Stays 0 unless set, which reads the same as no wave completed.
    /// </summary>
    public int WavesCompleted { get; set; }
}

/// <summary>
/// The types without a body add nothing to the base; they differ only as types, by which calls such
/// as GetWindow tell windows apart.
/// </summary>
public sealed class VictoryDebriefingWindow : DebriefingWindow;
public sealed class DefeatDebriefingWindow : DebriefingWindow;
public sealed class MineDebriefingWindow : DebriefingWindow;
public sealed class InfernoVictoryDebriefingWindow : DebriefingWindow;
public sealed class CrusadeDebriefingWindow : DebriefingWindow;
public sealed class ArenaDebriefingWindow : DebriefingWindow;
public sealed class GrandArenaDebriefingWindow : DebriefingWindow;
public sealed class ClanWarDebriefingWindow : DebriefingWindow;
public sealed class DebriefingWindow_Titan : DebriefingWindow;
public sealed class DebriefingWindow_ClanBoss : DebriefingWindow;
public sealed class DebriefingWindow_ImmortalBoss : DebriefingWindow;
public sealed class DebriefingWindow_ProfileBattle : DebriefingWindow;
