/*
 * Walks through the running UI to check where quest buttons lead. Most tests bring the player to a
 * certain progress and pass conditions to Follow, which returns to the lobby, starts the
 * condition's transition, waits for it to end and reports the game state and top window. The
 * expected ways of the configured tasks stand in a table that is compared with the live quest
 * data. Player, quests and windows are shared game state, so a test's changes stay in force for
 * its later steps.
 */
using System.Reflection;

namespace Tests;

/// <summary>The button of a quest leads where its condition can be met, and never into an error.</summary>
public sealed class QuestTransitionTests : UITest
{
    private const int THIRD_EPISODE_MISSION = 3001;

    /// <summary>
    /// Keyed by page, with the English descriptions from the quest data as values. A new or
    /// reworded task has to be entered here too, since EveryTaskLeadsWhereItIsDone fails for a
    /// missing entry as well as for a superfluous one.
    /// </summary>
    private static readonly (string Page, string[] Tasks)[] s_tasksByPage =
    [
        (nameof(GameState.Campaign_EpisodeMap),
            ["Win missions", "Win missions on Hard", "Win missions on Veteran", "Win side missions", "Collect stars in missions",
            "Burn Fuel", "Beat pirates on the star map", "Pick up crates that drift on the star map", "Collect {event_currency}",
            "Destroy enemy ships", "Destroy Ravel ships", "Destroy Ullage ships",
            "Destroy enemy ships with Driftmagpie in your fleet", "Destroy enemy ships with Antiphon in your fleet"]),
        (nameof(ShipWindow), ["Raise module levels", "Fit equipment to your ships"]),
        (nameof(FleetWindow), ["Spend silver", "Raise the stars of your ships", "Bring ships to five stars", "Add ships to your fleet"]),
        (nameof(GeneralStoreWindow), ["Buy goods in the harbour shop"]),
        (nameof(ContainersWindow), ["Open chests"]),
        (nameof(SelectArenaWindow), ["Fight duels in the arena", "Win duels in the arena"]),
        (nameof(SelectCrusadeWindow), ["Win stages of the crusade"]),
        (nameof(ChallengeListWindow), ["Win challenges"]),
        (nameof(ShipGraveyardWindow), ["Search wrecks in the ship graveyard"]),
        (nameof(ShipsFactoryWindow), ["Finish a step in the shipyard"]),
        (nameof(CrewWindow), ["Train your crew"]),
        (nameof(TitanWindow), ["Strike the titan"]),
        (nameof(GrandArenaWindow), ["Fight in the grand arena"]),
        (nameof(DestroyerWindow), ["Beat waves with the destroyer"]),
        (nameof(FriendWindow), ["Send gifts to friends"]),
        (nameof(ClanWindow), ["Fight your clan’s boss"]),
        (nameof(DailyRewardsWindow), ["Take your daily gift"]),

        // The trials of an event lie over its page, which has the way.
        (nameof(LobbyWindow), ["End a day in the top ten", "End a day in the top ten for lantern light",
            "Reach the exit of the Lantern Drift", "Pick up lanterns in the Lantern Drift",
            "Score 5 000 points in one flight", "Spin the wheel"]),
    ];

    /// <summary>
    /// The state and the window's type name, parted by one space. Without a window the second half
    /// is empty, but the space stays, so splitting still gives two parts.
    /// </summary>
    private static string Place => $"{GameCore.Instance!.GameState} {WindowStack.Instance?.Peek?.WindowType.Name}";

    [Test]
    public void EveryKindOfConditionLeadsSomewhereWithoutAnError()
    {
        PlayerStart.Begin();
        MissionCommands.Reach(MissionData.Get(8496)!, MissionDifficulty.Normal);
        // The kinds come from the attributes on BaseCondition, so a newly registered one is tested
        // without a change here, provided it has a constructor without parameters. The place is
        // ignored; Follow itself asserts that no unexpected error was logged.
        foreach (Type kind in typeof(BaseCondition).GetCustomAttributes<AsAttribute>(false).Select(kind => kind.Type))
            Follow((BaseCondition)Activator.CreateInstance(kind)!);
    }

