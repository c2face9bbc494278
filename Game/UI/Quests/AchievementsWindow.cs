/*
 * Draws a sorted list of achievements and pays the goal of the one that is claimed. Each showing
 * runs UpdateContent, which refreshes the quest states, sorts the visible achievements and hands
 * them to the list as records. ClaimAchievementReward finds the achievement by its id, claims it,
 * shows the reward and builds the list again.
 */
namespace Game.UI;

/// <summary>Lists the achievements that can be worked on, and pays their goals.</summary>
public sealed class AchievementsWindow : Window, IShowBackground
{
    [Serialize] private QuestList m_questList = null!;

    public IReadOnlyList<UIButton2> QuestButtons => [.. m_questList.activeNodes.Select(slot => slot.ClaimButton)];

    public IReadOnlyList<GameState> StatesToSetBackground => AllowedBackgroundGameStates.defaultAllowedStates;

    private static bool IsInLesson => DataSync.IsInit && TutorialLogic.Current.IsStarted(TutorialType.Quest);

    public static bool IsCompleteMission(AchievementState state) =>
        state.Condition is CompleteMissionCondition or CompleteAnyMissionCondition;

    public void UpdateContent()
    {
        QuestStates.Instance?.UpdateQuests();
        // False sorts before true, so the negated keys put claimable achievements first, then
        // those about completing missions; Priority, lowest first, settles the rest.
        IEnumerable<AchievementState> achievements = QuestsProvider.GetVisibleAchievements()
            .OrderBy(state => !state.CanClaim())
            .ThenBy(state => !IsCompleteMission(state))
            .ThenBy(state => state.Data!.Priority);
        m_questList.SetRecords(achievements.Take(IsInLesson ? 1 : int.MaxValue).Select(state => new ScrollableItemData<object>(state)));
    }

    public void ClaimAchievementReward(int id)
    {
        if (QuestStates.Instance?.Achievements.Find(achievement => achievement.Id == id) is { } achievement && achievement.CanClaim())
        {
            // The goal is read before Claim, so that the reward shown belongs to the goal just
            // paid, whatever is current afterwards.
            AchievementGoal goal = achievement.GetCurrentGoal()!;
            achievement.Claim();
            PaidRewards.Show(QuestHelper.WithExperience(goal.Reward, goal.RewardExp));
        }

        UpdateContent();
    }

    protected override void OnInit() => BindInputEvent(InputEvent.ButtonBack, GoBack);

    protected override void OnShow()
    {
        UpdateContent();
        ApplyTables();
        ApplyAligners();
    }

    [Sample]
    private static void Typical(AchievementsWindow window) => SampleQuests.Prepare();

    private void GoBack()
    {
        EventManager.SendNewPlayerAction("achievements_back");
        Close();
    }
}
