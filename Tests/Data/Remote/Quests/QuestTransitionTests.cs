using System.Reflection;

namespace Tests;

/// <summary>The button of a quest leads where its condition can be met, and never into an error.</summary>
public sealed class QuestTransitionTests : UITest
{
    private const int THIRD_EPISODE_MISSION = 3001;

    private static string Place => $"{GameCore.Instance!.GameState} {WindowStack.Instance?.Peek?.WindowType.Name}";

    [Test]
    public void EveryKindOfConditionLeadsSomewhereWithoutAnError()
    {
        PlayerStart.Begin();
        MissionCommands.Reach(MissionData.Get(8496)!, MissionDifficulty.Normal);
        foreach (Type kind in typeof(BaseCondition).GetCustomAttributes<AsAttribute>(false).Select(kind => kind.Type))
            Follow((BaseCondition)Activator.CreateInstance(kind)!);
    }

    [Test]
    public void MissionsAndBattlesAreFoundWhereTheyAreFought()
    {
        PlayerStart.Begin();
        MissionCommands.Reach(MissionData.Get(8496)!, MissionDifficulty.Normal);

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
        Assert.That(battles.Select(battle => Follow(battle.Condition)), Is.EqualTo(battles.Select(battle => battle.Place)));
    }

    [Test]
    public void ABattlesWayIsAsCarefulAsTheLobbys()
    {
        PlayerStart.Begin();
        MissionCommands.Reach(MissionData.Get(8496)!, MissionDifficulty.Normal);
        SampleModes.Crusade(CrusadeService.Mode.Event);
        Enter(GameState.CrusadeMap);
        WindowStack.Instance!.Push<CrusadeWindow>();
        Settle();
        Assert.That(Follow(new BeginBattleOfTypeCondition { BattleType = BattleType.Crusade }),
            Is.EqualTo("CrusadeMap SelectCrusadeWindow"),
            "the page of an event's run doesn't come back as the regular one's");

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
        signIn.Condition!.ProcessButtonDestinationValue = ProcessButtonDestinationEnum.GameState_Hangar;

        DailyQuestsWindow.Open();
        Play("click DailyQuestsWindow.m_questItems[0].m_goButton");
        Until(() => GameStateTransitionTask.Started == 0);
        Assert.That(Place, Is.EqualTo("Lobby DailyRewardsWindow"));
    }

    /// <summary>Presses the button in the lobby, and answers the state and the page to which it has led.</summary>
    private string Follow(BaseCondition condition)
    {
        if (Place != "Lobby LobbyWindow")
            Enter(GameState.Lobby);
        condition.BeginTransition();
        Until(() => GameStateTransitionTask.Started == 0);
        Settle();
        // Without a server the arena has no answer.
        Assert.That(TakeLogged(LogKind.Error), Has.All.StartsWith("Arena data"), condition.GetType().Name);
        return Place;
    }
}
