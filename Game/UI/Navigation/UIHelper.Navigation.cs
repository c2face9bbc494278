namespace Game.UI;

// Ways into missions and windows. Each takes the player there, or says what is lacking.
public static partial class UIHelper
{
    /// <summary>Says which level something takes, and shows the way to get there.</summary>
    public static void ShowLowPlayerLevelDialog(int requiredLevel)
    {
        if (PlayerData.Current.Level >= GameParamsStorage.Player.DailyQuestsPlayerLevel && Campaign.IsRaidAvailable())
        {
            ModalWindowManager.Instance.AddModalTask<LowLevelMessageWindow>(window => window.RequiredLevel = requiredLevel);
            return;
        }

        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "game_mode_locked";
            dialog.AcceptKey = "Button_Campaign";
            dialog.SetParams(requiredLevel);
            dialog.OnAcceptClick = () => GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None);
        });
    }

    /// <summary>
    /// Closes the pages that lie over the star map, for who is about to go somewhere on it. Whoever has left them for the hangar would find
    /// them there again.
    /// </summary>
    public static void UncoverStarMap()
    {
        if (WindowStack.Instance is { } stack)
            stack.Pop(stack.IndexFromTop(typeof(CampaignPanel)));
        WindowStack.SaveWindowStack(GameState.Campaign_EpisodeMap, tasks: null, withIgnore: false);
    }

    /// <summary>Opens a ship in the hangar.</summary>
    /// <param name="moduleMode"><see cref="ModuleWidget.Mode.Level"/> chooses the ship itself: the strongest whose modules can rise
    /// now.</param>
    public static void OpenShipWindow(ModuleWidget.Mode moduleMode, int selectedHeroIndex)
    {
        List<HeroInstance> ships = PlayerData.Current.HeroCollection.Heroes;
        if (ships.Count == 0)
            return;

        HeroInstance ship = ships[Math.Clamp(selectedHeroIndex, 0, ships.Count - 1)];
        if (moduleMode == ModuleWidget.Mode.Level)
        {
            List<HeroInstance> byPower = [.. ships.OrderByDescending(candidate => candidate.Power)];
            ship = byPower.Find(candidate => GetAvailableModuleLevelUpgradeCount(candidate) > 0) ?? byPower[0];
        }

        // The hangar opens whatever pages were saved for it.
        var context = new ShipWindow.CContext(ships, ship, GameState.Context_PreviousState) { ModuleMode = moduleMode };
        WindowStack.SaveWindowStack(GameState.Hangar, [new WindowTask<ShipWindow>(window => window.Context = context)], withIgnore: true);
        GameStateTransitionTask.Start(GameState.Hangar);
    }

    public static void ShowDailyQuests(Action? onShown = null) =>
        LobbyWindow.CheckLevelAndStart(GameParamsStorage.Player.DailyQuestsPlayerLevel, () =>
        {
            StatusPanel.PushPopupWindowTask(new WindowTask<QuestsWindow>(window => window.Mode = QuestsWindow.EMode.Regular));
            onShown?.Invoke();
        });

    public static void OnEnterSpecialChallenge()
    {
        ChallengeStorage storage = Challenge.Storage;
        if (storage.Get(storage.SpecialChallengeId)?.GetDescription(ChallengeDifficulty.Difficulty1) is not { } first)
        {
            Notice.Queue("LobbyWindow_GameMode_ComingSoon");
            return;
        }

        LobbyWindow.CheckLevelAndStart(first.RequiredLevel, () => StatusPanel.PushPopupWindowTask(
            new WindowTask<ChallengeWindow>(window => window.Challenge = Challenge.Instance.GetProgress(storage.SpecialChallengeId))));
    }

    /// <summary>Has the autopilot fight a challenge, and shows what it brought.</summary>
    /// <param name="isRepeat">The page of the results is open already.</param>
    /// <returns>Null when something was lacking; the player has been told what.</returns>
    public static RaidResult? TryAndStartChallengeRaid(
        ChallengeData challenge, ChallengeDifficulty diff, RaidType raidType, Action? onRaided, bool isRepeat)
    {
        if (!CheckChallengeRaidConditions(challenge, raidType) || Challenge.Instance.Raid(challenge, diff, raidType) is not { } result)
            return null;

        if (!isRepeat)
        {
            WindowStack.Create().Push<RaidResultWindow>(window =>
            {
                window.Result = result;
                window.OnRepeat = () => TryAndStartChallengeRaid(challenge, diff, raidType, onRaided, isRepeat: true);
            });
        }

        onRaided?.Invoke();
        return result;
    }

    /// <summary>Whether the player has a try and the stamina for the mission; else the way to more opens.</summary>
    /// <param name="onUpdateUi">New tries may have been bought.</param>
    public static bool CheckCampaignMissionConditions(MissionData mission, MissionDifficulty diff, Action? onUpdateUi = null)
    {
        PlayerData player = PlayerData.Current;
        if (player.GetMissionStats(mission.Id).GetStats(diff).Retries < 1)
        {
            ShowRetriesOffer(mission, onUpdateUi);
            return false;
        }

        int fuel = mission.GetDescription(diff).StaminaCost;
        player.Tutorial.OnMissionAsked(mission, fuel);
        if (player.Inventory.GetResource(CurrencyType.Stamina) >= fuel)
            return true;

        ShowStaminaOffer(notEnough: false);
        return false;
    }

    /// <summary>Sells the mission's tries of today once more.</summary>
    /// <param name="onUpdateUi">Called when the player has decided.</param>
    public static void ShowRetriesOffer(MissionData mission, Action? onUpdateUi)
    {
        DateTime day = TimeManager.CurrentDayStart;
        ModalWindowManager.Instance.AddModalTask(new LimitedPurchaseTask
        {
            ConfirmationLocKey = "BriefingWindow_retries_reset_conf",
            Count = EpisodeStates.Instance.GetDailyRetryResets(mission),
            MaxCount = EpisodeStates.Instance.GetMaxDailyRetryResetCount(),
            Price = EpisodeStates.Instance.GetDailyRetryResetPrice(mission),

            // A new day has brought all tries back, and nobody should pay for them.
            PurchaseFunc = () => day == TimeManager.CurrentDayStart && EpisodeStates.Instance.ResetDailyRetries(mission),
            OnCompletedCallback = _ => onUpdateUi?.Invoke(),
        });
    }

    /// <summary>Explains the locked episode with the live event that locks it. Where none is to be seen, a message has to do.</summary>
    public static void OnEpisodeLockIsActive(EpisodeData episode)
    {
        var context = new NewGameplayEventsWindow.Context { EventId = GeneralData.Current.CampaignConfig.Episode5LockEventId };
        if (!NewGameplayEventsWindow.GetListed(EventActivity.Any).Exists(e => e.ServerId == context.EventId))
        {
            Notice.Queue("EpisodeLocked", episode.Name);
            return;
        }

        WindowStack.Create().Push<NewGameplayEventsWindow>(window =>
        {
            window.CurrentContext = context;
            window.EventActivityType = EventActivity.Any;
        });
    }

    public static void UpdateRestartBattleButton(
        BattleResult? battleResult, MissionData? mission, MissionDifficulty diff, UIButton2 restartButton, PriceLabel staminaLabel)
    {
        int cost = mission?.GetDescription(diff).StaminaCost ?? 0;
        int held = PlayerData.WorkingCopy?.Inventory.GetResource(CurrencyType.Stamina) ?? 0;
        restartButton.obj.SetActive(battleResult?.BattleType == BattleType.Campaign_Mission && mission?.IsMain == true
            && TutorialLogic.Current.IsCompleted(TutorialType.AddExp));
        staminaLabel.Show($"{Figures.Short(held)}/{Figures.Short(cost)}[Symbol_Stamina]",
            canPay: held >= cost);
    }

    /// <summary>A click on the name, or on the portrait beside it, opens the menu about that player.</summary>
    public static void AddGMMenuTooltip(Form parent, Widget? name, Widget? portrait, PlayerInfo? player)
    {
        if (player is null)
            return;

        foreach (Widget widget in new[] { name, portrait }.OfType<Widget>())
            AddGMMenuTooltip(parent, widget, player.ClientId, player.FormattedName, chatMessage: "", stickTo: name);
    }

    /// <summary>A click on the widget opens the menu about that player.</summary>
    public static void AddGMMenuTooltip(Form parent, Widget widget, PlayerInfo? player)
    {
        if (player is not null)
            AddGMMenuTooltip(parent, widget, player.ClientId, player.FormattedName, chatMessage: "");
    }

    /// <inheritdoc cref="AddGMMenuTooltip(Form, Widget, PlayerInfo)"/>
    /// <param name="stickTo">What the menu opens beside; the widget itself, if that is null.</param>
    public static void AddGMMenuTooltip(
        Form parent, Widget widget, int clientId, string name, string chatMessage, Widget? stickTo = null)
    {
        if (widget.Get<BoxCollider>() is null)
        {
            widget.Add<BoxCollider>();
            widget.fitCollider = true;
        }

        // Drags on it go on to the list around it by themselves.
        parent.GetEventListener(widget).onClick = _ =>
        {
            if (clientId == -1 || clientId == GameCore.Instance?.Session?.ClientId
                || ModalWindowManager.Instance.HasTask(task => task is WindowTask { WindowType: var type } && type == typeof(GMMenuWindow)))
                return;

            ModalWindowManager.Instance.AddModalTask<GMMenuWindow>(menu =>
            {
                menu.StickTo = (stickTo ?? widget).transform;
                menu.ClientId = clientId;
                menu.Name = name;
                menu.ChatMessage = chatMessage;
            });
        };
    }

    /// <summary>The first drop of each item.</summary>
    public static List<ItemDropData> GetUniqueItems(List<ItemDropData> list) => [.. list.DistinctBy(drop => drop.ItemId)];

    private static bool CheckChallengeRaidConditions(ChallengeData challenge, RaidType raidType)
    {
        PlayerData player = PlayerData.Current;
        int requiredVip = Challenge.GetVipLevelForRaid(raidType), raids = Challenge.Instance.GetRaidCount(challenge, raidType);
        if (!Challenge.IsOpen(challenge))
            Notice.Queue("BriefingWindow_Over");
        else if (player.VIPLevel < requiredVip)
            ModalWindowManager.Instance.AddModalTask<VipLevelWindow>(
                window => window.SetContent(VipLevelWindow.DescType.Raid, player.VIPLevel, requiredVip));
        else if (!(Challenge.Instance.GetProgress(challenge.Id)?.Retries >= raids))
            Notice.Queue("BriefingWindow_NotEnoughRetries");
        else if (player.Inventory.GetResource(CurrencyType.Stamina) < raids * Challenge.Storage.StaminaCost)
            ShowStaminaOffer(notEnough: false);
        else if (player.Inventory.GetResource(CurrencyType.RaidTicket) < raids)
            ShowNotEnoughRaidTickets();
        else
            return true;
        return false;
    }
}
