/*
 * Checks whether a group page opens in the installed app or in the browser. The app lookup and the
 * link opener are replaced by delegates, and whichever way the profile window takes leaves its
 * address behind for the result.
 */
namespace Tests;

/// <summary>Where a page of the game's group opens.</summary>
public sealed class GroupPageTests : EngineTest
{
    private const string PAGE = "https://example.org/a?b=c";
    /// <summary>
    /// The page's address is percent-encoded, so that its own ? and = stay inside the href
    /// parameter.
    /// </summary>
    private const string IN_THE_APP = "fb://facewebmodal/f?href=https%3A%2F%2Fexample.org%2Fa%3Fb%3Dc";

    /// <summary>
    /// 3002850 is enough for the app and one less is not.
    /// </summary>
    [TestCase(true, 3002850, ExpectedResult = IN_THE_APP)]
    [TestCase(false, 3002850, ExpectedResult = PAGE, TestName = "the browser is asked for")]
    [TestCase(true, 3002849, ExpectedResult = PAGE, TestName = "the app is too old for pages")]
    [TestCase(true, null, ExpectedResult = PAGE, TestName = "there is no app")]
    public string? TheAppIsPreferredWhereItCan(bool tryViaApp, int? version)
    {
        string? link = null;
        // A null version stands for a missing app: the lookup throws, and the page must still
        // open.
        InstalledApps.VersionCodeOf = package => version ?? throw new ArgumentException(package);
        InstalledApps.OpenLink = opened => link = opened;
        PlayerProfileWindow.OpenFacebookGroup(PAGE, tryViaApp);
        // If the app's link was not opened, the address is the one handed to the window backend.
        return link ?? ((NullWindow)Backend.window).openedUrl;
    }
}
