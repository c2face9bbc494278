/*
 * Feeds the status panel's two extra currency places from the selected event's page.
 * ReadCurrencies copies the page's settings into two tuples and then overrides parts of them for
 * container, roulette and other pages. The panel reads the tuples through the interface
 * properties, and its taps arrive in ClickAction and ClickActionSecondCurrency, which choose a
 * target by the page's kind.
 */
namespace Game.UI;

/// <content>What the status panel shows for the selected event, and what a tap on it opens.</content>
public sealed partial class NewGameplayEventsWindow
    : IStatusPanelButtonsHideBehaviour, IStatusPanelBaseButtonVisibilityBehaviour, IStatusPanelCustomCurrency, IStatusPanelCustomCurrency2
{
    /// <summary>
    /// Copies, so a later change to the layout's settings shows only after another ReadCurrencies.
    /// </summary>
    private (CurrencyType Type, int Preset, bool IsVisible, bool CanBuy) m_firstCurrency, m_secondCurrency;

    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool IsBaseButtonVisible => true;

    /// <summary>
    /// Implemented explicitly, because both interfaces use the same member names and one public
    /// property would have to answer for both places.
    /// </summary>
    CurrencyType IStatusPanelCustomCurrency.CurrencyType => m_firstCurrency.Type;
    int IStatusPanelCustomCurrency.CustomItemId => -1;
    int IStatusPanelCustomCurrency.DisplayPresetId => m_firstCurrency.Preset;
    bool IStatusPanelCustomCurrency.ClickAvailable => m_firstCurrency.CanBuy;
    bool IStatusPanelCustomCurrency.IsVisible => m_firstCurrency.IsVisible;

    CurrencyType IStatusPanelCustomCurrency2.CurrencyType => m_secondCurrency.Type;
    int IStatusPanelCustomCurrency2.CustomItemId => -1;
    int IStatusPanelCustomCurrency2.DisplayPresetId => m_secondCurrency.Preset;
    bool IStatusPanelCustomCurrency2.ClickAvailable => m_secondCurrency.CanBuy;
    bool IStatusPanelCustomCurrency2.IsVisible => m_secondCurrency.IsVisible;

    private static bool HasSetOffer => IAPStoreState.Instance.GetAvailableOfferCount(IAPStoreOfferType.Set) > 0;

    /// <summary>
    /// With no layout the switch value is null, which ends in the default branch.
    /// </summary>
    public void ClickAction()
    {
        switch (m_eventLayout?.Kind)
        {
            case EventLayoutKind.Container:
                OpenEventStore();
                break;
            case EventLayoutKind.Roulette when m_currentEvent is { } e:
                PlayerData.Current.RouletteStateStorage.GetOrCreateState(e.ServerId, e.RouletteId).ShowBuySpinResourceOffer();
                break;
            // Catches a roulette page without a current event, which would otherwise fall to the
            // default branch and open set offers.
            case EventLayoutKind.Roulette:
                break;
            default:
                // Asked again at the tap, as the offers may have changed since the page was read.
                if (HasSetOffer)
                    ModalWindowManager.Instance.AddModalTask(new IAPStoreOpenSetOffersTask());
                break;
        }
    }

    public void ClickActionSecondCurrency()
    {
        switch (m_eventLayout?.Kind)
        {
            case EventLayoutKind.Roulette:
                StatusPanel.PushPopupWindowTask(new WindowTask<ExchangerWindow>());
                break;
            case EventLayoutKind.Container:
                OpenEventStore();
                break;
            case EventLayoutKind.ValentineDay:
                VIPStore.Open();
                break;
        }
    }

    /// <summary>
    /// Null both when no container is configured and when its price is not a ResourcePrice.
    /// </summary>
    internal static CurrencyType? FindContainerPrice() =>
        Containers.Instance.FindCurrentConfig(ContainerPosition.Event)?.Price is ResourcePrice price ? price.GetResource() : null;

    /// <summary>
    /// The store's state is read when the window is filled, not when the task is queued.
    /// </summary>
    private static void OpenEventStore() =>
        StatusPanel.PushPopupWindowTask(new WindowTask<StoreWindow>(window => window.StoreState = PlayerData.Current.EventStoreState));

    private void ReadCurrencies(EventLayout layout, GameplayEvent e)
    {
        m_firstCurrency =
            (layout.CustomCurrencyType, layout.CustomCurrencyPresetId, layout.IsCustomCurrencyVisible, layout.IsCustomCurrencyPurchasable);
        m_secondCurrency = (layout.CustomSecondCurrencyType, layout.CustomSecondCurrencyPresetId, layout.IsCustomSecondCurrencyVisible,
            layout.IsCustomSecondCurrencyPurchasable);
        if (layout.Kind == EventLayoutKind.Container)
        {
            // The second place shows what the chest costs. Without such a price it is hidden, and
            // its type stays the one from the layout.
            CurrencyType? price = FindContainerPrice();
            m_secondCurrency.IsVisible = price is not null;
            m_secondCurrency.Type = price ?? m_secondCurrency.Type;
        }
        else if (layout.Kind == EventLayoutKind.Roulette)
        {
            // Gold stands in a place of its own.
            CurrencyType? price = (RouletteStateStorage.GetRouletteConfigFor(e)?.SpinResource as ResourcePrice)?.GetResource();
            // A price in silver shows the first place; a price in gold, or none at all, hides it.
            m_firstCurrency.IsVisible = price is not (null or CurrencyType.Gold);
            m_firstCurrency.Type = price ?? m_firstCurrency.Type;
            // Overrides the layout's flag, since the tap offers the spin resource itself.
            m_firstCurrency.CanBuy = true;
        }
        else if (layout.Kind != EventLayoutKind.ValentineDay)
        {
            m_secondCurrency.CanBuy = HasSetOffer;
        }
    }
}
