/*
 * Fills the page of a lost battle from BattleResult and from the lessons the player has finished.
 * OnInit wires the presses, and Fill decides which buttons are in sight and which shortcuts look
 * open. The containers and upgrade shortcuts and the progress widget go through Follow, which
 * checks a lesson at the press; the raid shortcut makes its own check in OpenRaid. Fill also
 * stores the id of the offer that OpenOffer opens later, so an offer can be pressed only after a
 * Fill that found one.
 */
namespace Game.UI;

/// <summary>A lost battle, with the ways to grow stronger. In the first lessons the only way on is to try again.</summary>
[StaysOnBack]
public sealed class DefeatDebriefingWindow : DebriefingWindow
{
    [Serialize] private UIButton2 m_restartButton = null!;
    [Serialize] private SceneObject m_timeout = null!;

    /// <summary>Says that the arena's bonus for a streak is lost.</summary>
    [Serialize] private SceneObject m_topAnchor = null!;

    /// <summary>Names the ships that the crusade is over for.</summary>
    [Serialize] private SceneObject m_lostShips = null!;
    [Serialize] private UILabel m_lostShipNames = null!;
    [Serialize] private WayOnButton m_raidShortcut = null!;
    [Serialize] private WayOnButton m_containersShortcut = null!;
    [Serialize] private WayOnButton m_shipLevelUpgradeShortcut = null!;
    [Serialize] private UIButton2 m_containersButton = null!;
    [Serialize] private NotificationWidget m_containersNotification = null!;
    [Serialize] private UIButton2 m_fleetButton = null!;
    [Serialize] private NotificationWidget m_fleetNotification = null!;
    [Serialize] private CampaignProgressPurchaseWidget m_campaignProgressWidget = null!;
    [Serialize] private UIButton2 m_pruchaseProgressButton = null!;

    /// <summary>
    /// Written by each Fill through TryDisplayContent and read by OpenOffer. It is -1 until the
    /// first Fill.
    /// </summary>
    private int m_campaignPurchaseOfferId = -1;

    public override UILocation AttachedLocation => UILocation.DebriefDefeat;
    protected override string ContinueAction => "debriefing_defeat_continue";
    protected override string StatisticsAction => "debriefing_lose_statistics";
    protected override bool ContinuesOnBack => false;

    protected override void OnInit()
    {
        base.OnInit();
        // The lambda reads BattleResult at the press, not here, so one wiring serves whichever
        // result the window holds by then.
        m_restartButton.OnAction = () => MissionRestart.Try(BattleResult, "debriefing_defeat_restart");
        m_raidShortcut.OnAction = OpenRaid;
        m_containersButton.OnAction = () => GameStateTransitionTask.Start(GameState.Containers);
        m_fleetButton.OnAction = FleetWindow.Enter;
        m_containersShortcut.OnAction = () =>
            Follow("debriefing_defeat_containers", TutorialType.FirstChest, m_containersButton.OnAction);
        // The lesson given to Follow must be the one that Fill gives to SetOpen for the same
        // shortcut. Otherwise a locked button would open its window, or an open one would only
        // show the notice.
        m_shipLevelUpgradeShortcut.OnAction = () =>
            Follow("debriefing_defeat_upgrade", TutorialType.Fleet, () => UIHelper.OpenShipWindow(ModuleWidget.Mode.Level, 0));
        m_pruchaseProgressButton.OnAction = () =>
        {
            EventManager.SendSimpleMessage("debriefingDefeatWindow", "campaignProgressButtonClick");
            OpenOffer();
        };
        // Unlike the button above, the widget opens the offer only after the Fleet lesson. It
        // passes null as the action because its press is already sent as a message of its own.
        GetEventListener(m_campaignProgressWidget).onClick = _ =>
        {
            EventManager.SendSimpleMessage("debriefingDefeatWindow", "campaignProgressWidgetClick");
            Follow(null, TutorialType.Fleet, OpenOffer);
        };
    }

    protected override void Fill()
    {
        // Without a result the type is null. The comparisons below then fail, which gives the
        // normal background and hides the restart button, the arena line and the lost ships.
        BattleType? type = BattleResult?.BattleType;
        bool backgroundIsNew = LobbyBackgroundWindow.TryAndShow(type == BattleType.ClanWar
            ? LobbyBackgroundWindow.Mode.ClanWar
            : LobbyBackgroundWindow.Mode.Normal);
        // The background has to be asked for first, since its answer picks the event: Show needs a
        // new background and a page that is not seen again, and anything else plays Custom4.
        m_eventOnShow = backgroundIsNew && !IsSeenAgain ? Event.Show : Event.Custom4;
        m_restartButton.obj.SetActive(type == BattleType.Campaign_Mission);
        m_containersNotification.SetValue(UIHelper.GetContainersNotifCount());
        m_fleetNotification.SetValue(UIHelper.GetFleetNotifCount());
        m_timeout.SetActive(BattleResult?.Timeout == true);
        m_topAnchor.SetActive(type == BattleType.Arena && ArenaDebriefingWindow.Points.Bonus > 0);

        // The spread runs the lazy query once, so that the visibility and the names below rest on
        // the same list. Outside a crusade the list is empty and the line is hidden.
        List<int> lostShips = type == BattleType.Crusade ? [.. FindLostShips()] : [];
        m_lostShips.SetActive(lostShips.Count > 0);
        m_lostShipNames.SetTextById("DeckWindow_bannedShips", HeroData.GetNames(lostShips));

        // SetOpen changes only the look, grey under a lock or white. The press still arrives, and
        // Follow or OpenRaid answers it with a notice while the way is closed.
        m_shipLevelUpgradeShortcut.SetOpen(TutorialLogic.Current.IsCompleted(TutorialType.Fleet));
        m_containersShortcut.SetOpen(TutorialLogic.Current.IsCompleted(TutorialType.FirstChest));
        m_raidShortcut.SetOpen(Campaign.IsRaidAvailable());

        // Until this lesson is done, the offer, containers, fleet and continue buttons are hidden,
        // while the restart button depends on the battle type alone.
        bool mayLeave = TutorialLogic.Current.IsCompleted(TutorialType.DragAbility2);
        // Called even when mayLeave is false, so that the stored id belongs to this result. The
        // offer and the containers share one condition from opposite sides: when the player may
        // leave, an offer shows the widget and its purchase button, and no offer shows the
        // containers button.
        bool hasOffer =
            CampaignProgressPurchaseWidget.TryDisplayContent(m_campaignProgressWidget, BattleResult, out m_campaignPurchaseOfferId);
        m_campaignProgressWidget.obj.SetActive(mayLeave && hasOffer);
        m_pruchaseProgressButton.obj.SetActive(mayLeave && hasOffer);
        m_containersButton.obj.SetActive(mayLeave && !hasOffer);
        // Copies the state that the line before has just set, so it must stay after it.
        m_containersShortcut.obj.SetActive(m_containersButton.obj.activeSelf);
        m_fleetButton.obj.SetActive(mayLeave);
        m_continueButton.obj.SetActive(mayLeave);
    }

