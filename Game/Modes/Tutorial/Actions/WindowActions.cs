/*
 * Waits for windows and controls, asks about them, opens, hides or enables them, and shows
 * dialogs, unlock pages and fades. Actions that wait look again in each frame, and several note
 * success in m_done and act on it one frame later, so OnEnter has to clear that flag each time the
 * state is entered. Actions that ask answer by raising an event, which picks the way out of the
 * state. Dialogs and unlock pages go through ModalWindowManager and end in callbacks, so their
 * actions stay active after OnEnter returns.
 */
namespace Game.Modes;

/// <summary>What lessons do with windows and their controls.</summary>
internal static class WindowActions
{
    /// <summary>Waits until a window, or a part of one, has reached a state.</summary>
    private sealed class WaitUIWindowState : StateAction
    {
        [Serialize] private WindowType window = WindowType.Dialog;
        [Serialize] private WindowState state = WindowState.Active;
        /// <summary>
        /// When it is empty the action finishes; otherwise this event is raised and Finish isn't
        /// called.
        /// </summary>
        [Serialize] private string? onDone;

        /// <summary>The first may name the mission that the window has to be about.</summary>
        [Serialize] private int[] intParams = [];

        private bool m_done;

        public enum WindowType
        {
            Focus = 0, TransitionEffect = 1, Dialog = 2, Missions = 4, Briefing = 6, Deckbuilding = 7, Episodes = 8, Arena = 9, Quest = 11,
            Debrifing = 13, NewShip = 14, Containers = 15, Containers_Widget = 16, Fleet = 17, Containers_Reward = 18,
                RaidResult = 19, Ship = 20,
            Message = 21, Rules = 22, Equip = 23, FindShortcuts = 24, Lobby = 25, CampaignBriefing = 30, SelectArena = 40,
                SelectTrials = 41,
            SelectCrusade = 42,
        }

        public enum WindowState { Active = 0, Inactive = 1, Hidding = 2, ShowAnimation = 3 }

        public override void OnEnter()
        {
            m_done = false;
            KzLog.Info($"[Fsmkit] WaitUIWindowState.OnEnter(), window: {window}");
        }

        // The window is seen in one frame, and acted upon in the next.
        public override void OnFrame()
        {
            // TransitionEffect is not looked at, so with it m_done stays false and this action
            // doesn't end the state.
            if (m_done)
                End();
            else if (window != WindowType.TransitionEffect && UICore.IsLoaded)
                Look();
        }

        /// <summary>
        /// One kind may stand for several windows, as Debrifing does for two. An empty array means
        /// that the kind has no window, which Look logs before it finishes without raising onDone.
        /// </summary>
        private static Type[] TypesOf(WindowType window) => window switch
        {
            WindowType.Focus => [typeof(FocusWindow)],
            WindowType.Dialog => [typeof(DialogWindow)],
            WindowType.Missions => [typeof(StartMissionCheatWindow)],
            WindowType.Briefing => [typeof(BriefingWindow)],
            WindowType.Deckbuilding => [typeof(DeckWindow)],
            WindowType.Episodes => [typeof(EpisodesWindow)],
            WindowType.Arena => [typeof(ArenaWindow)],
            WindowType.Quest => [typeof(QuestsWindow)],
            WindowType.Debrifing => [typeof(VictoryDebriefingWindow), typeof(CampaignVictoryDebriefingWindow)],
            WindowType.NewShip => [typeof(ShipCollectedWindow)],
            WindowType.Containers or WindowType.Containers_Widget or WindowType.Containers_Reward => [typeof(ContainersWindow)],
            WindowType.Fleet => [typeof(FleetWindow)],
            WindowType.RaidResult => [typeof(RaidResultWindow)],
            WindowType.Ship => [typeof(ShipWindow)],
            WindowType.Message => [typeof(MessageWindow)],
            WindowType.Rules => [typeof(RulesWindow)],
            WindowType.Equip => [typeof(EquipWindow)],
            WindowType.FindShortcuts => [typeof(ShortcutMenuWindow)],
            WindowType.Lobby => [typeof(LobbyWindow)],
            WindowType.CampaignBriefing => [typeof(CampaignBriefingWindow)],
            WindowType.SelectArena => [typeof(SelectArenaWindow)],
            WindowType.SelectTrials => [typeof(SelectTrialsWindow)],
            WindowType.SelectCrusade => [typeof(SelectCrusadeWindow)],
            _ => [],
        };

