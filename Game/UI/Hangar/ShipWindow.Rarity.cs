/*
 * Draws a ship's progress to its next star and carries out the press that pays for it.
 * UpdateContent calls ShowRarity for the display, and Act calls TryIncreaseRarity, which leads to
 * the search for blueprints, to the factory or to OnAcceptIncreaseRarity. That one pays first and
 * plays the effects afterwards, in IncreaseRarityRoutine under WhileBlocked, so the ship already
 * has its new state while the star is shown filling.
 */
namespace Game.UI;

// The ship's stars. Blueprints and silver fill each of them step by step; a ship with all five goes on in the factory.
public sealed partial class ShipWindow
{
    private const int RANK_5 = 5;
    private const float SOULS_START = 0.07f, SOULS_LENGTH = 0.84f;
    private const float FLIGHT_SECONDS = 0.5f, STAR_SECONDS = 0.3f;

    private static readonly Event s_eventStarStep = Event.Custom11;
    private static readonly Event[] s_eventStars = [Event.Custom16, Event.Custom17, Event.Custom18, Event.Custom19];

    [Serialize] private SceneObject m_soulsAvailableFx = null!;
    [Serialize] private UILabel m_souls = null!;
    [Serialize] private UISlicedProgressBar m_soulsBar = null!;
    [Serialize, GameTag(Tag_UIForm.ShipWindow_IncreaseRarityButton)] private UIButton2 m_increaseRarityButton = null!;
    [Serialize] private NotificationWidget m_increaseRarityNotif = null!;
    [Serialize] private UILabel m_increaseRarityPrice = null!;

    /// <summary>One over each star, which lights up as far as that is filled.</summary>
    [Serialize] private List<Sprite> m_rarityPartEffect = [];

    private static UnitUpgradeData FactoryRanks => HeroUpgrade.GetUpgradeData(HeroUpgrade.Type.Rank);

    /// <summary>
    /// Round thousands are shortened: 5000 gives "5k", while 1500 and 999 are written out in full.
    /// Zero and below give an empty text without the silver symbol.
    /// </summary>
    internal static string PriceOf(int silver) => silver switch
    {
        < 1 => "",
        > 999 when silver % 1000 == 0 => Figures.Text($"{silver / 1000}k[Symbol_Silver]"),
        _ => Figures.Text($"{silver}[Symbol_Silver]"),
    };

    private void ShowRarity(HeroInstance ship)
    {
        int held = ship.HeroData is { } design ? Bag.GetCount(design.BlueprintId) : 0;
        bool hasAllStars = ship.Rank >= RANK_5;
        m_increaseRarityPrice.obj.SetActive(!hasAllStars);
        if (!hasAllStars)
        {
            int needed = HeroStorage.Const.GetBlueprintsForRankUpgrade(ship.Rank + 1, ship.RankUpgradeCount);
            m_increaseRarityButton.obj.SetActive(true);
            m_soulsBar.SetValue(FactoryFigures.BarOf(Figures.Share(held, needed), SOULS_START, SOULS_LENGTH));
            m_souls.SetTextById("ShipWindow_Blueprints", held, needed);
            m_increaseRarityPrice.text = PriceOf(HeroStorage.Const.GetSilverForRankUpgrade(ship.Rank, ship.RankUpgradeCount));
            return;
        }

        // With all stars the bar is full and the button stays while the factory has levels left;
        // the label then sets the blueprints held against the cost of the next level.
        bool canGrow = ship.RankUpgradeLevel < FactoryRanks.MaxLevel;
        m_increaseRarityButton.obj.SetActive(canGrow);
        m_soulsBar.SetValue(1);
        m_souls.text = canGrow
            ? TextStorage.GetText("ShipWindow_Blueprints", held, FactoryRanks.GetCostConfig(ship.Id, ship.RankUpgradeLevel + 1).Start2)
            : TextStorage.GetText("ShipWindow_Blueprints_Maxed", held);
    }

    private void TryIncreaseRarity(HeroInstance ship)
    {
        if (ship.HeroData is not { } design || !ItemData.Exist(design.BlueprintId))
            return;

        if (ship.Rank >= RANK_5)
        {
            PromoteInFactory(ship);
            return;
        }

        // Silver is left out here on purpose: a ship short of silver alone passes on to
        // OnAcceptIncreaseRarity, where CheckPriceAndShowOffer deals with it.
        if (!ship.CanUpgradeRank(Bag, checkSilver: false))
        {
            UIHelper.OpenShipSearchShortcutMenu(ship, onStart: null, showName: false);
            return;
        }

        OnAcceptIncreaseRarity(ship);
    }

    private static void PromoteInFactory(HeroInstance ship)
    {
        if (ship.RankUpgradeLevel >= FactoryRanks.MaxLevel)
            return;

        // A lack of blueprints alone leads to the search; when anything else in the cost is short,
        // the factory is opened all the same.
        bool lacksBlueprints = HeroUpgrade.GetStartCost(HeroUpgrade.Type.Rank, ship.Id, ship.RankUpgradeLevel + 1)
            .Exists(pack => ItemData.Get(pack.Id) is CurrencyData { IsBlueprint: true } && Bag.GetCount(pack.Id) < pack.Count);
        if (lacksBlueprints)
            UIHelper.OpenShipSearchShortcutMenu(ship, onStart: null, showName: false);
        else
            OpenFactory();
    }

    private void OnAcceptIncreaseRarity(HeroInstance ship)
    {
        if (ship.GetRankUpgradePrice() is not { } price || !UIHelper.CheckPriceAndShowOffer(price))
            return;

        // Made before the payment, while the ship still has its old rank, because ShowGains needs
        // it after the upgrade.
        var upgrade = new ShipUpgradeText(ship);
        if (!ship.PayAndUpgradeRank(Bag))
        {
            Notice.Queue("purchase_not_enough_resources");
            return;
        }

        StartRoutine(WhileBlocked(IncreaseRarityRoutine(upgrade, ship)));
    }

    private IEnumerator IncreaseRarityRoutine(ShipUpgradeText upgrade, HeroInstance ship)
    {
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipArrowUpgrade);
        HangarCore.Instance?.PlayLightning(s_rarityLightning);
        m_soulsAvailableFx.SetActive(true);
        PlayAnimation(s_eventStarStep);
        yield return Wait.Seconds(FLIGHT_SECONDS);

        // The star being filled, or the one that has just become whole.
        int steps = HeroStorage.Const.GetUpgradeCountForRank(ship.Rank + 1), star = ship.RankUpgradeCount > 0 ? ship.Rank + 1 : ship.Rank;
        // Stars count from 1 and the list from 0. With rank 2 and 3 steps done, star 3 at index 2
        // is filled by the share of 3 in its steps; when the count is back at 0 after reaching
        // rank 3, the same star is filled whole. An index outside the list gives null and is
        // passed over.
        if (m_rarityPartEffect.ElementAtOrDefault(star - 1) is { } flash)
            flash.fillAmount = ship.RankUpgradeCount > 0 ? Figures.Share(ship.RankUpgradeCount, steps) : 1;
        // Star 2 plays the first event and star 5 the fourth; the clamp gives star 1 the first as
        // well.
        PlayAnimation(s_eventStars[Math.Clamp(star - 2, 0, s_eventStars.Length - 1)]);
        yield return Wait.Seconds(STAR_SECONDS);
        ShowGains(upgrade);
    }
}
