/*
 * Counts what waits for the player, writes it to the panel's badges, and opens and closes the
 * drop-out menu. UpdateNotifications does the full recount; opening the menu runs it, and so does
 * PollFactory when the factory's count changes. The player's way of opening and closing runs
 * through ToggleDropoutMenu, which flips m_dropoutActive and starts a fade, and TryCloseOverPage
 * calls it only while that flag is set. ResetDropoutMenu and HideDropoutMenu work at once, without
 * a fade. BindDropoutMenu connects the menu's entries and has to run before they can answer
 * clicks.
 */
namespace Game.UI;

// Badges, and the menu that drops out of the panel.
public sealed partial class StatusPanel
{
    private const float FADE_SECONDS = 0.2f;

    [Serialize, GameTag(Tag_UIForm.StatusPanel_DropoutMenu)] private Form m_dropoutMenu = null!;
    [Serialize] private UIButton2 m_dropoutMenuButton = null!;
    [Serialize] private SceneObject? m_dropoutNotifParent;
    [Serialize] private List<SceneObject> m_activeEffects = [];
    [Serialize] private DropoutPositionsVariant m_dropoutButtonPosVariant = new(), m_dropoutPosVariant = new();

    [Serialize, GameTag(Tag_UIForm.StatusPanel_FleetButton)] private UIButton2 m_fleetButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_QuestsButton)] private UIButton2 m_questsButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_RatingButton)] private UIButton2 m_leaderboardButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_FriendsButton)] private UIButton2 m_friendsButton = null!;
    [Serialize] private UIButton2 m_inventoryButton = null!;
    [Serialize, GameTag(Tag_UIForm.StatusPanel_ShipsFactoryButton)] private UIButton2 m_shipsFactoryButton = null!;

    [Serialize] private NotificationWidget? m_dropoutMenuNotif, m_fleetNotif, m_questsNotif, m_achievementsNotif, m_shipsFactoryNotif;
    [Serialize] private NotificationWidget? m_backNotif, m_signInNotif, m_eventSignInNotif, m_firstPurchaseRewardsNotif,
        m_topAchievementsNotif;

    /// <summary>
    /// Changes at the moment of the toggle, while the menu's object stays active until the fade-out
    /// ends. Ask this flag, not the object, whether the menu is open.
    /// </summary>
    private bool m_dropoutActive;

    public void UpdateNotifications()
    {
        m_areBadgesStale = false;
        // A disabled button counts as 0 without asking the helper, so no badge draws the player to
        // something that can't be opened.
        int fleet = m_fleetButton.isEnabled ? UIHelper.GetFleetNotifCount() : 0;
        int quests = m_questsButton.isEnabled ? UIHelper.GetQuestNotifCount() : 0;
        bool isFactoryWaiting = m_shipsFactoryButton.isEnabled && UIHelper.GetFactoryNotifCount() > 0;
        DisableDroputButton();
        if (IsDropoutButtonHidden())
            CloseDropoutMenu();

        // These lessons point elsewhere, and nothing else should call for attention.
        int stage = Lessons.IsStarted(TutorialType.Quest) ? Lessons.GetStage(TutorialType.Quest) : -1;
        // The stage is -1 while the quest lesson isn't running, so it matches neither test. Stage
        // 0 silences quests and fleet, stage 1 only the quests, and the AddExp lesson only the
        // quests.
        if (Lessons.IsStarted(TutorialType.AddExp) || stage is 0 or 1)
            quests = 0;
        if (stage == 0)
            fleet = 0;

        // In the hangar the player already looks at the fleet, so a count of 3 shows as 0 there.
        m_fleetNotif?.SetValue(State == GameState.Hangar ? 0 : fleet);
        m_questsNotif?.SetValue(quests);
        m_achievementsNotif?.SetValue(0);
        m_shipsFactoryNotif?.SetValue(isFactoryWaiting && State != GameState.Factory);
        m_dropoutMenuNotif?.SetValue(0);
        // Without player data these three badges keep their last values instead of falling to 0.
        if (PlayerData.WorkingCopy is { } player)
        {
            m_signInNotif?.SetValue(player.DailyRewardGridState.CanClaim() ? 1 : 0);
            m_eventSignInNotif?.SetValue(player.DailyNewbiesRewardState.NotificationAvailable);
            m_firstPurchaseRewardsNotif?.SetValue(player.FirstGoldPurchaseRewardsState.AvailableRewards);
        }

        m_topAchievementsNotif?.SetValue(UIHelper.GetAchievementsNotifCount());
        UpdateBackNotifications();
    }

    /// <summary>Leaves the menu for the quests, if the player's level allows them.</summary>
    public void OpenQuests() => UIHelper.ShowDailyQuests(() =>
    {
        UpdateNotifications();
        CloseDropoutMenu();
    });

    public void CloseDropoutMenu() => TryCloseOverPage();

    /// <summary>
    /// The result tells the caller whether there was an open menu to close. A second call in a row
    /// returns false, because the first has already cleared the flag.
    /// </summary>
    public override bool TryCloseOverPage()
    {
        if (!m_dropoutActive)
            return false;

        ToggleDropoutMenu();
        return true;
    }

    /// <summary>Either the open menu's effects show or its badge.</summary>
    public void SetActiveEffectsEnabled(bool isEnabled)
    {
        foreach (SceneObject effect in m_activeEffects)
            effect.SetActive(isEnabled);
        m_dropoutNotifParent?.SetActive(!isEnabled);
    }

    public void DisableDroputButton() => m_dropoutMenuButton.obj.SetActive(false);

    public void EnableDroputButton() => m_dropoutMenuButton.obj.SetActive(true);

    /// <summary>On the map the way back leads to all that waits in the lobby, which a newcomer doesn't know yet.</summary>
    public void UpdateBackNotifications()
    {
        int held = HoldBackNotif ? 1 : 0;
        // Off the map, or while the campaign panel is idle, only the held mark counts. On the map
        // the larger number wins: 3 waiting and a held mark give 3, none waiting and a held mark
        // give 1. If the back button can't be used or the lobby is still unknown, the badge is 0
        // and even the held mark is dropped.
        if (State != GameState.Campaign_EpisodeMap || UICore.Instance.GetWindow<CampaignPanel>().IsIdle())
            m_backNotif?.SetValue(held);
        else if (m_backButton is { isEnabled: true, obj.active: true } && KnowsTheLobby() && PlayerData.WorkingCopy is { } player)
            m_backNotif?.SetValue(Math.Max(CountWaitingInLobby(player), held));
        else
            m_backNotif?.SetValue(0);
    }

    private static bool KnowsTheLobby() => Lessons.IsCompleted(TutorialType.FirstChest) || Lessons.IsStarted(TutorialType.FirstChest);

    private static int CountWaitingInLobby(PlayerData player)
    {
        UICore windows = UICore.Instance;
        // The daily reward and the new mode add at most 1 each, containers and mail their full
        // counts: a reward, 2 containers, 3 letters and a new mode make 7. Reward and mail are
        // left out while their own window is busy.
        return (player.DailyRewardGridState.CanClaim() && windows.GetWindow<DailyRewardsWindow>().IsIdle() ? 1 : 0)
            + UIHelper.GetContainersNotifCount()
            + (windows.GetWindow<MailWindow>().IsIdle() ? UIHelper.GetMailNoifCount() : 0)
            + (player.NewModeUnlocked ? 1 : 0);
    }

    private void BindDropoutMenu()
    {
        // Bound directly, since ToggleDropoutMenu reports opening and closing under two different
        // names, where Bind knows only one.
        m_dropoutMenuButton.OnAction = ToggleDropoutMenu;
        Bind(m_fleetButton, "status_panel_dropout_fleet", () =>
        {
            // Only the topmost page is looked at. With no stack or an empty one the pattern fails,
            // and the fleet opens without a pop.
            if (WindowStack.Instance is { Peek.WindowType: var top } pages
                && (top == typeof(QuestsWindow) || top == typeof(AchievementsWindow) || top == typeof(StoreWindow)))
                pages.Pop();
            FleetWindow.Enter();
        });
        Bind(m_questsButton, "status_panel_dropout_quests", OpenQuests);
        Bind(m_leaderboardButton, "status_panel_dropout_leaderboards", () => OpenFromMenu(LeaderboardsWindow.TaskForMenu()));
        Bind(m_friendsButton, "status_panel_dropout_friends", () => OpenFromMenu(new WindowTask<FriendWindow>()));
        Bind(m_inventoryButton, "status_panel_dropout_inventory", () => OpenFromMenu(new WindowTask<InventoryWindow>()));
        Bind(m_shipsFactoryButton, "status_panel_factory", () => LobbyWindow.CheckLevelAndStart(
            GameParamsStorage.Player.ShipsFactoryPlayerLevel, () => GameStateTransitionTask.Start(GameState.Factory)));
    }

    private void OpenFromMenu(WindowTask page)
    {
        // Callers needn't check whether the menu is open, because closing does nothing when it is
        // shut.
        PushPopupWindowTask(page);
        CloseDropoutMenu();
    }

    private void ToggleDropoutMenu()
    {
        // The flag flips first, since the event name, the effects and the fade below all read it.
        m_dropoutActive = !m_dropoutActive;
        EventManager.SendNewPlayerAction(m_dropoutActive ? "status_panel_dropout_open" : "status_panel_dropout_close");
        if (m_dropoutActive)
        {
            // The object has to be active before the fade-in, because the last fade-out or a reset
            // switched it off.
            m_dropoutMenu.obj.SetActive(true);
            UpdateNotifications();
        }

        // The flag is read afresh, because the recount above may have closed the menu again
        // through a nested call. That call doesn't recount, so the nesting ends there, and this
        // outer call then fades out as well.
        SetActiveEffectsEnabled(m_dropoutActive);

        // A new fade drops what the one before would have done at its end.
        var fade = TweenAlpha.Begin(m_dropoutMenu.obj, FADE_SECONDS, m_dropoutActive ? 1 : 0);
        // Switching off waits for the end of the fade; done at once, it would make the menu vanish
        // with nothing left to fade.
        if (!m_dropoutActive)
            fade.finished += () => m_dropoutMenu.obj.SetActive(false);
    }

    private void HideDropoutMenu()
    {
        // Leaves m_dropoutActive as it is, unlike ResetDropoutMenu.
        m_dropoutMenu.obj.SetActive(false);
        DisableDroputButton();
        SetActiveEffectsEnabled(false);
    }

    private void ResetDropoutMenu()
    {
        m_dropoutActive = false;
        // Starts from full transparency, so that the next opening has something to fade in from.
        m_dropoutMenu.Alpha = 0;
        m_dropoutMenu.obj.SetActive(false);
        // Without player data the comparison with null is false, and the button stays hidden.
        m_dropoutMenuButton.obj.SetActive(PlayerData.WorkingCopy?.Level >= GameParamsStorage.Player.DropoutMenuPlayerLevel);
    }

    /// <summary>Upgrades end by the clock alone, so the factory is asked once a second.</summary>
    private IEnumerator PollFactory()
    {
        // The starting count is the baseline, so the first round doesn't recount without a change.
        int lastCount = UIHelper.GetFactoryNotifCount();
        object second = Wait.Seconds(1);
        while (true)
        {
            yield return second;
            // A skipped round leaves lastCount alone, so nothing is lost: if the count goes from 1
            // to 2 while updates are skipped, the next round that isn't skipped still sees the
            // difference and recounts.
            if (ShouldSkipUpdates() || UIHelper.GetFactoryNotifCount() is var count && count == lastCount)
                continue;

            lastCount = count;
            UpdateNotifications();
        }
    }
}

/// <summary>Two places at which the template lets a part of the panel stand.</summary>
[Serialize]
public sealed class DropoutPositionsVariant
{
    public Transform? V1, V2;

    public void SetPosToV1(SceneObject objToChange) => MoveTo(V1, objToChange.transform);

    public void SetPosToV2(SceneObject objToChange) => MoveTo(V2, objToChange.transform);

    /// <summary>
    /// Does nothing without a place, or when the part already stands there; in that case its height
    /// isn't touched either.
    /// </summary>
    private static void MoveTo(Transform? place, Transform moved)
    {
        if (place is null || ReferenceEquals(moved.parent, place))
            return;

        moved.SetParent(place);
        // Only the height is reset, so that the part lines up with its new parent: (5, 30, 0)
        // becomes (5, 0, 0).
        moved.localPosition = moved.localPosition with { y = 0 };
    }
}
