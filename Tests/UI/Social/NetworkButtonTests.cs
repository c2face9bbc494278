/*
 * Opens the player's profile with and without an account of the games network and reads whether
 * the network button is enabled.
 */
namespace Tests;

/// <summary>The profile's button for the games network of the device.</summary>
public sealed class NetworkButtonTests : UITest
{
    [TestCase(null, ExpectedResult = true, TestName = "an account can be attached")]
    [TestCase("somebody", ExpectedResult = false, TestName = "achievements that no network shows are grey")]
    public bool ItCanBePressed(string? account)
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        // The observer's data is replaced before the window is pushed, so that the button is set
        // up from the account of the case.
        SocialDataObserverTask.Data = new SocialAggregator { platformId = account };
        WindowStack.Create().Push<PlayerProfileWindow>();
        Settle();
        return ((UIButton2)Dev.Find($"{nameof(PlayerProfileWindow)}.m_googlePlayWidget.m_button")!).isEnabled;
    }
}
