/*
 * Founds a clan from a name, a message and an open or closed choice, and in the subclass changes
 * or leaves an existing one. OnShow writes the starting values through Fill, edits of the text
 * pass through Clean, and RefreshAcceptButton decides whether the form can be sent. Accept leads
 * to Submit, at once for an update, but only after a confirmation and a price check for a new
 * clan. The settings window takes its text, its comparison and its read-only state from ClanInfo,
 * so that has to be set before it is shown.
 */
namespace Game.UI;

/// <summary>Founds a clan: its name, what it says of itself, and whether everybody may join.</summary>
public class CreateClanWindow : Window
{
    [Serialize] private UICheckbox m_publicClanCheckbox = null!, m_privateClanCheckbox = null!;
    [Serialize] private TextInput m_clanNameInput = null!, m_clanMessageInput = null!;
    [Serialize] private UIButton2 m_acceptButton = null!;

    /// <summary>Says in the button's place who may change the clan.</summary>
    [Serialize] private SceneObject m_leaderOnly = null!;

    /// <summary>
    /// True while Clean writes its own result back, so that a change event raised by that write
    /// returns at once.
    /// </summary>
    private bool m_isCleaning;

    /// <summary>The clan that is changed.</summary>
    public PlayerClanDescription? ClanInfo { get; set; }

    /// <summary>Called when the player goes back.</summary>
    public Action? OnClose { get; set; }

    /// <summary>
    /// Decides how the form is filled, when it can be accepted, whether a price is asked and what
    /// the request does.
    /// </summary>
    protected virtual CreateClanOrChangeParametersTask.Mode CurrentMode => CreateClanOrChangeParametersTask.Mode.Create;

