/*
 * Fills a caption and a button from the session's config and, on a claim, opens the link that the
 * config holds for the current language. OnInit wires the buttons, OnFill writes the texts, and
 * ClaimOffer reads the link only when the button is pressed. The close button and a tap on the
 * background close the window without sending the claim event.
 */
namespace Game.UI;

/// <summary>Advertises the web store, in the words and with the link that the server sends.</summary>
[StaysOnBack]
public sealed class WebStorePromoOfferWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UILabel m_caption = null!, m_buttonText = null!;
    [Serialize] private UIButton2 m_claimButton = null!, m_closeButton = null!;

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static ClientConfig SessionClientConfig => PlayerSession.Config;

    /// <summary>Only such links leave the game; the text comes from outside.</summary>
    internal static bool IsWebLink(string link) =>
        Uri.TryCreate(link, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps);

    protected override void OnInit()
    {
        OnBackgroundClick(Close);
        m_closeButton.OnAction = Close;
        m_claimButton.OnAction = ClaimOffer;
    }

    protected override void OnFill()
    {
        UIHelper.SetTextIfNotNull(m_caption, SessionClientConfig.XsollaPromoOfferCaption);
        UIHelper.SetTextIfNotNull(m_buttonText, SessionClientConfig.XsollaPromoOfferClaimButton);
    }

    /// <summary>
    /// The sample puts its texts into the session's config, because OnFill reads them from nowhere
    /// else.
    /// </summary>
    [Sample]
    private static void Typical(WebStorePromoOfferWindow window)
    {
        SessionClientConfig.XsollaPromoOfferCaption = new LocalizedString
        {
            localizedStrings = new()
            {
                [Language.English] = "The harbour has a second counter. Some packs cost less there.",
                [Language.German] = "Der Hafen hat eine zweite Theke. Manche Pakete kosten dort weniger.",
            },
        };
        SessionClientConfig.XsollaPromoOfferClaimButton = new LocalizedString
        {
            localizedStrings = new()
            {
                [Language.English] = "Have a look",
                [Language.German] = "Mal ansehen",
            },
        };
    }

    private void ClaimOffer()
    {
        // Sent before the link is checked, so a press counts even when no page opens.
        EventManager.SendXsollaPromoClaimClick();
        string link = SessionClientConfig.XsollaPromoOfferClaimLink.GetStringForCurrentLanguage();
        // A relative link doesn't parse as an absolute one, and a mailto: link fails on its
        // scheme; the window closes all the same.
        if (IsWebLink(link))
            ApplicationEx.OpenURL(link);
        Close();
    }
}
