// Shell: the window itself.
namespace Game.UI;

/// <summary>Presents a reward. Mostly that is granted already; a claim for Fuel grants it here.</summary>
public sealed class NewItemWindow : PlainWindow
{
    private const string USUAL_TITLE = "Common_Reward";

    private List<SecureItemPack> m_reward = [];

    /// <summary>Which advertisement doubles the reward.</summary>
    public GameAds.Type AdsType { get; set; } = GameAds.Type.Radar;

    public string TitleLocalizationKey { get; set; } = USUAL_TITLE;

    /// <summary>Copied when set, as doubling changes it. <see cref="OnClose"/> still finds the reward here.</summary>
    public List<SecureItemPack> Items
    {
        get => m_reward;
        set => m_reward = [.. value.Select(pack => new SecureItemPack(pack))];
    }

    public int SilverCount { get; set; }
    public int ExperiencePoints { get; set; }
    public bool CanWatchAds { get; set; }

    /// <summary>The reward is granted here, and costs <see cref="RequiredEnergyForClaim"/>.</summary>
    public bool ClaimRequiresEnergy { get; set; }

    public int RequiredEnergyForClaim { get; set; }

    /// <summary>Called once, when the player goes on, claims, or turns the claim down.</summary>
    public Action? OnClose { get; set; }

    public Action? OnSuccessfulClaim { get; set; }
}
