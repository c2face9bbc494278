/*
 * Drives two pop-ups from the lobby: the warning that a currency has reached its cap, and the
 * offer that leads to a web store. In the first test each step builds on the tick and the day left
 * by the step before, so the order of grants, clicks and days matters. The second test reads which
 * address the window backend has been asked to open, after a tap elsewhere and after a press of
 * the button.
 */
namespace Tests;

/// <summary>The pop-ups that inventory and prices ask for, with the real tables and windows.</summary>
public sealed class ItemPopUpTests : UITest
{
    private const int DAY = 86400;
    private const string WARNING = nameof(InventoryCapWarningWindow), OFFER = nameof(CallToActionMessageWindow);

    private static InventoryCapWarningWindow Warning => UI.GetWindow<InventoryCapWarningWindow>();

    [SetUp]
    public void OpenStartPage()
    {
        // A whole multiple of a day, so the time that the test itself takes cannot carry it past
        // the day's end; PassADay does that on purpose.
        TimeManager.SetTime(20_000 * DAY);
        PlayerStart.Begin();
        Enter(GameState.Lobby);
    }

    [Test]
    public void ATickedCapWarningComesOnceADayUntilItIsUnticked()
    {
        Assert.That(WarnsAtTheCap(), Is.True);
        Assert.That(((UILabel)Dev.Find($"{WARNING}.m_text")!).text, Does.StartWith("Autopilot reels").And.Contains("999"));
        Play($"click {WARNING}.m_button");
        Assert.That(WarnsAtTheCap(), Is.True, "not ticked");
        Play($"click {WARNING}.m_checkbox\nclick {WARNING}.m_button");
        Assert.That(WarnsAtTheCap(), Is.False, "ticked");

        PassADay();
        Assert.That((WarnsAtTheCap(), ((UICheckbox)Dev.Find($"{WARNING}.m_checkbox")!).isChecked),
            Is.EqualTo((true, true)), "the next day");
        Play("key Escape");
        Assert.That(WarnsAtTheCap(), Is.False, "the tick holds on");

        PassADay();
        // Called for its effect alone: it brings the window up, so that the box, still ticked, can
        // be cleared.
        WarnsAtTheCap();
        Play($"click {WARNING}.m_checkbox\nclick {WARNING}.m_button");
        Assert.That(WarnsAtTheCap(), Is.True, "unticked");
    }

    [Test]
    public void TheWebStoreOpensOnlyFromItsButton()
    {
        var config = new ClientConfig { RedirectPurchaseToExternalSourceCondition = "1" };
        config.RedirectPurchaseToExternalMessage[Language.English] = "Buy in the web store";
        config.RedirectPurchaseToExternalButtonLink[Language.English] = "https://shop.example/buy";
        Assert.That(IAPPrice.IsXSolla(), Is.False);
        GameCore.Instance!.Session = new LogicSession { ClientConfig = config };
        Assert.That(IAPPrice.IsXSolla(), Is.True);

        IAPPrice.ShowXSolla();
        Settle();
        Play($"text {OFFER}.m_message \"Buy in the web store\"");
        // A stroke of one point near the left edge, away from the button, must leave the address
        // unopened.
        Stroke(new Vector2(20, 540));
        Settle();
        Assert.That(((NullWindow)Backend.window).openedUrl, Is.Null);

        IAPPrice.ShowXSolla();
        Settle();
        Play($"click {OFFER}.m_button");
        Assert.That(((NullWindow)Backend.window).openedUrl, Is.EqualTo($"https://shop.example/buy?user-id={PlayerSession.ClientId}"));
    }

    private static bool WarnsAtTheCap()
    {
        // Far above the 999 that the warning names, so one grant reaches the cap whatever was held
        // before.
        Play($"run give {CurrencyStorage.Const.RaidTicketCurrencyId} 10000");
        return Warning.IsActive();
    }

    private static void PassADay() => TimeManager.SetTime(TimeManager.CurrentTimeGMT0 + DAY);
}