        /// <summary>
        /// A window without a mission doesn't match, because null is not equal to any id. Windows
        /// that have no mission to compare, and debriefings of other battle types, match every id,
        /// so the parameter doesn't hold up a wait for them.
        /// </summary>
        private static bool IsAbout(Window seen, int missionId) => seen switch
        {
            CampaignBriefingWindow briefing => briefing.CurrentContext?.Mission?.Id == missionId,
            // Its context has a mission only when it is no challenge's.
            BriefingWindow briefing => briefing.CurrentContext?.Mission?.Id == missionId,
            DeckWindow deck => deck.Mission?.Id == missionId,
            DebriefingWindow { BattleResult.BattleType: BattleType.Campaign_Mission } => Campaign.LastActiveMission?.Id == missionId,
            _ => true,
        };

        private void End()
        {
            if (string.IsNullOrEmpty(onDone))
                Finish();
            else
                Raise(onDone);
        }

        private void Look()
        {
            Type[] types = TypesOf(window);
            if (types.Length == 0)
            {
                KzLog.Error($"Case for {window} not implemented");
                Finish();
                return;
            }

            List<Window> windows = [.. types.Select(UICore.Instance.GetWindow)];
            // Among several windows one is enough, except for Inactive, which needs them all to be
            // gone. The mission is compared only for Active and ShowAnimation. For the two parts
            // of ContainersWindow, Inactive is also reached when the part is hidden while its
            // window stays open; for other windows PartOf gives null, which doesn't match the
            // pattern, so only Idle counts.
            m_done = state switch
            {
                WindowState.Active => windows.Exists(
                    seen => seen.CWindowState == Window.WindowState.Active && IsPartReady(seen) && Fits(seen)),
                WindowState.Inactive =>
                    windows.TrueForAll(seen => seen.CWindowState == Window.WindowState.Idle || PartOf(seen) is { live: false }),
                WindowState.Hidding =>
                    windows.Exists(seen => seen.CWindowState is Window.WindowState.HideAnimation or Window.WindowState.ShutdownComplete),
                WindowState.ShowAnimation => windows.Exists(seen => seen.CWindowState == Window.WindowState.ShowAnimation && Fits(seen)),
                _ => false,
            };
        }

        /// <summary>
        /// An empty list fits every window. With [12, 7] only 12 is compared, and the 7 is ignored.
        /// </summary>
        private bool Fits(Window seen) => intParams is not [var missionId, ..] || IsAbout(seen, missionId);

        /// <summary>
        /// Kinds that mean a whole window are ready at once. A part has to be live and its
        /// animation over, so that the lesson doesn't act on a control that is still moving.
        /// </summary>
        private bool IsPartReady(Window seen) =>
            window is not (WindowType.Containers_Widget or WindowType.Containers_Reward) || PartOf(seen) is { live: true } part
                && !part.IsAnimationPlaying();

        private Form? PartOf(Window seen) => window switch
        {
            WindowType.Containers_Widget => (seen as ContainersWindow)?.PurchaseWidget,
            WindowType.Containers_Reward => (seen as ContainersWindow)?.RewardPanel,
            _ => null,
        };
    }

    /// <summary>
    /// Waits for a control to appear or go. Like the wait for windows, it notes the state in one
    /// frame and finishes in the next.
    /// </summary>
    private sealed class WaitUIFormState : StateAction
    {
        [Serialize] private Tag_UIForm form = Tag_UIForm.AbilityPanel_FrontButton;
        [Serialize] private WindowState state = WindowState.Active;

        /// <summary>Looks at the control. Without it, waiting for an active one never ends, and for an inactive one ends at once.</summary>
        [Serialize] private bool force;

        private bool m_done;

        public enum WindowState { Active = 0, Inactive = 1 }

        public override void OnEnter() => m_done = false;

        public override void OnFrame()
        {
            if (m_done)
                Finish();
            else
                m_done = force ? IsActive == (state == WindowState.Active) : state == WindowState.Inactive;
        }

        /// <summary>
        /// A control that is missing, not live or still animating counts as inactive. Waiting for
        /// Inactive can therefore succeed while a control is only just opening.
        /// </summary>
        private bool IsActive => UICore.UIFormManager?.GetForm(form) is { live: true } control && !control.IsAnimationPlaying();
    }