    private bool IsCreating => CurrentMode == CreateClanOrChangeParametersTask.Mode.Create;
    /// <summary>
    /// Read from the private box alone, so the two boxes have to be kept opposite, as Fill does.
    /// </summary>
    private ClanType ClanType => m_privateClanCheckbox.isChecked ? ClanType.Closed : ClanType.Open;
    private string ClanMessage => m_clanMessageInput.value;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            // Only the way back calls this. Submit closes the window without it.
            OnClose?.Invoke();
            Close();
        });
        m_acceptButton.OnAction = Accept;
        foreach (TextInput input in new[] { m_clanNameInput, m_clanMessageInput })
            input.changed += () => Clean(input);
        foreach (UICheckbox choice in new[] { m_publicClanCheckbox, m_privateClanCheckbox })
        {
            choice.onStateChange += (_, source) =>
            {
                // Changes made by code don't refresh the button here; Fill does it itself once
                // both boxes are set.
                if (source != UICheckbox.Source.Code)
                    RefreshAcceptButton();
            };
        }
    }

    protected override void OnShow()
    {
        RemoteConfig limits = GeneralData.Current.RemoteConfig;
        m_clanNameInput.limit = limits.ClanNameMaxLength;
        m_clanMessageInput.limit = limits.ClanMessageMaxLength;
        // Without ClanInfo an update form starts empty and open, since a missing type doesn't
        // equal Closed.
        if (IsCreating)
            Fill("", "", isClosed: false);
        else
            Fill(ClanInfo?.Name ?? "", ClanInfo?.Message ?? "", ClanInfo?.ClanType == ClanType.Closed);
    }

    protected override Action? GetChoice()
    {
        // Copied now, because the returned action may run when the inputs hold something else. In
        // update mode the accept button is off when nothing differs from ClanInfo or the name is
        // blank, and then there is nothing to bring back.
        string name = m_clanNameInput.value;
        string message = m_clanMessageInput.value;
        bool isClosed = m_privateClanCheckbox.isChecked;

        // What nobody has changed here may have been changed elsewhere.
        return !IsCreating && !m_acceptButton.isEnabled ? null : () => Fill(name, message, isClosed);
    }

    /// <summary>
    /// Needs the boxes filled first, as it hides the one that isn't checked. For a closed clan
    /// shown read-only, the public box disappears and the private one stays.
    /// </summary>
    protected void SetReadOnly(bool isReadOnly)
    {
        m_acceptButton.obj.SetActive(!isReadOnly);
        m_leaderOnly.SetActive(isReadOnly);

        // A choice that nobody can make isn't offered: what holds stands there alone.
        foreach (UICheckbox choice in new[] { m_publicClanCheckbox, m_privateClanCheckbox })
            choice.obj.SetActive(!isReadOnly || choice.isChecked);
        // Without its collider a part stays visible but no longer takes taps.
        foreach (Component part in new Component[] { m_clanNameInput, m_clanMessageInput, m_publicClanCheckbox, m_privateClanCheckbox })
            part.Get<Collider>()?.enabled = !isReadOnly;
    }

    [Sample]
    private static void Typical(CreateClanWindow window) => SampleClans.NoClan();

    private void Fill(string name, string message, bool isClosed)
    {
        m_clanNameInput.value = name;
        m_clanMessageInput.value = message;
        m_publicClanCheckbox.setChecked(!isClosed, tween: false);
        m_privateClanCheckbox.setChecked(isClosed, tween: false);
        // Comes last, when all four controls hold their new values. A refresh caused by an earlier
        // write compares a half-filled form.
        RefreshAcceptButton();
    }

    private void Clean(TextInput input)
    {
        if (m_isCleaning)
            return;

        // Tabs and line breaks are dropped, not replaced by spaces: "a", a tab and "b" become
        // "ab". The word filter runs afterwards, so a word split by such a character is whole
        // again when it is checked.
        string text = string.Concat(input.value.Where(letter => letter is not ('\t' or '\n' or '\r')));
        StringUtils.ReplaceDirtyWords(ref text);
        if (text != input.value)
        {
            m_isCleaning = true;
            input.value = text;
            m_isCleaning = false;
        }

        RefreshAcceptButton();
    }

    private void RefreshAcceptButton()
    {
        // A name of spaces alone doesn't count.
        bool isValid = !string.IsNullOrWhiteSpace(m_clanNameInput.value);
        // Any one difference is enough. With the name and message untouched, switching an open
        // clan to closed enables the button, and switching it back disables it. Without ClanInfo
        // each comparison is with null and the form counts as changed.
        bool hasChanged = m_clanNameInput.value != ClanInfo?.Name || ClanMessage != ClanInfo?.Message || ClanType != ClanInfo?.ClanType;
        m_acceptButton.isEnabled = isValid && (IsCreating || hasChanged);
    }

    private void Accept()
    {
        // A change costs nothing here and isn't confirmed, so it goes straight to the server.
        if (!IsCreating)
        {
            new DelegateTask(Submit()).Run();
            return;
        }

        ResourcePrice price = GeneralData.Current.Clans.CreatePrice;
        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "ClanWindow_CreateConf";
            dialog.OnAcceptClick = Pay;
            dialog.SetParams(price.GetPriceString());
        });

        void Pay()
        {
            // Sends nothing unless the price check succeeds. Submit reads the inputs when it
            // starts to run, which is after the confirmation.
            if (UIHelper.CheckPriceAndShowOffer(price))
                new DelegateTask(Submit()).Run();
        }
    }

    private IEnumerator Submit()
    {
        var task = new CreateClanOrChangeParametersTask(m_clanNameInput.value, ClanMessage, ClanType) { CurrentMode = CurrentMode };
        yield return task;
        // A name already in use leaves the window open with its text, so that the player can try
        // another. The other outcomes, failures included, end in Close.
        if (task.ResponseCode == ServerResponseCodes.ExistingNameUsed)
        {
            Notice.Queue("ClanSettingsWindow_ExistingName");
            yield break;
        }

        // The page behind doesn't show all that can be changed, so it would look the same whether it was done or not.
        if (task.ResponseCode != ServerResponseCodes.OK)
            Notice.Queue("Common_RequestFailed");
        else if (!IsCreating)
            Notice.Confirm("ClanSettingsWindow_Saved");
        Close();
    }
}

/// <summary>The same form over the player's own clan. Only its leader can change it, and everybody can leave from here.</summary>
public sealed class ClanSettingsWindow : CreateClanWindow
{
    [Serialize] private UIButton2 m_leaveClanButton = null!;
    [Serialize] private ClanBonusesWidget m_bonuses = null!;

    protected override CreateClanOrChangeParametersTask.Mode CurrentMode => CreateClanOrChangeParametersTask.Mode.Update;

    protected override void OnInit()
    {
        base.OnInit();
        m_leaveClanButton.OnAction = () =>
        {
            // Taken before Close, so that leaving doesn't depend on what ClanInfo holds once the
            // window is closed.
            PlayerClanDescription? clan = ClanInfo;
            Close();
            if (clan != null)
                ModalWindowManager.Instance.AddModalTask(new LeaveClanTask(clan));
        };
    }

    protected override void OnShow()
    {
        // Has to come before SetReadOnly, which looks at the boxes that this fills.
        base.OnShow();
        m_bonuses.UpdateContent();
        // Without ClanInfo the role is null, which isn't Leader, so the form is read-only.
        SetReadOnly(ClanInfo?.Role != ClanMemberRole.Leader);
        StartRoutine(ClanEnd.Follow(this));
    }

    [Sample]
    private static void Leader(ClanSettingsWindow window) => window.ClanInfo = SampleClans.Clan();

    [Sample]
    private static void Member(ClanSettingsWindow window) => window.ClanInfo = SampleClans.Clan(ClanMemberRole.Member);
}
