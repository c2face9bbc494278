// Shell: the gates, and switching the controls behind them; every feature is open.
namespace Game.Modes;

/// <summary>Keeps controls locked until the tutorial has introduced them.</summary>
public static class GameFeatures
{
    public enum Type
    {
        BackButton = 2,
        Fleet = 4,
        Chest = 8,
        Achievements = 16,
        Store = 32,
        DropoutMenu = 64,
        StatusPanelAdd = 128,
        ShipTooltip = 256,
        Quests = 512,
        All = int.MaxValue,
    }

    public static bool IsEnabled(Type type) => true;

    /// <summary>Has the tutorial decide about the feature's controls.</summary>
    public static void Update(Type type)
    {
    }

    public static void SetEnabled(Type type, bool enabled)
    {
    }
}