    private sealed class IsUIWindow : CheckActions.Question
    {
        [Serialize] private Mode mode = Mode.Active;
        [Serialize] private WindowType type = WindowType.Focus;
        [Serialize] private string? onTrue, onFalse;

        public enum Mode { Active = 0, Inactive = 1 }

        public enum WindowType { Focus = 0, Ship = 1, Containers = 2, LobbyBackground = 3, Arena = 4, ShipCollected = 5 }

        /// <summary>
        /// An unloaded UI or an undefined type counts as not shown: Active then gives onFalse and
        /// Inactive gives onTrue. An undefined mode gives onFalse whether or not the window is
        /// shown.
        /// </summary>
        protected override string? Answer()
        {
            Type? window = type switch
            {
                WindowType.Focus => typeof(FocusWindow),
                WindowType.Ship => typeof(ShipWindow),
                WindowType.Containers => typeof(ContainersWindow),
                WindowType.LobbyBackground => typeof(LobbyBackgroundWindow),
                WindowType.Arena => typeof(ArenaWindow),
                WindowType.ShipCollected => typeof(ShipCollectedWindow),
                _ => null,
            };
            bool isShown = window is not null && UICore.IsLoaded && UICore.Instance.GetWindow(window).live;
            return mode switch
            {
                Mode.Active => isShown ? onTrue : onFalse,
                Mode.Inactive => isShown ? onFalse : onTrue,
                _ => onFalse,
            };
        }
    }

    private sealed class IsUICheckbox : StateAction
    {
        [Serialize] private bool isChecked = true;
        [Serialize] private Tag_UIForm checkbox = Tag_UIForm.AddExpWindow_Button01;
        [Serialize] private string? onTrue, onFalse;

        public override void OnFrame()
        {
            // A missing tag, or a control of another kind, answers onFalse at once, whereas a
            // checkbox that isn't live yet is waited for. The answer tells whether the box is as
            // wanted, not whether it is ticked: with isChecked false, an empty box raises onTrue.
            // The action doesn't finish by itself, so the state needs a way out for these events.
            if (UICore.UIFormManager?.GetForm(checkbox) is not UICheckbox control)
                Raise(onFalse);
            else if (control.live)
                Raise(control.isChecked == isChecked ? onTrue : onFalse);
        }
    }

    /// <summary>Opens or closes a window, or moves it out of sight.</summary>
    private sealed class ActivateUIWindow : StateAction
    {
        /// <summary>
        /// The local height at which a window is parked without being closed.
        /// </summary>
        private const float OUT_OF_SIGHT = 10000;

        [Serialize] private WindowType window = WindowType.Focus;
        [Serialize] private Mode mode = Mode.OpenClose_ChangeComponent;
        [Serialize] private bool activate;

        public enum WindowType { Focus = 0, Dialog = 1, NoClick = 2 }

        public enum Mode { OpenClose_ChangeComponent = 0, ShowHide_ChangeYPos = 1 }

        public override void OnEnter()
        {
            Type? type = window switch
            {
                WindowType.Focus => typeof(FocusWindow),
                WindowType.Dialog => typeof(StoryWindow),
                WindowType.NoClick => typeof(ColliderWindow),
                _ => null,
            };
            // A failure is only logged; the action finishes all the same, so the lesson goes on
            // without the window.
            if (type is not null && UICore.IsLoaded)
                Switch(UICore.Instance.GetWindow(type));
            else
                KzLog.Error($"uiWindow == null, Type: {window}");
            Finish();
        }

        private void Switch(Window target)
        {
            if (activate)
                target.Show();
            else if (mode == Mode.OpenClose_ChangeComponent)
                target.Hide();

            // Activating puts the height back to 0 in either mode, so it also undoes an earlier
            // move out of sight. Deactivating does one of two things: OpenClose hides the window
            // and leaves its height alone, while ShowHide moves it to 10000 and doesn't call Hide.
            if (activate || mode == Mode.ShowHide_ChangeYPos)
                target.transform.localPosition = target.transform.localPosition with { y = activate ? 0 : OUT_OF_SIGHT };
        }
    }

