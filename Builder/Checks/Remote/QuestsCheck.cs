/*
 * Checks every kind of quest, and the achievements, with one set of local functions inside Run,
 * which share its build and its set of picture names. Each group of records gets the checks that
 * fit it: conditions and rewards throughout, buttons only where the condition's own transition is
 * used, goals for chains and achievements. CheckCondition asks GetNeededLevel which player level
 * opens the activity and compares it with the level at which the task is given.
 */
namespace Builder;

/// <summary>
/// Quests and achievements ask for what their players can do, pay what exists, and can be told apart in the player's record.
/// </summary>
public sealed class QuestsCheck : IContentCheck
{
    private const string PICTURES = "ui/textures/";

    private static PlayerParams Player => GameParamsStorage.Player;

    public void Run(ContentBuild build)
    {
        QuestsData quests = GeneralData.Current.Quests;
        // Names are kept without the folder prefix and the extension, so ui/textures/a/b.png
        // becomes a/b. Icons must be written in that form to be found.
        HashSet<string> pictures = [.. build.Files(PICTURES).Select(file => Path.ChangeExtension(file.Path[PICTURES.Length..], null))];
        // These three lists share one range of ids. Quests of the battle pass seasons are checked
        // below but stay out of this array, so their ids aren't compared with these.
        BaseQuest[] plain = [.. quests.DailyList, .. quests.TimeLimitedList, .. quests.NewPlayerQuestList];
        RequireOwnIds(plain, quest => quest.Id, "quest");
        IEnumerable<BaseQuest> journey = GeneralData.Current.Battlepass.Seasons.SelectMany(season => season.Quests);
        foreach (BaseQuest quest in plain.Concat(journey))
        {
            CheckCondition(quest, quest.Condition, quest.Icon, quest.MinLevel);
            CheckButton(quest, quest.Condition);
            CheckReward(quest, quest.Reward);
            // The search covers only the plain lists, so a season's quest can't wait for another
            // quest of its season.
            if (quest.PreviousQuestId != BaseQuest.InvalidId && !Array.Exists(plain, other => other.Id == quest.PreviousQuestId))
                build.Error(quest, $"quest {quest.Id} waits for quest {quest.PreviousQuestId}, which doesn't exist");
        }

        foreach (BattlepassSeason season in GeneralData.Current.Battlepass.Seasons)
            CheckPay(season);

        // Flattening the groups first makes an id unique across all of them, not just within its
        // own group.
        RequireOwnIds(quests.ExtendedQuests.SelectMany(group => group.QuestList), quest => quest.Id, "extended quest");
        // Each quest is paired with its group, because the group's type and activity decide which
        // button checks apply.
        foreach ((ExtendedQuestData group, Quest quest) in quests.ExtendedQuests.SelectMany(group => group.QuestList, ValueTuple.Create))
        {
            // No needed level can exceed int.MaxValue, so this switches the level comparison off
            // while the other checks of the condition still run.
            CheckCondition(quest, quest.Condition, quest.Icon, int.MaxValue);
            CheckReward(quest, quest.Reward);
            if (group.Type == ExtendedQuestData.QuestType.DailyQuests
                && quest.Condition is { ProcessButtonDestinationValue: not ProcessButtonDestinationEnum.None })
                build.Error(quest, "the page of the day only knows the condition's own way: name no other, or ask for something else");

            // The pages of events have a button of their own.
            if (group.ActivityDependent == EventActivity.Any)
                CheckButton(quest, quest.Condition);
        }

        foreach (QuestChain chain in quests.QuestsSets.SelectMany(set => set.Quests)
            .Concat(quests.CampaignProgressQuestsSets.SelectMany(set => set.Quests)))
        {
            CheckCondition(chain, chain.Condition, chain.Icon, int.MaxValue);
            CheckGoals(chain, chain.Goals, goal => goal.Id, goal => goal.Count, goal => goal.Reward);
        }

        List<AchievementData> achievements = GeneralData.Current.Achievements.List;
        RequireOwnIds(achievements, achievement => achievement.Id, "achievement");
        foreach (AchievementData achievement in achievements)
        {
            // The lowest goal level counts, since that goal is asked for first. DefaultIfEmpty
            // supplies 0 when there are no goals, where Min would throw; CheckGoals then reports
            // the empty list.
            CheckCondition(achievement, achievement.Condition, achievement.Icon,
                achievement.Goals.Select(goal => goal.MinLevel).DefaultIfEmpty().Min());
            CheckButton(achievement, achievement.Condition);
            CheckGoals(achievement, achievement.Goals, goal => goal.Id, goal => goal.Count, goal => goal.Reward);
        }

        // All quests of a season's sprints pay alike, and all of its marathons. A task that both ask for tells whether that is fair.
        void CheckPay(BattlepassSeason season)
        {
            // The cast keeps the fraction that integer division would drop. With 300 points for a
            // marathon quest and 100 for a sprint quest this is 3.
            double pay = (double)season.MarathonQuestExp / season.SprintQuestExp;
            foreach (BattlepassMarathon marathon in season.Marathons)
            {
                // Tasks are matched by equal English descriptions, and only with sprints of the
                // same marathon. A quest without a partner is left out, and one with several
                // partners is compared with each.
                foreach ((BaseQuest quest, BaseQuest shorter) in marathon.Quests.Join(marathon.Sprints.SelectMany(sprint => sprint.Quests),
                    TextOf, TextOf, ValueTuple.Create))
                {
                    // Against a pay of 3, a target of 20 beside 5 is an effort of 4, and 3 / 4 =
                    // 0.75 passes. A target of 40 is an effort of 8, and 0.375 is reported. Ratios
                    // of exactly 0.5 and 2 pass.
                    double effort = (double)quest.TargetCount / shorter.TargetCount;
                    if (pay / effort is < 0.5 or > 2)
                        build.Error(quest, $"this asks for {effort:0.#} times as much as in a sprint, and pays {pay:0.#} times as much");
                }
            }
        }

        static string TextOf(BaseQuest quest) => quest.Description[Language.English];

        void RequireOwnIds<T>(IEnumerable<T> records, Func<T, int> getId, string what) where T : class
        {
            // The first record of a group keeps the id, and each later one is reported on its own.
            foreach (T second in records.GroupBy(getId).SelectMany(same => same.Skip(1)))
                build.Error(second, $"there is another {what} with the id {getId(second)}");
        }

        // A null condition is caught by the first branch, which keeps the picture branches from
        // reading it. The level check still runs then, and gets 0. An icon of the record's own
        // goes before the condition's default, and backslashes are turned because the picture
        // names use forward slashes.
        void CheckCondition(object owner, BaseCondition? condition, string icon, int level)
        {
            if (condition is null or AddFriendCondition or UpgradeClanCondition or ReceiveSubscriptionMailCondition)
                build.Error(owner, $"{condition?.GetType().Name ?? "nothing"} is never met");
            else if ((icon.Length > 0 ? icon : condition.DefaultIcon).Replace('\\', '/') is var name && name.Length == 0)
                build.Error(owner, $"{condition.GetType().Name} brings no picture: write an Icon");
            else if (!pictures.Contains(name))
                build.Error(owner, $"there is no picture \"{name}\" of a quest{ContentReport.Suggest(name, pictures)}");

            int needed = GetNeededLevel(condition);
            if (needed > level)
                build.Error(owner, $"this opens at level {needed}, but is asked for from level {level} on");
            // A MissionId of 0 names no single mission and isn't looked up.
            if (condition is CompleteMissionCondition { MissionId: not 0 and var id } && !MissionData.Exist(id))
                build.Error(owner, $"there is no mission {id}");
        }

        void CheckButton(object owner, BaseCondition? condition)
        {
            // Reflection finds the most derived StartTransition. If BaseCondition still declares
            // it, the condition's type has no override. The lookup goes by name alone, so it
            // relies on the method being public and having no overloads.
            if (condition is { ProcessButtonDestinationValue: ProcessButtonDestinationEnum.None } and not EmptyCondition
                && condition.GetType().GetMethod(nameof(BaseCondition.StartTransition))!.DeclaringType == typeof(BaseCondition))
                build.Error(owner, $"its button leads nowhere: write {condition.GetType().Name}.StartTransition in Conditions/Transitions");
        }

        void CheckGoals<T>(object owner, List<T> goals, Func<T, int> getId, Func<T, int> getCount, Func<T, List<SecureItemPack>> getReward)
            where T : class
        {
            if (goals.Count == 0)
                build.Error(owner, "there is no goal");
            RequireOwnIds(goals, getId, "goal");
            // Zipping the list with itself shifted by one pairs neighbours, and counts must rise
            // strictly. Of 5, 10, 10 the third goal is reported. A list of one goal has no pairs.
            foreach ((T goal, T next) in goals.Zip(goals.Skip(1)).Where(pair => getCount(pair.First) >= getCount(pair.Second)))
                build.Error(next, $"a goal of {getCount(next)} can't follow one of {getCount(goal)}");
            goals.ForEach(goal => CheckReward(goal, getReward(goal)));
        }

        void CheckReward(object owner, List<SecureItemPack> reward)
        {
            // An empty reward list passes; only the packs that are present are judged.
            foreach (SecureItemPack pack in reward.Where(pack => pack.ItemData == null || pack.Count < 1))
                build.Error(owner, $"the reward {pack} is no item");
        }
    }

