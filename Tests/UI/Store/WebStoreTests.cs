/*
 * Checks that each purchase button opens the invitation to the web store and starts no purchase
 * when the server's configuration redirects payments. SetUp installs a session with that
 * configuration, Buttons lists a path to each button with the action that opens its window, and
 * one test presses each of them twice. At the end the mail, the simulated spending and the pending
 * purchases must all be empty.
 */
namespace Tests;

/// <summary>A player whom the server sends to the web store pays nothing in the game, and can go on in it.</summary>
public sealed class WebStoreTests : UITest
{
    private const int OFFER = 301;
    private const string INVITATION = nameof(CallToActionMessageWindow);

    [SetUp]
    public void SendToTheWebStore()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Mail.Clear();
        // The limit leaves room for simulated purchases, so the zero spending checked at the end
        // isn't due to a missing limit.
        var config = new ClientConfig
            { RedirectPurchaseToExternalSourceCondition = "1", PrivateBetaTestModeDailySimulatedIAPBalanceLimit = 1000 };
        config.RedirectPurchaseToExternalMessage[Language.English] = "Buy in the web store";
        GameCore.Instance!.Session = new LogicSession { ClientConfig = config };
    }

    private static PlayerData Me => PlayerData.Current;

    /// <summary>
    /// The actions run inside the test, after SetUp, and so may rely on the lobby and the player.
    /// Where a window is reached through another, the action settles the first before it clicks.
    /// </summary>
    private static IEnumerable<TestCaseData> Buttons =>
    [
        Of<GoldStoreWindow>("m_slots[0]", () => WindowStack.Create().Push<GoldStoreWindow>()),
        Of<VIPStore>("Cards[1].m_look._tapButton", VIPStore.Open),
        Of<VIPStore>("Cards[0].m_look._buyButton", () => VIPStore.Open(1, 0)),
        Of<VipStoreSkinPurchaseWindow>("m_buyButton", () =>
        {
            VIPStore.Open(3, 0);
            Settle();
            Play($"click {nameof(VIPStore)}.Cards[1].m_look._tapButton");
        }),
        Of<DailySpecialPacksWindow>("m_specialPackItems[1].m_purchaseButton", DailySpecialPacksWindow.Open),
        Of<DailySpecialPacksWindow>("m_massPurchaseButton", DailySpecialPacksWindow.Open),
        Of<FirstPurchaseDailyRewardsWindow>("m_purchaseButton", FirstPurchaseDailyRewardsWindow.Open),
        Of<BattlePassElitePurchaseWindow>(
            "m_purchaseWidget.m_purchaseButton", () => WindowStack.Create().Push<BattlePassElitePurchaseWindow>()),
        Of<IAPStoreOffersWindow>("m_slot.m_buyButton", () =>
        {
            // The offer is unlocked before its window opens.
            IAPStoreState.Instance.GetOfferState(OFFER, true)!.SetUnlocked();
            WindowStack.Create().Push<IAPStoreOffersWindow>(window => window.SlotId = OFFER);
        }),
    ];

    [TestCaseSource(nameof(Buttons))]
    public void EveryButtonInvitesAsOftenAsItIsPressed(string button, Action open)
    {
        // The second press would fail if the first had left a purchase in progress. All windows
        // are cleared before each, so both start alike.
        for (int press = 0; press < 2; press++)
        {
            WindowStack.DestroyWindowStack();
            UI.HideAllWindows();
            Settle();
            open();
            Settle();
            Play($"click {button}");
            Until(() => UI.WindowIsActive<CallToActionMessageWindow>());
            Settle();

            // A tap beside it closes it, and opens nothing.
            Play($"text {INVITATION}.m_message \"Buy in the web store\"");
            // The stroke lands near the left edge, beside the message. It must close the
            // invitation without opening an address.
            Stroke(new Vector2(20, 540));
            Settle();
            Assert.That((UI.WindowIsActive<CallToActionMessageWindow>(), ((NullWindow)Backend.window).openedUrl),
                Is.EqualTo((false, (string?)null)));
        }

        Assert.That((Me.Mail.Count, Me.SimulatedSpentIAPBalance, Me.PendingIAPStack.Count, IAPStoreState.Instance.IsByuingProcessActive),
            Is.EqualTo((0, 0, 0, false)));
    }

    /// <summary>
    /// Puts the window's type name before the path and uses the result as display name too, since
    /// the delegate would tell a reader nothing.
    /// </summary>
    private static TestCaseData Of<T>(string button, Action open) where T : Window =>
        new TestCaseData($"{typeof(T).Name}.{button}", open).SetArgDisplayNames($"{typeof(T).Name}.{button}");
}
