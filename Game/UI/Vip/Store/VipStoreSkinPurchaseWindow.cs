/*
 * Fills a sale window from the packs in Data, split into skins and everything else. The skin is
 * put on a fresh ship for the model and supplies the name, description, rarity badge and up to two
 * bonus lines; the other packs become lines of text. The base class decides when UpdateContent
 * runs and draws the ship, price and countdown. Data is dropped after hiding, so each opening has
 * to set it anew.
 */
namespace Game.UI;

/// <summary>Sells a skin of the VIP store on the ship that wears it, with what it adds to the ship and what else comes along.</summary>
public sealed class VipStoreSkinPurchaseWindow : VipStoreSaleWindow
{
    [Serialize] private UILabel m_skinName = null!, m_skinDescription = null!;
    [Serialize] private Sprite m_rarityBadge = null!;
    [Serialize] private List<SceneObject> m_skinBonusContainers = [], m_purchaseBonusItems = [];
    [Serialize] private VipStoreSkinPurchaseWindowParam firstBonus = null!, secondBonus = null!;
    [Serialize] private List<UILabel> m_purchaseBonus = [];

    public override void UpdateContent()
    {
        if (Data is not { } data)
            return;

        // A lookup yields an empty sequence for a key it lacks, so neither half needs a null
        // check. If there are several skins, the last one is shown.
        ILookup<bool, ItemPack> items = data.Items.ToLookup(pack => pack.ItemData is HeroSkinData);
        if (items[true].LastOrDefault()?.ItemData is HeroSkinData skin)
            SetupSkin(skin);

        List<ItemPack> more = [.. items[false]];
        SetActivePurchaseBonusItems(more.Count > 0);
        UIHelper.InitWidgets(m_purchaseBonus, more.Count,
            (index, line) => line.text = Figures.Text($"{more[index].ItemData?.Name} +{more[index].Count}"));
        SetupPrice();
        UpdateTimer();
        ApplyTables();
    }

    public void SetupSkin(HeroSkinData skin)
    {
        if (HeroInstance.Create(skin.HeroId, 1) is { } ship)
        {
            // The skin index must be set before ShowShip, which reads the ship's current prefab
            // and loads the model from the ship as it then stands.
            ship.SkinIndex = skin.SkinIndex;
            ShowShip(ship);
        }

        m_skinName.text = skin.SkinName;
        m_skinDescription.text = skin.SkinDescription;
        // A skin without bonus stats counts as an empty list, which hides the containers and both
        // lines. With one bonus, ElementAtOrDefault(1) gives null and only the second line is
        // hidden; bonuses after the second are not shown.
        List<SkinBuffValue> bonuses = skin.HasBonusStats ? skin.BonusStats : [];
        SetActiveSkinBonusItems(bonuses.Count > 0);
        ShowBonus(firstBonus, bonuses.ElementAtOrDefault(0));
        ShowBonus(secondBonus, bonuses.ElementAtOrDefault(1));

        // The badge name is usable only when the lookup succeeds, so a rarity without an entry
        // hides the badge and skips the asset search.
        bool isRated = HeroSkinData.RareTypeToSpriteName.TryGetValue(skin.SkinRareTypeValue, out string? badge);
        m_rarityBadge.obj.SetActive(isRated);
        m_rarityBadge.ShowIfAny(isRated ? SpriteAsset.Find(badge!) : null);
    }

    public void SetActiveSkinBonusItems(bool active) => m_skinBonusContainers.ForEach(part => part.SetActive(active));

    public void SetActivePurchaseBonusItems(bool active) => m_purchaseBonusItems.ForEach(part => part.SetActive(active));

    /// <summary>
    /// The parameter is normalized first, so parameters that normalize to the same value share one
    /// translation.
    /// </summary>
    public string GetParamTranslationKey(UnitParam param) => $"UnitParam_{param.NormalizeForCalculation()}";

    protected override void OnAfterHide() => Data = null;

    [Sample]
    private static void Legend(VipStoreSkinPurchaseWindow window) => window.Data = VipStorePurchaseDataWrapper.Create(
        GeneralData.Current.IAPStore.OfferSlots.Last(slot => SlotChecker.GetAwards(slot).Any(award => award.ItemData is HeroSkinData)),
            withTimer: false);

    private void ShowBonus(VipStoreSkinPurchaseWindowParam line, SkinBuffValue? bonus)
    {
        // A null bonus only hides the line; its old texts stay until the next SetData.
        line.obj.SetActive(bonus is not null);
        if (bonus is not null)
            line.SetData(TextStorage.GetText(GetParamTranslationKey(bonus.Param)),
                "+" + Figures.Exact(bonus.Value));
    }
}

/// <summary>One parameter that a skin raises.</summary>
public sealed class VipStoreSkinPurchaseWindowParam : Component
{
    [Serialize] private UILabel m_paramName = null!, m_value = null!;

    public void SetData(string paramName, string paramValue)
    {
        m_paramName.text = paramName;
        m_value.text = paramValue;
    }
}