    protected override void OnAfterShow() => Listen(() => Dev.overlay += DrawRecordingButton, () => Dev.overlay -= DrawRecordingButton);

    [Sample]
    private static void Mission(DefeatDebriefingWindow window) =>
        window.BattleResult = SampleBattles.Result(BattleType.Campaign_Mission, BattleEndType.Defeat);

    [Sample]
    private static void FirstLessons(DefeatDebriefingWindow window)
    {
        PlayerData.Current.Tutorial.Reset(TutorialType.SecondMission);
        PlayerData.Current.Tutorial.Reset(TutorialType.Fleet);
        Mission(window);
    }

    [Sample]
    private static void Arena(DefeatDebriefingWindow window) =>
        window.BattleResult = SampleBattles.Result(BattleType.Arena, BattleEndType.Defeat);

    [Sample]
    private static void Crusade(DefeatDebriefingWindow window)
    {
        window.BattleResult = SampleBattles.Result(BattleType.Crusade, BattleEndType.Defeat);
        SampleModes.RegenerateCrusade(window.Attackers);
    }

    private static void DrawRecordingButton()
    {
        // The pattern also fails when there is no recorder. Dev.Button is then not called, so the
        // button is drawn only while a recording can be shown.
        if (ReplayBase.Instance is { IsSupported: true, CanShowRecording: true } recorder && Dev.Button("RK_Show"))
            recorder.ShowRecording();
    }

    /// <summary>
    /// Reports the press before it checks the lesson, so presses that end in the notice are counted
    /// too. A null open does nothing once the lesson is done.
    /// </summary>
    private static void Follow(string? action, TutorialType lesson, Action? open)
    {
        Report(action);
        if (TutorialLogic.Current.IsCompleted(lesson))
            open?.Invoke();
        else
            Notice.Queue("DebriefingDefeatWindow_Unavailable");
    }

    /// <summary>
    /// Flies to the latest mission that can be raided, or to the next one to be won: in a lesson no other button leads to the star map.
    /// </summary>
    private void OpenRaid()
    {
        Report("debriefing_defeat_raid");
        // Takes the main mission with the highest global number that has all stars on normal
        // difficulty. If missions 4 and 7 have them and 9 lacks one, it is 7. With none, MaxBy
        // gives null and the next mission takes its place below.
        MissionData? raided = MissionStorage.Instance.Items
            .Where(mission => mission is { IsMain: true, Episode: not null }
                && PlayerData.Current.GetMissionStats(mission.Id).GetStats(MissionDifficulty.Normal).Stars == BattleResult.MaxStars)
            .MaxBy(mission => mission.GetGlobalMainNumber());
        // Raids must be available even when the target is only the next mission. Without a target,
        // or without raids, the page stays open under the notice.
        if ((raided ?? Campaign.NextMission) is not { } mission || !Campaign.IsRaidAvailable())
        {
            Notice.Queue("DebriefingDefeatWindow_Unavailable");
            return;
        }

        // The callback presses the mission's node only for one that can be raided; for the next
        // mission the flight is all. A missing map or node just leaves the click out.
        EpisodeMap.TeleportToMission(mission, () =>
        {
            if (raided is not null && EpisodeMap.Instance is { } map && map.GetFocusEffectObject(mission.Id) is { } node)
                map.EmulateClick(node);
        });
        Hide();
    }

    /// <summary>
    /// Yields the original ids of attackers whose crusade unit has no health left. It yields none
    /// without a crusade or when the crusade is to be restarted, and a ship that the crusade has no
    /// unit for is passed over.
    /// </summary>
    private IEnumerable<int> FindLostShips()
    {
        CrusadeBase? crusade = CrusadeService.Instance?.GetCurrentInstance();
        return Attackers.Select(Wounds.GetOriginalId)
            .Where(id => crusade is { ToRestart: false } && crusade.GetPlayerUnit(id) is { Health01: <= 0 });
    }

    /// <summary>
    /// The offer is opened from the callback of the change to the lobby. The id is read when that
    /// callback runs, not at the press.
    /// </summary>
    private void OpenOffer() =>
        GameStateTransitionTask.Start(GameState.Lobby, () => VIPStore.TryOpenOffer(m_campaignPurchaseOfferId));
}