    [Test]
    public void MissionsAndBattlesAreFoundWhereTheyAreFought()
    {
        PlayerStart.Begin();
        MissionCommands.Reach(MissionData.Get(8496)!, MissionDifficulty.Normal);

        // Only the start is compared, because a window may lie over the map. The next assertion
        // checks that the map shows the mission's own episode.
        Assert.That(Follow(new CompleteMissionCondition { MissionId = THIRD_EPISODE_MISSION }), Does.StartWith("Campaign_EpisodeMap"));
        Assert.That(EpisodeMap.EpisodeToLoad, Is.SameAs(MissionData.Get(THIRD_EPISODE_MISSION)!.Episode));

        (BaseCondition Condition, string Place)[] battles =
        [
            (new CompleteMissionCondition { IsRaid = true }, "Lobby CampaignBriefingWindow"),
            (new BeginBattleOfTypeCondition { BattleType = BattleType.Crusade }, "CrusadeMap SelectCrusadeWindow"),
            (new BeginBattleOfTypeCondition { BattleType = BattleType.Challenge }, "Lobby LobbyWindow"),
            (new BeginBattleOfTypeCondition { BattleType = BattleType.Challenge, ChallengeMode = Challenge.Mode.Challenge },
                "Lobby ChallengeListWindow"),
            (new BeginBattleOfTypeCondition { BattleType = BattleType.Arena }, "Lobby SelectArenaWindow"),
            (new BeginBattleOfTypeCondition { BattleType = BattleType.GrandArena }, "Lobby GrandArenaWindow"),
            (new BeginBattleOfTypeCondition { BattleType = BattleType.Titan }, "Lobby TitanWindow"),
            (new BeginBattleOfTypeCondition { BattleType = BattleType.Destroyer }, "Destroyer DestroyerWindow"),
        ];
        // The conditions are followed one after another in the same game, in the order of the
        // table. A challenge battle without a ChallengeMode stays on the lobby page, and one with
        // Mode.Challenge opens the list of challenges.
        Assert.That(battles.Select(battle => Follow(battle.Condition)), Is.EqualTo(battles.Select(battle => battle.Place)));
    }

    /// <summary>The tasks of all lists whose rows have a button.</summary>
    [Test]
    public void EveryTaskLeadsWhereItIsDone()
    {
        BeginWithEveryShip();
        // Progress and level are set before the tasks are followed, because they are part of the
        // state in which a page can open or stay locked.
        MissionCommands.Reach(MissionData.Get(2012)!, MissionDifficulty.Veteran);
        PlayerData.Current.Level = 60;

        QuestsData quests = GeneralData.Current.Quests;
        IEnumerable<BaseQuest> journey = GeneralData.Current.Battlepass.Seasons.SelectMany(season => season.Quests);
        // Gathers description and condition from newcomers' quests, battle pass seasons, daily
        // quests, quest sets and achievements. An achievement is named by its first goal. Single
        // makes the test fail if there isn't exactly one daily list.
        IEnumerable<(LocalizedString Text, BaseCondition? Condition)> tasks =
        [
            .. quests.NewPlayerQuestList.Concat(journey).Select(quest => (quest.Description, quest.Condition)),
            .. quests.ExtendedQuests.Single(list => list.Type == ExtendedQuestData.QuestType.DailyQuests).QuestList
                .Select(quest => (quest.Description, quest.Condition)),
            .. quests.QuestsSets.SelectMany(set => set.Quests).Select(chain => (chain.Description, chain.Condition)),
            .. GeneralData.Current.Achievements.List.Select(achievement => (achievement.Goals[0].Description, achievement.Condition)),
        ];
        // Tasks with the same text and destination value are followed once, which spares many
        // walks through the UI. If the same text has two destination values, both are followed:
        // equal pages merge in the set, while different ones remain as two entries and fail the
        // comparison.
        HashSet<string> ways = [.. tasks.Select(task => (Text: task.Text.localizedStrings[Language.English], Condition: task.Condition!))
            .DistinctBy(task => (task.Text, task.Condition.ProcessButtonDestinationValue))
            .Select(task => $"{task.Text}: {PageOf(task.Condition)}")];
        // Both sides are sorted, so the order within the table has no effect.
        Assert.That(ways.Order(), Is.EqualTo(s_tasksByPage.SelectMany(way => way.Tasks, (way, task) => $"{task}: {way.Page}").Order()));

        // Over the star map may lie what its stars have brought.
        string PageOf(BaseCondition condition)
        {
            // On the star map the state alone is the answer. Elsewhere the window is, so "Lobby
            // SelectArenaWindow" becomes SelectArenaWindow.
            string[] place = Follow(condition).Split(' ');
            return place[0] == nameof(GameState.Campaign_EpisodeMap) ? place[0] : place[1];
        }
    }

