/*
 * Keeps the play button disabled until the checkbox is ticked, and clears the tick on each
 * showing. Playing on stores the configured version of the agreement in the player's data, asks
 * for a save and hides the window. Opening, the first tick by hand, followed links and closing are
 * reported as events.
 */
namespace Game.UI;

/// <summary>The terms of use, which the player must accept before he plays on.</summary>
[StaysOnBack]
public sealed class LicenseWindow : Window
{
    [Serialize] private UIButton2 m_playButton = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private UILabel m_firstText = null!;
    [Serialize] private UICheckbox m_firstCheckbox = null!;
    [Serialize] private UILabelHyperLinker m_hyperLinker = null!;

    /// <summary>The acceptance has been reported, which is done once.</summary>
    private bool hasAccepted;

    public void UpdateState() => m_playButton.isEnabled = m_firstCheckbox.isChecked;

    protected override void OnAwake()
    {
        m_playButton.OnAction = () =>
        {
            EventManager.SendLicenseWindowEvent(EventManager.LicenseWindowEvent.Close);
            // Without a working copy nothing is stored, yet the window still closes. The version
            // must be written before the save is asked for.
            PlayerData.WorkingCopy?.AcceptedVersionOfLicenceAgreement = PlayerSession.Config.ActualVersionOfLicenceAgreement;
            DataSync.SaveSoon();
            Hide();
        };
        m_firstCheckbox.onStateChange = (isChecked, source) =>
        {
            // A tick set by code doesn't count as acceptance, nor does a second tick after the
            // first has been reported.
            if (isChecked && source == UICheckbox.Source.Click && !hasAccepted)
            {
                hasAccepted = true;
                EventManager.SendLicenseWindowEvent(EventManager.LicenseWindowEvent.Accept);
            }

            UpdateState();
        };
        m_hyperLinker.OnClickAction = address =>
        {
            if (address is not null)
                EventManager.SendLicenseWindowEvent(EventManager.LicenseWindowEvent.ReadClick, address);
        };
    }

    protected override void OnShow()
    {
        // The Code source keeps this reset out of the acceptance report.
        m_firstCheckbox.setChecked(false, UICheckbox.Source.Code, tween: false);
        UpdateState();
        m_scroll.ResetPosition();
        EventManager.SendLicenseWindowEvent(EventManager.LicenseWindowEvent.Open);
    }

    protected override void OnFill() => m_firstText.text =
        $"{TextStorage.GetText("Start_UserAgreement_Text")}\n\n{TextStorage.GetText("Start_PrivacyPolicy_Text")}";
}
