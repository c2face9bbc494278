/*
 * Shows how much the player owns of one currency, next to its icon. Filling the page picks the
 * currency and its icon and then writes the number; while the element is enabled, an inventory
 * change rewrites the number alone. A custom currency set on the element outranks the one the
 * event's container costs.
 */
namespace Game.UI;

/// <summary>How much the player has of what the event is paid in.</summary>
public sealed class EventCurrency : EventWindowElement
{
    [Serialize] private UILabel m_currencyAmount = null!;
    [Serialize] private Sprite m_eventCurrencyImage = null!;
    [Serialize] private SceneObject? m_currencyContainer;

    /// <summary>Otherwise it is the price of the event's chest.</summary>
    [Serialize] private bool m_useCustomCurrency;
    [Serialize] private CurrencyType m_customCurrency;

    private CurrencyType m_containerCurrencyType;

    public CurrencyType CurrentCurrency => m_useCustomCurrency ? m_customCurrency : m_containerCurrencyType;

    public void EnableContainer() => m_currencyContainer?.SetActive(true);

    public void DisableContainer() => m_currencyContainer?.SetActive(false);

    protected override void UpdateViewFrom(GameplayEvent data)
    {
        // Any other kind of price leaves the former type in m_containerCurrencyType, so the
        // container is hidden unless a custom currency makes that type irrelevant.
        if (GeneralData.Current.ContainersData.GetConfig(ContainerPosition.Event).Price is ResourcePrice price)
        {
            m_containerCurrencyType = price.GetResource();
            EnableContainer();
        }
        else if (!m_useCustomCurrency)
        {
            DisableContainer();
        }

        m_eventCurrencyImage.ShowIcon(StatusPanel.GetCurrencyIcon(CurrentCurrency));
        UpdateValue();
    }

    protected override void OnEnableInternal()
    {
        // Changes made while the element was disabled went unheard, so the number is also read
        // once here.
        Inventory.OnChanged += UpdateValue;
        UpdateValue();
    }

    protected override void OnDisableInternal() => Inventory.OnChanged -= UpdateValue;

    private void UpdateValue() =>
        m_currencyAmount.text = Figures.Short(PlayerData.Current.Inventory.GetResource(CurrentCurrency));
}
