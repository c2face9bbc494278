// Shell: tries, cooldowns, providers and paying the reward; nothing sets Show so far, so no advertisement is ever ready.
namespace Game.Services;

/// <summary>How the showing of an advertisement ended.</summary>
public enum AdsShowResult { Failed = 0, Skipped = 1, Finished = 2 }

/// <summary>Advertisements that the player may watch for a reward.</summary>
public static partial class GameAds
{
    static GameAds() => App.reset += () => Show = null;

    /// <summary>Where an advertisement is offered.</summary>
    public enum Type
    {
        Stamina, Silver, Radar, Raid, Gold, Quest, Arena, DailyReward, Containers, Trial, VipStore, XMasChest22,
        Roulette1, Roulette2, Roulette3, Roulette4, Roulette5,
    }

    /// <summary>Shows an advertisement for a reward and tells how it ended. Null without an advertisement service.</summary>
    public static Action<List<SecureItemPack>?, Action<AdsShowResult>?>? Show { get; set; }

    public static bool IsShowing => false;

    public static bool IsReady(Type type) => Show != null;

    /// <summary>True when an advertisement has begun.</summary>
    public static bool Process(Type type, Action<AdsShowResult>? onFinished, List<SecureItemPack>? reward = null)
    {
        Show?.Invoke(reward, onFinished);
        return Show != null;
    }
}