    [Test]
    public void EquipmentLeadsToAShipThatHasAFreeSlotForIt()
    {
        BeginWithEveryShip();
        List<HeroInstance> ships = PlayerData.Current.HeroCollection.Heroes;
        // At this point the way leads to the strongest ship, with its modules in rank mode.
        Follow(new EquipItemCondition());
        ShipWindow page = UI.GetWindow<ShipWindow>();
        HeroInstance strongest = ships.MaxBy(ship => ship.Power)!;
        Assert.That((page.Context!.ModuleMode, page.Context.Ship), Is.EqualTo((ModuleWidget.Mode.Rank, strongest)));

        HeroInstance weakest = ships.MinBy(ship => ship.Power)!;
        // Makes a single place for equipment: the weakest ship's module is emptied, then the
        // inventory gets the one piece that fits its first slot. The strongest ship is then no
        // longer the answer by strength alone.
        weakest.AutoModule.SetEquipedItemsCount(0);
        PlayerData.Current.Inventory.AddRange([new ItemPack(weakest.AutoModule.RankData!.GetEquipData(0)!.Id, 1)]);
        Follow(new EquipItemCondition());
        // Any ship that the owned equipment fits is accepted, not the weakest in particular. The
        // context is read again because the second walk has set it anew.
        Assert.That((page.Context.ModuleMode, UIHelper.HasFittingEquipment(page.Context.Ship)), Is.EqualTo((ModuleWidget.Mode.Rank, true)));
    }

    [Test]
    public void ABattlesWayIsAsCarefulAsTheLobbys()
    {
        PlayerStart.Begin();
        MissionCommands.Reach(MissionData.Get(8496)!, MissionDifficulty.Normal);
        // Opens the crusade page for an event's run, so that the regular crusade has something
        // left behind to be confused with. Follow leaves for the lobby first and must then arrive
        // at the selection page.
        SampleModes.Crusade(CrusadeService.Mode.Event);
        Enter(GameState.CrusadeMap);
        WindowStack.Instance!.Push<CrusadeWindow>();
        Settle();
        Assert.That(Follow(new BeginBattleOfTypeCondition { BattleType = BattleType.Crusade }),
            Is.EqualTo("CrusadeMap SelectCrusadeWindow"),
            "the page of an event's run doesn't come back as the regular one's");

        // With a shifted debug clock the arena doesn't open: the player stays on the lobby page
        // and gets a message. The test compares the message's key, so it doesn't depend on the
        // wording.
        PlayerData.Current.DebugTimeShift = 1;
        Assert.That(Follow(new BeginBattleOfTypeCondition { BattleType = BattleType.Arena }), Is.EqualTo("Lobby LobbyWindow"));
        Assert.That(UI.GetWindow<MessageWindow>().MessageKey, Is.EqualTo("Arena_DebugTime"), "in the player's language");
    }

    [Test]
    public void TheDailyListLeadsByTheConditionsOwnWay()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Quest signIn = QuestStates.Instance!.GetExtendedQuestData(ExtendedQuestData.QuestType.DailyQuests)!.QuestList[0];
        // Gives the condition a destination that differs from its own way. The button must still
        // open the daily rewards, so the value doesn't override that way.
        signIn.Condition!.ProcessButtonDestinationValue = ProcessButtonDestinationEnum.GameState_Hangar;

        DailyQuestsWindow.Open();
        // Presses the real button in the list instead of calling Follow, and therefore has to wait
        // for the transition itself.
        Play("click DailyQuestsWindow.m_questItems[0].m_goButton");
        Until(() => GameStateTransitionTask.Started == 0);
        Assert.That(Place, Is.EqualTo("Lobby DailyRewardsWindow"));
    }

    /// <summary>Presses the button in the lobby, and answers the state and the page to which it has led.</summary>
    private string Follow(BaseCondition condition)
    {
        // Entering the lobby is skipped when its page is already on top, so each walk starts from
        // the same place.
        if (Place != "Lobby LobbyWindow")
            Enter(GameState.Lobby);
        condition.BeginTransition();
        // Started falls to 0 when no transition is running any more. Reading Place before that, or
        // before Settle, could report the page that is being left.
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        // Without a server the arena has no answer.
        Assert.That(TakeLogged(LogKind.Error), Has.All.StartsWith("Arena data"), condition.GetType().Name);
        return Place;
    }
}