    /// <summary>The player level that opens what the condition counts; 0 for what is always open.</summary>
    private static int GetNeededLevel(BaseCondition? condition) => condition switch
    {
        BattleInArenaCondition => Player.ArenaPlayerLevel,
        BattleInCrusadeCondition => Player.CrusadePlayerLevel,
        CompleteChallengeCondition { Mode: Challenge.Mode.ShipGraveyard } => Player.ShipGraveyardPlayerLevel,
        CompleteChallengeCondition => Player.ChallengesPlayerLevel,
        BattleInClanBossCondition or BattleInClanWarCondition or ToDamageClanBossCondition or RequestBlueprintCondition =>
            Player.ClanPlayerLevel,
        UpgradeShipInFactory => Player.ShipsFactoryPlayerLevel,
        UseDestroyerAttemptsCondition or PassDestroyerWaveCondition or UpgradeDestroyerAbilityCondition => Player.DestroyerPlayerLevel,
        UpgradeCrewMemberCondition => Player.CrewPlayerLevel,
        BattleWithTitanCondition => Player.TitanPlayerLevel,
        BattleInGrandArenaCondition => Player.GrandArenaPlayerLevel,
        CollectSpaceLootCondition => Player.SpaceLootPlayerLevel,
        BeginBattleOfTypeCondition { ChallengeMode: Challenge.Mode.ShipGraveyard } begun =>
            Player.GetBattleLevel(begun.BattleType, begun.ChallengeMode),
        BeginBattleOfTypeCondition begun => Player.GetBattleLevel(begun.BattleType, Challenge.Mode.Challenge),
        CompleteBattleOfTypeCondition battle => Player.GetBattleLevel(battle.BattleType, Challenge.Mode.Challenge),
        _ => 0,
    };
}
