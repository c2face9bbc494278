// Shell: the lobby; until it comes, this is the start page.
namespace Game.UI;

/// <summary>The page on which the game starts: the player's fleet, the next mission, and the ways to everything else.</summary>
[StaysOnBack]
public sealed partial class LobbyWindow : Window
{
    private const MissionDifficulty DIFFICULTY = MissionDifficulty.Normal;

    [Serialize] private LobbyStage m_stagePrefab = null!;
    [Serialize] private UILabel m_level = null!, m_fuel = null!, m_silver = null!, m_gold = null!;
    [Serialize] private Sprite m_experience = null!;
    [Serialize] private UILabel m_flagship = null!, m_power = null!, m_versions = null!;
    [Serialize] private UILabel m_episode = null!, m_stars = null!, m_missionNumber = null!, m_missionName = null!, m_waves = null!;
    [Serialize] private PriceLabel m_price = null!;
    [Serialize] private UILabel m_hint = null!;
    [Serialize] private Sprite m_progress = null!;
    [Serialize] private UIButton2 m_battleButton = null!, m_fleetButton = null!, m_galleryButton = null!, m_settingsButton = null!, m_quitButton = null!;

    private LobbyStage? m_stage;

    public override UILocation AttachedLocation => UILocation.Lobby;

    private static PlayerData Me => PlayerData.Current;

    private static List<HeroInstance> Fleet => Me.HeroCollection.GetHeroesForDeck(HeroDeckType.Campaign);

    /// <summary>Who has won them all may fight the last one again.</summary>
    private static MissionData? Mission =>
        Campaign.NextMission ?? (EpisodeData.Get(Me.GetLastUnlockedEpisodeId()) is { } episode ? episode.GetMainMission(episode.MainMissionCount - 1) : null);

    protected override void OnInit()
    {
        (m_battleButton.OnAction, m_fleetButton.OnAction, m_quitButton.OnAction) = (() => AfterBriefing(Fight), () => AfterBriefing(ChooseFleet), AskToQuit);
        m_galleryButton.OnAction = () => WindowStack.Create().Push<Gallery>();
        m_settingsButton.OnAction = () => new WindowTask<SettingsWindow>().Run();
        m_repeatButton.OnAction = Connection.Repeat;
        BindInputEvent(InputEvent.ButtonBack, m_quitButton);
        BindInputEvent(InputEvent.SelectSlot, slot => OnSlotClick((LobbySlotType)slot));
    }

    protected override void OnShow()
    {
        m_stage = m_stage.Alive() ?? Clone(m_stagePrefab);
        m_stage.Show(Fleet);
    }

    protected override void OnAfterShow()
    {
        if (s_autoTransition is { } slot)
            TriggerSlotClick(slot);
    }

    protected override void OnHide() => s_autoTransition = null;

    protected override void OnAfterHide() => Destroy(m_stage.Alive()?.obj);

    protected override void OnFill()
    {
        ShowCaptain();
        ShowConnection();
        ShowFleet();
        ShowMission(Mission);
        m_versions.text = TextStorage.GetText("StartPage_Versions", VersionNumber.ClientVersionString, VersionNumber.GetGameDataVersion());
    }

    /// <summary>A mission's briefing is told once, when the player first turns to it.</summary>
    private static void AfterBriefing(Action<MissionData> proceed)
    {
        // Between two pop-ups the page is free for a moment, and the next may lead elsewhere.
        if (Mission is not { } mission || ModalWindowManager.Instance.AnyTask())
            return;

        if (!Me.GetMissionStats(mission).ShowDialogOnBriefing || !DialogData.Exist(mission.DialogOnBriefing))
        {
            proceed(mission);
            return;
        }

        ModalWindowManager.Instance.AddModalTask(new StoryWindowTask(mission.DialogOnBriefing)
        {
            OnCompletedCallback = _ =>
            {
                Me.GetMissionStats(mission).ShowDialogOnBriefing = false;
                proceed(mission);
            },
        });
    }

