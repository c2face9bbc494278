/*
 * Collects the tagged forms of the registered windows into one dictionary when constructed, and
 * Init adds those of further windows. GetForm looks there first and then, for tags of windows that
 * rebuild their controls, searches the window itself on each call. SetEnabled, IsActive and Focus
 * by tag go through GetForm, while Show, Hide and DeactivateCheckedState see the stored forms
 * alone. UICore.Instance must be set before a window is registered or searched.
 */
using static Game.UI.Tag_UIForm;

namespace Game.UI;

/// <summary>Reaches the controls of any window by their tags: for the tutorial and the feature switches.</summary>
public sealed class UIFormManager
{
    // These windows make their tagged controls anew, so they are searched at every request.
    private static readonly (Predicate<Tag_UIForm> Fits, Type Window)[] s_searchedLive =
    [
        (Named("Briefing_"), typeof(BriefingWindow)),
        (Named("CampaignBriefing_"), typeof(CampaignBriefingWindow)),
        (Named("DeckWindow_Slot"), typeof(DeckWindow)),
        (Between(Containers_PurchaseButton, Containers_PurchasePackButton), typeof(ContainersWindow)),
        (Named("FleetWindow_"), typeof(FleetWindow)),
        (Named("ShipWindow_"), typeof(ShipWindow)),
        (Named("ShortcutMenu_"), typeof(ShortcutMenuWindow)),
        (Named("SelectArena_"), typeof(SelectArenaWindow)),
        (Named("SelectTrials_"), typeof(SelectTrialsWindow)),
        (Named("SelectCrusade_"), typeof(SelectCrusadeWindow)),
        (Between(QuestsWindow_Slot01, QuestsWindow_Slot03), typeof(QuestsWindow)),
        (Between(MissionsWindow_Slot01, MissionsWindow_Slot03), typeof(StartMissionCheatWindow)),
        (Between(Episodes_Ep1_Normal, Episodes_Ep1_Side), typeof(EpisodesWindow)),
    ];

    /// <summary>
    /// The constructor keeps these out of the dictionary, because GetForm stops at a stored entry
    /// and would go on returning the control that was there at the start. Init goes by its own
    /// filter and does not consult this list.
    /// </summary>
    private static readonly Predicate<Tag_UIForm>[] s_neverStored =
    [
        Between(Briefing_BattleButton, Briefing_RulesButton),
        Between(CampaignBriefing_NormalBattleButton, CampaignBriefing_RulesButton),
        Between(ShortcutMenu_BuyButton, ShortcutMenu_BuyButton),
        Between(Containers_PurchaseButton, Containers_PurchasePackButton),
    ];

    /// <summary>
    /// The order decides who keeps a shared tag: BattleHud, being first, wins over a later window.
    /// </summary>
    private static readonly Type[] s_registeredWindows =
    [
        typeof(BattleHud), typeof(StatusPanel), typeof(LobbyWindow), typeof(CampaignPanel), typeof(EquipWindow), typeof(DialogWindow),
        typeof(MessageWindow), typeof(AddExpWindow), typeof(RaidResultWindow), typeof(GameModeUnlockedWindow), typeof(ArenaWindow),
        typeof(DeckWindow), typeof(BriefingWindow), typeof(CampaignBriefingWindow), typeof(ShortcutMenuWindow), typeof(ContainersWindow),
    ];

    private readonly Dictionary<Tag_UIForm, Form> m_forms = [];

    public UIFormManager()
    {
        foreach (Type type in RegisteredWindows)
            Register(UICore.Instance.GetWindow(type), tag => !s_neverStored.Any(fits => fits(tag)));
    }

    /// <summary>The windows whose tags are collected once, at the start.</summary>
    public static IReadOnlyList<Type> RegisteredWindows => UICore.ShipCollectedFxTest ? [] : s_registeredWindows;

    /// <summary>
    /// A null filter admits every tag, and GetWindow makes the window if it does not exist yet.
    /// </summary>
    public bool Init<T>(Predicate<Tag_UIForm>? tagFilter = null) where T : Window
    {
        Register(UICore.Instance.GetWindow<T>(), tagFilter);
        return true;
    }

