/*
 * Plays the blueprint lesson in the hangar from its first light to the open purchase window. The
 * event and the reset lesson must be in place before the hangar is entered.
 */
namespace Tests;

public sealed class BlueprintLessonTests : GameTest
{
    private const int WINDLASS = 15658, DAY = 24 * 3600;

    /// <summary>A player who closes the menu is led to it again, and nothing is paid for him.</summary>
    [Test]
    public void TheLessonLeadsToThePurchaseAndNoFurther()
    {
        GameplayEvent market = SampleEvents.Run(EventActivity.ShipsFactory);
        market.Type = EventType.BlueprintPurchase;
        // The event began a day ago and lasts 2880 minutes, so it is halfway through.
        market.StartUnixTime = TimeManager.CurrentTimeGMT0 - DAY;
        market.DurationMin = 2 * DAY / 60;
        Me.Tutorial.Reset(TutorialType.BlueprintPurchase);
        Enter(GameState.Hangar);
        UI.GetWindow<FleetWindow>().SelectShip(WINDLASS);

        Play("""
            click lesson:light
            wait ShortcutMenuWindow
            sleep 2
            key Escape
            gone ShortcutMenuWindow
            click lesson:light
            wait ShortcutMenuWindow
            click lesson:light
            wait IAPContextPurchaseWindow
            """);

        // The lesson must count as completed while the purchase window is still open and nothing
        // in it has been clicked.
        Until(() => Me.Tutorial.IsCompleted(TutorialType.BlueprintPurchase));
        Assert.That(OpenWindows, Does.Contain(nameof(IAPContextPurchaseWindow)));
    }
}
