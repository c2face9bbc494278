namespace Game.UI;

/// <summary>Asks for the player's new name. The first change is free.</summary>
public sealed class ChangeNameWindow : Window
{
    [Serialize] private TextInput m_name = null!;
    [Serialize] private UIButton2 m_buyButton = null!;
    [Serialize] private UILabel m_price = null!, m_warning = null!;

    /// <summary>Tells the price. On the button it would seem to ask once more for the name that was just taken.</summary>
    [Serialize] private SceneObject m_nextChange = null!;

    /// <summary>Stands where the warnings do, until the player types again.</summary>
    [Serialize] private SceneObject m_done = null!;

    private string m_currentName = "";
    private bool m_changing, m_containsProfanity;

    public Action? OnChanged { get; set; }

    private static PlayerData Me => PlayerData.Current;
    private static SyncPriceBase Price => GeneralData.Current.Misc.ChangeNameGoldPrice;

    /// <summary>The player is being asked for the price or offered the gold that he lacks, or that pop-up is about to come.</summary>
    private static bool IsAsking => ModalWindowManager.Instance.HasAdmitted(static task => task is WindowTask);

    public void UpdateContent()
    {
        m_containsProfanity = false;
        m_name.value = m_currentName = Me.Name ?? "";
        string price = Price.GetPriceString();
        m_price.text = Me.ChangedNameFirstTime ? price : "";
        m_nextChange.SetActive(Me.ChangedNameFirstTime);
        Warn(Me.ChangedNameFirstTime ? null : "ChangeNameWindow_Warning", price);
    }

    /// <summary>Takes the name and saves it; the chat hears of it when the server has it.</summary>
    public void ChangeName(string name)
    {
        string? former = Me.Name;
        Me.Name = name;
        Me.ChangedNameFirstTime = true;

        // Linking an account takes its suggestion over, which must not undo what the player has chosen and perhaps paid for.
        SocialNetworkUserData.SocialService_PlayerName = "";
        EventManager.SendNameChanged(former, name);
        DelegateTask.Run(Announce(name));
        UpdateContent();
        m_done.SetActive(true);
        OnChanged?.Invoke();
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        OnBackgroundClick(Close);
        m_name.changed += OnInputChanged;
        m_name.focusChanged += () =>
        {
            if (!m_name.focused && !m_containsProfanity)
                m_name.value = m_currentName;
        };
        m_buyButton.OnAction = Buy;
    }

    protected override void OnShow() => m_changing = false;

    protected override void OnFill()
    {
        m_name.limit = PlayerSession.Config.NameMaxLength;
        UpdateContent();
    }

    protected override Action? GetChoice()
    {
        string typed = m_name.value;
        return typed == Me.Name ? null : () => m_name.value = typed;
    }

    private static IEnumerator Announce(string name)
    {
        yield return DataSync.CommitAndWait();
        if (ChatObserverTask.ChatClient is { } chat && chat.IsReadyForChat())
            chat.ProcessPlayerNicknameChange(PlayerSession.ClientId, name);
    }

    protected override void OnAfterHide() => OnChanged = null;

    [Sample]
    private static void First(ChangeNameWindow window) => Me.ChangedNameFirstTime = false;

    [Sample]
    private static void Later(ChangeNameWindow window)
    {
        Me.ChangedNameFirstTime = true;
        Me.Name = "WWWWWWWWWWWWWWWWWWWW";
    }

    private void OnInputChanged()
    {
        string typed = m_name.value;
        m_containsProfanity = typed.Contains(' ') || StringUtils.ContainsDirtyWord(typed);
        if (m_containsProfanity)
        {
            Warn("ChangeNameWindow_Profanity");
            return;
        }

        string name = Names.GetPlayerNameValidated(typed);
        if (name != typed)
            m_name.value = name;
        Warn(null);
        if (name.Length > 0)
            m_currentName = name;
    }

    private void Buy()
    {
        // A tap that was still on its way when the server answered would ask for the same name again.
        if (m_changing || m_containsProfanity || IsAsking)
            return;

        if (Me.ChangedNameFirstTime && m_currentName == Me.Name)
        {
            Warn("ChangeNameWindow_SameName");
            return;
        }

        m_changing = true;
        Warn("ChangeNameWindow_Wait");

        // What is typed while the server looks has not been checked.
        string name = m_currentName;
        Func<bool> isAwaited = Ask();
        var check = new PlayerWithNameExistsRequestTask(name);
        check.OnCompletedCallback = _ =>
        {
            // Whoever has closed the window has thought better of it.
            if (isAwaited())
                OnChecked(check, name);
        };
        check.Run();
    }

    private void OnChecked(PlayerWithNameExistsRequestTask check, string name)
    {
        m_changing = false;
        if (!check.IsSuccess)
            Warn("ChangeNameWindow_Error");
        else if (check.Exists && name != Me.Name)
            Warn("ChangeNameWindow_NameAlreadyExists");
        else if (!Me.ChangedNameFirstTime)
            ChangeName(name);
        else
        {
            Warn(null);
            PaymentQuestion.AskIfDear(Price, () => Pay(name), "ChangeNameWindow_Confirmation", name);
        }
    }

    private void Pay(string name)
    {
        if (name != Me.Name && UIHelper.CheckPriceAndShowOffer(Price) && Price.Charge().ResultType == CheckoutResultType.Success)
            ChangeName(name);
    }

    private void Warn(string? key, params object[] args)
    {
        m_done.SetActive(false);
        m_warning.SetTextById(key, args);
    }
}