    private sealed class ActivateUIButton : StateAction
    {
        [Serialize] private Tag_UIForm button = Tag_UIForm.AbilityPanel_FrontButton;
        [Serialize] private bool activate = true, everyFrame;

        public override void OnEnter()
        {
            Apply();
            // With everyFrame the action doesn't finish, and OnLateFrame repeats the change for as
            // long as the state lasts, over what the window may have done to the control in the
            // meantime.
            if (!everyFrame)
                Finish();
        }

        public override void OnLateFrame() => Apply();

        private void Apply()
        {
            if (activate)
                UICore.UIFormManager?.Show(button);
            else
                UICore.UIFormManager?.Hide(button);
        }
    }

    private sealed class EnableUIButton : StateAction
    {
        [Serialize] private Tag_UIForm button = Tag_UIForm.AbilityPanel_FrontButton;
        [Serialize] private bool enable = true, everyFrame, colliderOnly;

        public override void OnEnter()
        {
            // Here everyFrame leaves the first change to OnLateFrame, unlike ActivateUIButton,
            // which applies it on entering as well.
            if (everyFrame)
                return;

            Apply();
            Finish();
        }

        public override void OnLateFrame() => Apply();

        private void Apply() => UICore.UIFormManager?.SetEnabled(button, enable, colliderOnly);
    }

    private sealed class DeactivateUIButtonCheckedState : StateAction
    {
        [Serialize] private Tag_UIForm button = Tag_UIForm.AbilityPanel_FrontButton;

        public override void OnEnter()
        {
            UICore.UIFormManager?.DeactivateCheckedState(button);
            Finish();
        }
    }

    private sealed class ShowGameModeDescWindow : StateAction
    {
        [Serialize] private UIHelper.TGameMode GameMode = UIHelper.TGameMode.Containers;
        [Serialize] private FinishMode finishMode = FinishMode.OnClick;

        public enum FinishMode { OnClick = 0, OnShow = 1 }

        /// <summary>
        /// The action stays active until the task's callback runs. OnShow finishes right there,
        /// whereas OnClick gives Finish to the window as its click handler, so the lesson waits for
        /// the player.
        /// </summary>
        public override void OnEnter() => ModalWindowManager.Instance.AddModalTask<GameModeUnlockedWindow>(shown =>
        {
            shown.Mode = GameMode;
            if (finishMode == FinishMode.OnClick)
                shown.OnClick = Finish;
            else
                Finish();
        });
    }

    /// <summary>Finishes when the dialog is over. Beside a light that is still to come, it waits for that.</summary>
    private sealed class ShowStoryDialog : BattleActions.Wait
    {
        [Serialize] private int dialogId = -1;
        [Serialize] private BlackoutMode blackout = BlackoutMode.Off;

        /// <summary>The stage comes back to this state, but doesn't say it again.</summary>
        [Serialize] private bool once;

        /// <summary>
        /// Null until the words have been queued in this visit; OnFrame keeps trying while it is
        /// null.
        /// </summary>
        private Attention.Words? m_task;
        /// <summary>
        /// Set only by the dialog's closing, which lets OnExit tell words that were heard out from
        /// words that were cut off.
        /// </summary>
        private bool m_isOver;

        /// <summary>
        /// The key of a variable in the machine, so it outlasts the state, and states that name the
        /// same dialog share it. Dialog 12 gives "said 12".
        /// </summary>
        private string Said => $"said {dialogId}";

        public override void OnEnter()
        {
            KzLog.Info($"[Fsmkit] ShowStoryDialog.OnEnter(), dialogId: {dialogId}");
            m_task = null;
            m_isOver = false;
            // An unknown dialog, or one already said under once, ends the action with m_task still
            // null, and OnExit then leaves the mark as it is.
            if (!DialogData.Exist(dialogId) || (once && machine.Get<bool>(Said)))
                End();
            else
                TryAndSay();
        }

        // Whoever follows a pop-up's button clears the line behind it. The lesson would wait for ever for its words.
        public override void OnFrame()
        {
            // A task that is idle but still queued is only waiting for its turn. One that is idle
            // and no longer queued was dropped, and is made anew.
            if (m_task is null || (m_task.IsIdle && !ModalWindowManager.Instance.HasTask(task => task == m_task)))
                TryAndSay();
        }