    private static void Fight(MissionData mission)
    {
        if (Fleet.Count < (Campaign.ExpectsFullFleet(mission) ? Player.MAX_UNITS : 1))
            ChooseFleet(mission);
        else if (UIHelper.CheckCampaignMissionConditions(mission, DIFFICULTY) && Campaign.StartMission(mission, DIFFICULTY))
            GameStateTransitionTask.Start(GameState.Battle);
    }

    private static void ChooseFleet(MissionData mission) =>
        WindowStack.Create().Push<DeckWindow>(window => window.InitCampaign_Mission(mission, DIFFICULTY));

    private static void AskToQuit()
    {
        if (GatelineController.Sdk.isChannelHasExitDialog())
        {
            GatelineController.Exit();
            return;
        }

        new WindowTask<DialogWindow>(dialog => (dialog.MessageKey, dialog.AcceptKey, dialog.OnAcceptClick, dialog.AllowBackgroundClickClose) =
            ("StartPage_AskToQuit", "StartPage_Quit", GatelineController.Exit, true)).Run();
    }

    /// <summary>A mission that is won already is offered again while the player's level bars the way on; that needs saying.</summary>
    private static string HintFor(MissionData mission)
    {
        MissionData? ahead = mission;
        while (ahead is not null && Me.IsMissionComplete(ahead, DIFFICULTY))
            ahead = MissionStorage.Instance.GetNextMain(ahead);

        return ahead?.GetDescription(DIFFICULTY).MinPlayerLevel is { } level && level > Me.Level
            ? TextStorage.GetText("StartPage_LevelNeeded", level)
            : TextStorage.GetText("StartPage_Hint");
    }

    private void ShowCaptain()
    {
        m_level.text = TextStorage.GetText("StartPage_Level", Me.Level);
        m_experience.fillAmount = Figures.Share(Me.Experience, GameParamsStorage.Player.GetExpForLevel(Me.Level + 1));
        m_fuel.text = Figures.Grouped(Me.Inventory.GetResource(CurrencyType.Stamina));
        m_silver.text = Figures.Grouped(Me.Inventory.GetResource(CurrencyType.Silver));
        m_gold.text = Figures.Grouped(Me.Inventory.GetResource(CurrencyType.Gold));
    }

    private void ShowFleet()
    {
        m_flagship.text = string.Join("  ·  ", Fleet.Select(ship => ship.BaseData?.Name));
        m_power.text = TextStorage.GetText("StartPage_Power", Figures.Grouped(Figures.Rounded(HeroPower.GetPower(Fleet))));
    }

    private void ShowMission(MissionData? mission)
    {
        MissionDescription? description = mission?.GetDescription(DIFFICULTY);
        m_fleetButton.isEnabled = m_battleButton.isEnabled = mission is not null;
        if (mission?.Episode is not { } episode || description is null)
            return;

        int stars = Me.GetEpisodeStarsForMainMission(episode.Id, DIFFICULTY);
        int won = episode.MainMissions.Count(id => Me.IsMissionComplete(MissionData.Get(id), DIFFICULTY));
        m_episode.text = episode.Name;
        m_stars.text = $"{stars} / {episode.MainMissionCount * MissionStats.s_maxStars}";
        m_progress.fillAmount = Figures.Share(won, episode.MainMissionCount);
        m_missionNumber.text = TextStorage.GetText("StartPage_Mission", episode.GetNumber(), mission.GetMainNumber());
        m_missionName.text = mission.Name;
        m_waves.text = TextStorage.GetText("StartPage_Waves", description.Armies.Count);
        m_hint.text = HintFor(mission);
        m_price.Show($"{description.StaminaCost}", canPay: description.StaminaCost <= Me.Inventory.GetResource(CurrencyType.Stamina));
    }
}