    public Form? GetForm(Tag_UIForm tag)
    {
        // A stored entry settles the answer even when Alive gives null; the window is not searched
        // then.
        if (m_forms.TryGetValue(tag, out Form? form))
            return form.Alive();

        // The last fitting entry wins, so a tag starting with ShipWindow_ leads to ShipWindow
        // unless a later entry fits too. With no match the default tuple has a null Window.
        Type? window = s_searchedLive.LastOrDefault(entry => entry.Fits(tag)).Window;
        return window is null ? null : GameTags.Get<Tag_UIForm, Form>(UICore.Instance.GetWindow(window), tag).Alive();
    }

    /// <param name="colliderOnly">Leaves the look as it is.</param>
    public void SetEnabled(Tag_UIForm buttonTag, bool enabled, bool colliderOnly)
    {
        if (GetForm(buttonTag) is not { } form)
            return;

        // The collider below is switched in either case: the form's own, or else that of a
        // UIFormEventListener among its children.
        if (!colliderOnly && form is IEnableable control)
            control.isEnabled = enabled;
        (form.Get<Collider>() ?? form.InChildren<UIFormEventListener>()?.Get<Collider>())?.enabled = enabled;
    }

    /// <summary>
    /// Reads the dictionary directly, so a tag that only the live search can find has no effect
    /// here or in the two methods below.
    /// </summary>
    public void Show(Tag_UIForm buttonTag) => UIHelper.SetActiveIfNotNull(m_forms.GetValueOrDefault(buttonTag), true);

    public void Hide(Tag_UIForm buttonTag) => UIHelper.SetActiveIfNotNull(m_forms.GetValueOrDefault(buttonTag), false);

    public void DeactivateCheckedState(Tag_UIForm buttonTag) =>
        (m_forms.GetValueOrDefault(buttonTag) as UIButton2)?.PlayAnimation(UICheckbox.EVT_DEACTIVATE);

    /// <summary>Whether the control is shown and at rest.</summary>
    public bool IsActive(Tag_UIForm tag) => GetForm(tag) is { live: true } form && !form.IsAnimationPlaying();

    public void Focus(Tag_UIForm buttonTag, FocusEffectType effectType, float scale) =>
        Focus(buttonTag, Vector3.zero, effectType, hideOnAnyClick: false, blackout: true, scale);

    public void Focus(Tag_UIForm buttonTag, Vector3 offset, FocusEffectType effectType, bool hideOnAnyClick, bool blackout, float scale)
    {
        // A missing form is logged here, whereas the overload that takes a form passes over null
        // in silence.
        if (GetForm(buttonTag) is { } form)
            Focus(form, offset, effectType, hideOnAnyClick, blackout, scale);
        else
            KzLog.Warning($"uiForm == null. {buttonTag}");
    }

    public void Focus(Form? uiForm, Vector3 offset, FocusEffectType effectType, bool hideOnAnyClick, bool blackout, float scale)
    {
        // Tested before Open, so that no focus window appears without a form to point at.
        if (uiForm)
            FocusWindow.Open().SetUIForm(uiForm, effectType, offset)?.Configure(scale, hideOnAnyClick, blackout);
    }

    private static Predicate<Tag_UIForm> Named(string prefix) => tag => tag.ToString().StartsWith(prefix, StringComparison.Ordinal);

    /// <summary>
    /// Both ends count, and enum values are compared, not names: a member valued between
    /// QuestsWindow_Slot01 and QuestsWindow_Slot03 falls into that range.
    /// </summary>
    private static Predicate<Tag_UIForm> Between(Tag_UIForm first, Tag_UIForm last) => tag => tag >= first && tag <= last;

    private void Register(Window window, Predicate<Tag_UIForm>? tagFilter)
    {
        foreach ((Tag_UIForm tag, Form? form) in GameTags.Get<Tag_UIForm, Form>(window, tagFilter))
        {
            // Null stands for an empty member or a control of another type. TryAdd keeps the form
            // that came first, so the message can read m_forms[tag].
            if (form is not null && !m_forms.TryAdd(tag, form))
                KzLog.Error($"The tag {tag} is borne in {m_forms[tag].InParents<Window>(inactive: true)?.name} and in {window.name}");
        }
    }
}
