namespace Game.UI;

/// <summary>Leads to the privacy policy, and lets the player ask for his data or for its deletion.</summary>
public sealed class PrivacyPolicyWindow : Window
{
    [Serialize] private UIButton2 m_policyButton = null!, m_requestButton = null!, m_deleteButton = null!;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(() => TriggerInput(InputEvent.ButtonBack));
        m_policyButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("privacy_policy_open");
            OpenPolicy();
        };
        m_requestButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("privacy_policy_request");
            EventManager.SendRequestPersonalData();
            Notice.Confirm("PrivacyPolicyWindow_Requested");
        };
        m_deleteButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("privacy_policy_delete");
            EventManager.SendDeletePersonalData();
            Notice.Confirm("PrivacyPolicyWindow_DeletionRequested");
        };
    }

    protected override void OnFill() { }

    /// <summary>Without a page in the web the text in the game is all there is.</summary>
    private static void OpenPolicy()
    {
        if (PlayerSession.Config.PrivacyPolicyUrl is { Length: > 0 } address)
            ApplicationEx.OpenURL(address);
        else
            ModalWindowManager.Instance.AddModalTask<ScrollMessageWindow>(window =>
            {
                window.TitleKey = "Start_PrivacyPolicy";
                window.MessageKey = "Start_PrivacyPolicy_Text";
                window.TextAlignment = TextAlign.Left;
            });
    }
}
