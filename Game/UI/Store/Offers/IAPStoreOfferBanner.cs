/*
 * Draws the banner of an offer in two independent steps: SetTexture picks the picture and its
 * effects, then SetItem, SetSubscription or ResetItem decides what lies over it. Ship parts are
 * hidden first and come back only when the item proves to be a ship's ticket or blueprint.
 */
namespace Game.UI;

/// <summary>What an offer is about: a large picture, and over it the item or the ship with its name and rank.</summary>
public sealed class IAPStoreOfferBanner : Form
{
    public const string SUBSCRIPTION_ICON = "subscription";

    [Serialize] private UITexture m_texture = null!;

    /// <summary>The light behind a ship, in the colour of the offer's background.</summary>
    [Serialize] private SceneObject m_shipFx = null!;
    [Serialize] private Widget? m_shipFxRenderer;
    [Serialize] private SceneObject m_subscriptionFx = null!;
    [Serialize] private IAPStoreOfferItemWidget m_item = null!;
    [Serialize] private List<Sprite> m_shipRankStars = [];
    [Serialize] private UILabel? m_shipName, m_shipLevel, m_count;
    [Serialize] private ShipRankWidget? m_shipRank;
    [Serialize] private Sprite? m_shipRole;

    public void SetTexture(string icon, Color backgroundColor)
    {
        bool isShip = IAPStoreOfferSlot.IsShipIcon(icon);
        m_texture.textureName = IAPStoreOfferSlot.GetContentPath(icon);
        m_subscriptionFx.SetActive(icon == SUBSCRIPTION_ICON);
        m_shipFx.SetActive(isShip);
        if (isShip)
            m_shipFxRenderer?.color = backgroundColor;
    }

    public void SetItem(IItemPack item)
    {
        m_item.obj.SetActive(true);
        m_item.SetContent(item);
        // Hidden before the item is examined, so that a plain item does not keep the name and rank
        // of a ship shown earlier.
        SetShipActive(false);
        ItemData? data = ItemHelper.GetCurrentItemData(item.Id);
        // A ticket brings its own level and rank, while a blueprint shows those of the ship that
        // it builds.
        if (data is HeroTicketData { HeroData: { } sold } ticket)
            ShowShip(sold, ticket.Level, ticket.Rank, item.Count);
        else if (data is { IsBlueprint: true, AssociatedShip: { } planned })
            ShowShip(planned, planned.Level, planned.Rank, item.Count);
    }

    /// <param name="daily">What each day pays.</param>
    public void SetSubscription(int days, IItemPack daily)
    {
        // Must come first: SetContent, which it calls, clears the card's subscription mode, and a
        // later call would undo SetSubscription.
        SetItem(daily);
        m_item.SetSubscription(days, daily.Count);
    }

    /// <summary>Leaves only the picture.</summary>
    public void ResetItem()
    {
        m_item.obj.SetActive(false);
        SetShipActive(false);
    }

    private void SetShipActive(bool isShown)
    {
        foreach (Component? part in new Component?[] { m_shipName, m_shipLevel, m_shipRank, m_shipRole })
            UIHelper.SetActiveIfNotNull(part, isShown);
    }

    private void ShowShip(HeroData ship, int level, int rank, int count)
    {
        SetShipActive(true);
        m_shipName?.text = ship.Name;
        m_shipLevel?.SetTextById("StoreOffers_ShipLevel", level);
        m_shipRank?.SetRank(rank, ship.RankUpgradeLevel);
        // Indexes start at 0, so a rank of 3 lights stars 0, 1 and 2 and turns off the rest.
        foreach ((int index, Sprite star) in m_shipRankStars.Index())
            star.obj.SetActive(index < rank);
        m_shipRole.ShowIcon(ship.Role?.Icon);
        m_count?.text = Figures.Grouped(count);
    }
}
