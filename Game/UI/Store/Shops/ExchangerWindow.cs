/*
 * Adds the exchange of gold for silver to the advertisement half that the base class runs.
 * ExchangerState holds the day's counter, from which both the offer on show and the pack that is
 * bought are prepared. A press checks stock, then price, then exchanges, and at last redraws the
 * next offer.
 */
namespace Game.UI;

/// <summary>Turns gold into silver, a few times a day, and pays silver for an advertisement.</summary>
public sealed class ExchangerWindow : DailyTradeWindow
{
    [Serialize] private UILabel m_silverForVideo = null!, m_silverForGold = null!, m_exchangeText = null!;
    [Serialize] private UIButton2 m_exchangeButton = null!;

    // Where the silver begins its flight.
    [Serialize] private Form m_watchEffectItem = null!, m_exchangeEffectItem = null!;

    protected override CurrencyType Currency => CurrencyType.Silver;
    protected override GameAds.Type AdType => GameAds.Type.Silver;
    protected override (UILabel Label, Form Start) Video => (m_silverForVideo, m_watchEffectItem);
    protected override Action<Form, int, float> Flight => UICore.Instance.GetWindow<StatusPanel>().PlaySilverFx;

    private static ExchangerState State => ExchangerState.Instance;

    protected override void OnInit()
    {
        base.OnInit();
        m_exchangeButton.OnAction = Exchange;
    }

    protected override void UpdateContent()
    {
        base.UpdateContent();
        ItemPackWithPrice next = State.PrepareItemPackForExchanger(State.Counter);
        m_silverForGold.text = Figures.Text($"{next.Count}[Symbol_Silver]");
        ShowStock("ExchangerWindow_Stock", State.Counter, State.GetMaxCount(), m_exchangeButton, m_exchangeText, next.Price);
    }

    [Sample]
    private static void Typical(ExchangerWindow window) => State.Counter = 3;

    [Sample]
    private static void SoldOut(ExchangerWindow window) => State.Counter = State.GetMaxCount();

    private void Exchange()
    {
        // With the stock used up, the same button leads to the VIP store, as its text then says.
        if (!State.IsInStock())
        {
            VIPStore.Open();
            return;
        }

        // Prepared before the exchange, so that the pack whose price is checked is also the one
        // that flies.
        ItemPackWithPrice next = State.PrepareItemPackForExchanger(State.Counter);
        // The order of the two tests matters: State.Exchange() runs only once the price check has
        // passed.
        if (!UIHelper.CheckPriceAndShowOffer(next.Price) || !State.Exchange())
            return;

        LetFly(m_exchangeEffectItem, Count(ItemHelper.Process(next)));
        UpdateContent();
    }
}
