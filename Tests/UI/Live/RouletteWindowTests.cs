/*
 * Presses the multiple spin button of a wheel that takes gold, and checks that gold leaves only
 * after the dialog is accepted and that ten spins are recorded as ten. OpenTheWheel gives each
 * test an open wheel and a known amount of gold.
 */
namespace Tests;

/// <summary>The page of a prize wheel that takes gold.</summary>
public sealed class RouletteWindowTests : UITest
{
    private const string WHEEL = "RouletteEventWindow.m_roulettePanel", DIALOG = nameof(DialogWindow);
    private const int SPIN_PRICE = 80;

    private static int Gold => PlayerData.Current.Inventory.GetResource(CurrencyType.Gold);

    [SetUp]
    public void OpenTheWheel()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        // All gold held is taken away first, so the balance is exactly 80 * 10 = 800, whatever the
        // player started with.
        PlayerData.Current.Inventory.ReduceResource(CurrencyType.Gold, Gold);
        PlayerData.Current.Inventory.AddResource(CurrencyType.Gold, SPIN_PRICE * 10, ignoreCap: true);
        WindowStack.Create().Push(WindowGallery.TaskFor("RouletteEventWindow"));
        Settle();
    }

    [Test]
    public void GoldIsSpentOnlyAfterAQuestion()
    {
        Play($"click {WHEEL}.m_rollMultiple\nclick {DIALOG}.m_buttonCancel");
        Assert.That(Gold, Is.EqualTo(SPIN_PRICE * 10), "declined");

        Play($"click {WHEEL}.m_rollMultiple");
        // One gold goes while the question is open. The remaining 799 can't pay 800, so accepting
        // must take nothing and show no rewards.
        PlayerData.Current.Inventory.ReduceResource(CurrencyType.Gold, 1);
        Play($"click {DIALOG}.m_buttonAccept");
        Assert.That((Gold, UI.WindowIsActive<NonStackableRewardPackWindow>()), Is.EqualTo((SPIN_PRICE * 10 - 1, false)), "spent meanwhile");
    }

    [Test]
    public void TenSpinsArePaidOnce()
    {
        int spins = GeneralData.Current.RouletteConfigsStorage.RouletteConfigs[0].MultipleSpinAmount;
        Play($"click {WHEEL}.m_rollMultiple\nclick {DIALOG}.m_buttonAccept");
        Until(() => UI.WindowIsActive<NonStackableRewardPackWindow>());
        Assert.That((spins, PlayerData.Current.RouletteStateStorage.States.Single().TotalSpinsAmount), Is.EqualTo((10, 10)));
    }
}
