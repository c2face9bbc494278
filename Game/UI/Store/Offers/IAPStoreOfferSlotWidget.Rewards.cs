/*
 * Lays out the rewards of an offer. SetRewards clears the earlier lights, shows the panels of the
 * layout, hides all cards and then fills as many as there is room for. GetItemWidgets chooses the
 * list of cards, and GetRoom counts that same list, so the two agree on the room. A null entry
 * among the contents stands for the subscription, which has a widget of its own.
 */
namespace Game.UI;

// The cards of the rewards, and the light behind gold, silver and ships.
public sealed partial class IAPStoreOfferSlotWidget
{
    private readonly PooledEffects m_goldFx = new(PooledEffects.GOLD), m_silverFx = new(PooledEffects.SILVER);

    // The layouts. Lists that end in 4 are for exactly four rewards.
    [Serialize] private SceneObject? m_centralPanel, m_sidePanel, m_doubleBannerPanel, m_blueprintPanel;
    [Serialize] private List<ItemWidget> m_items = [], m_items4 = [], m_centralItems = [], m_centralItems4 = [], m_doubleBannerItems = [];
    [Serialize] private IAPStoreSubscrWidget? m_sideSubscr, m_centralSubscr, m_doubleBannerSubscr;

    /// <summary>Stands between the banner and its rewards.</summary>
    [Serialize] private SceneObject? m_plus;

    /// <summary>Templates of the lights.</summary>
    [Serialize] private SceneObject? m_goldFxTemplate, m_silverFxTemplate;

    /// <summary>Puts a light behind a card, if its item is worth one.</summary>
    /// <param name="item">Null for a subscription.</param>
    public void ApplyFxForItem(SecureItemPack? item, Transform parent)
    {
        // A subscription shares the gold light; silver and ship tickets share the silver one, and
        // other items get none.
        if (item is null || item.Id == CurrencyStorage.Const.GoldId)
            m_goldFx.Add(m_goldFxTemplate, parent);
        else if (item.Id == CurrencyStorage.Const.SilverId || HeroTicketData.Exist(item.Id))
            m_silverFx.Add(m_silverFxTemplate, parent);
    }

    /// <summary>How many rewards this panel can show of such an offer.</summary>
    public int GetRoom(OfferContents contents) => GetItemWidgets(contents).Count;

    protected override void OnDisabled() => ReturnLights();

    private void ReturnLights()
    {
        m_goldFx.Clear();
        m_silverFx.Clear();
    }

    private void SetRewards(IAPStoreOfferSlot offer, OfferContents contents)
    {
        // The panel is filled again for other offers, so the lights of the last fill must go
        // before new ones are added.
        ReturnLights();
        m_sidePanel?.SetActive(contents.Layout is OfferLayout.Side or OfferLayout.Blueprint);
        m_doubleBannerPanel?.SetActive(contents.Layout == OfferLayout.Double);
        m_centralPanel?.SetActive(contents.Layout == OfferLayout.Central);
        m_blueprintPanel?.SetActive(contents.Layout == OfferLayout.Blueprint);

        // Chosen by the banner mode, not by the layout. It stays null if the template lacks that
        // widget, and the subscription is then left out.
        IAPStoreSubscrWidget? subscription = offer.MBannerMode switch
        {
            BannerMode.DoubleItem => m_doubleBannerSubscr,
            BannerMode.Off => m_centralSubscr,
            _ => m_sideSubscr,
        };
        foreach (IAPStoreSubscrWidget? card in new[] { m_sideSubscr, m_centralSubscr, m_doubleBannerSubscr })
            SetActive(card, false);

        List<ItemWidget> cards = GetItemWidgets(contents);
        // Every list is hidden, not just the chosen one, because the previous offer may have used
        // another.
        foreach (List<ItemWidget> other in new[] { m_items, m_items4, m_centralItems, m_centralItems4, m_doubleBannerItems })
            other.ForEach(card => card.obj.SetActive(false));

        SetActive(m_shipLevelLabel, false);
        // Rewards beyond the room are dropped: five rewards on three cards show the first three. A
        // subscription still uses up its index, so for item, null, item the cards 0 and 2 are
        // filled and card 1 stays hidden.
        for (int i = 0; i < Math.Min(cards.Count, contents.Cards.Count); i++)
        {
            if (contents.Cards[i] is { } item)
                ShowCard(offer, cards[i], item);
            else if (subscription is not null)
                ShowSubscription(offer, subscription);
        }

        m_plus?.SetActive(contents.Cards.Count > 0);
    }

    private List<ItemWidget> GetItemWidgets(OfferContents contents)
    {
        // A template without a list for four falls back to the general list of the same layout.
        bool isFour = contents.Cards.Count == OfferContents.FOUR;
        return contents.Layout switch
        {
            OfferLayout.Double => m_doubleBannerItems,
            OfferLayout.Central => isFour && m_centralItems4.Count > 0 ? m_centralItems4 : m_centralItems,
            _ => isFour && m_items4.Count > 0 ? m_items4 : m_items,
        };
    }

    private void ShowCard(IAPStoreOfferSlot offer, ItemWidget card, SecureItemPack item)
    {
        var ticket = HeroTicketData.Get(item.Id);
        // The type patterns are joined by "or" into one test, so the ticket is required for all
        // three types. With several ships, the label keeps the level of the last.
        if (ticket is not null
            && offer.OfferType is IAPStoreOfferType.New or IAPStoreOfferType.EventFullScreen or IAPStoreOfferType.DefeatOffer)
        {
            SetActive(m_shipLevelLabel, true);
            m_shipLevelLabel?.SetTextById("StoreOffers_ShipLevel", ticket!.Level);
        }

        // There the ship itself stands beside the cards.
        card.obj.SetActive(ticket is null || offer.OfferType != IAPStoreOfferType.EventFullScreen);
        card.SetContent(item);
        // The action is read now, so the close button must have been given its own in OnInit
        // before the cards are filled.
        card.OnSearchOpen = m_closeButton?.OnAction;
        ApplyFxForItem(item, card.transform);
    }

    private void ShowSubscription(IAPStoreOfferSlot offer, IAPStoreSubscrWidget card)
    {
        card.obj.SetActive(true);
        card.SetContent(offer.SubscriptionDays, offer.SubscriptionItem!.Count);
        ApplyFxForItem(null, card.transform);
    }
}
