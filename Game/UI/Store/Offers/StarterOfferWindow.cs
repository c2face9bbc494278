/*
 * Rates a ship's health, damage and shield with a word and a bar each, on top of the ability
 * modules that StarterOfferWindowTypeB fills. Each percentage is looked up in one table of
 * ratings, which yields a text key.
 */
namespace Game.UI;

/// <summary>An offer around a ship that also rates it.</summary>
public class StarterOfferWindow : StarterOfferWindowTypeB
{
    /// <summary>
    /// The bounds are exclusive and must rise, as SetLabelText takes the first one above the
    /// percentage: 19 is weak, 20 is middle, 80 is awesome. Without the last row, 80 would make
    /// First throw.
    /// </summary>
    private static readonly (int Below, string Key)[] s_ratings =
    [
        (20, "StarterOfferWindow_weak"), (40, "StarterOfferWindow_middle"), (60, "StarterOfferWindow_good"),
        (80, "StarterOfferWindow_perfect"),
        (int.MaxValue, "StarterOfferWindow_awesome"),
    ];

    [Serialize] private UILabel m_offerHealthLabel = null!, m_offerDamageLabel = null!, m_offerShieldLabel = null!;
    [Serialize] private UISlicedProgressBar? m_offerHealthBar, m_offerDamageBar, m_offerShieldBar;

    [TextKeys] private static IEnumerable<string> RatingKeys => s_ratings.Select(rating => rating.Key);

    /// <summary>What a share of the best is called.</summary>
    public static string SetLabelText(int percent) => s_ratings.First(rating => percent < rating.Below).Key;

    protected override void ShowDetails(HeroInstance ship, HeroData design)
    {
        base.ShowDetails(ship, design);
        Show(design.OfferHealthPercent, m_offerHealthLabel, m_offerHealthBar);
        Show(design.OfferDamagePercent, m_offerDamageLabel, m_offerDamageBar);
        Show(design.OfferShieldPercent, m_offerShieldLabel, m_offerShieldBar);

        static void Show(int percent, UILabel label, UISlicedProgressBar? bar)
        {
            // A percentage of 45 gives the "good" key and fills the bar to 0.45; a template
            // without bars still gets the word.
            label.SetTextById(SetLabelText(percent));
            bar?.SetValue(percent / 100f);
        }
    }

    [Sample]
    private static void Starter(StarterOfferWindow window) => window.ShowSample(IAPStoreOfferType.New);
}