        /// <summary>
        /// What was not said in time would explain a light that is out. And a player who was leaving the page as the words began is told
        /// when he comes back.
        /// </summary>
        public override void OnExit()
        {
            // With once, words that were shown but not closed are stopped and their mark is
            // cleared, so the next visit says them again. Without once, words that have been shown
            // are left alone, and only those not shown yet are stopped.
            bool isCutOff = once && !m_isOver;
            if (m_task is null || (m_task.HasShown && !isCutOff))
                return;

            m_task.Stop();
            if (isCutOff)
                machine.Set(Said, false);
        }

        private void TryAndSay()
        {
            bool explainsLight = active.Any(static action => action is PlaceActions.WaitLightOut);
            // Words beside a WaitLightOut are held back until the light is on. Attention is asked
            // last, so no turn is taken while the light is still to come. Either refusal leaves
            // m_task as it was, and OnFrame tries again.
            if ((explainsLight && !UICore.Instance.GetWindow<FocusWindow>().live) || !Attention.Take(machine))
                return;

            // The mark is set in the callback that fills the story window, not on queueing, so
            // words dropped before that don't count as said.
            m_task = new Attention.Words(machine, story =>
            {
                machine.Set(Said, true);
                story.SetDialog(dialogId);
                story.blackout = blackout;
                story.onCloseCallback = OnClosed;
            });
            ModalWindowManager.Instance.AddModalTask(m_task);
        }

        private void OnClosed()
        {
            // This has to come before End: leaving the state runs OnExit, which would otherwise
            // take the words for cut off and clear the mark.
            m_isOver = true;
            // The story window is shared with other dialogs, so the blackout set for this one is
            // taken back.
            if (blackout != BlackoutMode.Off && UICore.IsLoaded)
                UICore.Instance.GetWindow<StoryWindow>().blackout = BlackoutMode.Off;
            End();
        }
    }

    private sealed class ScreenFade : StateAction
    {
        [Serialize] private Mode mode = Mode.FadeIn;
        [Serialize] private float time = 0.3f;
        [Serialize] private bool canBreak = true;
        [Serialize] private string? onStart;

        /// <summary>
        /// Counts the entries into the state, so that a fade begun in an earlier visit can't
        /// complete a later one.
        /// </summary>
        private int m_visit;
        /// <summary>
        /// The first says that the window has accepted the fade, the second that this visit's fade
        /// is complete.
        /// </summary>
        private bool m_taken, m_done;

        public enum Mode { FadeIn = 0, FadeOut = 1 }

        public override void OnEnter()
        {
            m_taken = false;
            m_done = false;
            m_visit++;
            // The flags and the counter are set before this, because Ask copies the counter and
            // sets m_taken. The start event is raised even when the window hasn't accepted the
            // fade yet.
            Ask();
            Raise(onStart);
        }

        public override void OnFrame()
        {
            if (m_done)
                Finish();
            else if (!m_taken)
                Ask();
        }

        public override string? Check() => time < 0 ? "time < 0" : null;

        /// <summary>The window drops what is asked for while a fade runs that can't be broken, so this asks until it is heard.</summary>
        private void Ask()
        {
            FadeWindow fade = UICore.Instance.GetWindow<FadeWindow>();
            if (!fade.TakesFade)
                return;

            // A copy is needed because OnComplete would otherwise read the field's value at the
            // time of the call, and the comparison would always hold.
            int visit = m_visit;
            m_taken = true;
            if (mode == Mode.FadeIn)
                fade.FadeIn(time, OnComplete, canBreak);
            else
                fade.FadeOut(time, OnComplete, canBreak);

            // If a fade of visit 3 completes during visit 4, 3 == 4 is false and m_done stays as
            // it was. The |= also keeps such a late call from clearing a flag that visit 4 has
            // already set.
            void OnComplete() => m_done |= visit == m_visit;
        }
    }

    private sealed class SetNotificationActive : StateAction
    {
        [Serialize] private Type type = Type.BackButton;

        public enum Type { BackButton = 0 }

        public override void OnEnter()
        {
            // The flag is only set here, and leaving the state doesn't clear it. While the UI
            // isn't loaded the action just finishes.
            if (type == Type.BackButton && UICore.IsLoaded)
                UICore.Instance.GetWindow<StatusPanel>().HoldBackNotif = true;
            Finish();
        }
    }
}
