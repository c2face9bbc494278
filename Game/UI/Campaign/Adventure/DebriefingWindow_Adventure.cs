namespace Game.UI;

/// <summary>The result of a space adventure: what each goal was worth, and what was brought home.</summary>
public sealed class DebriefingWindow_Adventure : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour, IStatusPanelUpdateSkip
{
    [Serialize] private ResultHeading m_heading = null!;
    [Serialize] private List<AdventureDebriefingGoalLabel> m_goals = [];
    [Serialize] private RewardRow m_rewards = null!;
    [Serialize] private UILabel m_totalLabel = null!;
    [Serialize] private UIButton2 m_continueButton = null!;

    private bool m_isLeaving;

    public Context? CurrentContext { get; set; }
    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;
    public bool ShouldSkipUpdates => true;

    /// <summary>Leads back to the choice of a ship, the way that the player came.</summary>
    public void OpenSelectShipWindowViaEventsWindow()
    {
        // Made once, or the way back from that choice would lead there again.
        var context = new NewGameplayEventsWindow.Context { HitProcessAfterShow = true };
        WindowStack.Instance?.Push<NewGameplayEventsWindow>(window =>
        {
            window.CurrentContext = context;
            window.EventActivityType = EventActivity.Any;
            window.ForceSetContent();
        });
    }

    protected override void OnInit()
    {
        m_continueButton.OnAction = Leave;
        BindInputEvent(InputEvent.Next, Leave);
        BindInputEvent(InputEvent.ButtonBack, m_continueButton);
    }

    protected override void OnShow()
    {
        m_isLeaving = false;
        ResultGroundWindow.Open();
    }

    protected override void OnFill()
    {
        if (CurrentContext is not { } context)
        {
            KzLog.Error("CurrentContext is empty in window DebriefingWindow_Adventure");
            return;
        }

        bool isOut = context.Goals.Exists(static goal =>
            goal is { Type: SpaceAdventureConfig.SpaceAdventureResultConfig.ResultType.ExitReached, PointsAcquired: > 0 });
        string title = TextStorage.GetText(isOut ? "AdventureDebriefingWindow_Out" : "AdventureDebriefingWindow_Adrift");
        m_heading.Show(title, isOut, isNew: true);
        UIHelper.InitWidgets(m_goals, context.Goals.Count, (i, label) => label.SetContent(context.Goals[i]));
        m_totalLabel.text = Figures.Grouped(context.Goals.Sum(static goal => goal.PointsAcquired));
        m_rewards.Show(context.Items);
    }

    [Sample]
    private static void Home(DebriefingWindow_Adventure window) =>
        window.CurrentContext = SampleAdventures.Fly(SpaceAdventureEndTrigger.ExitPointReached);

    [Sample]
    private static void Destroyed(DebriefingWindow_Adventure window) =>
        window.CurrentContext = SampleAdventures.Fly(SpaceAdventureEndTrigger.ShipDestroyed);

    private void Leave()
    {
        // It stays in sight while the transition covers it, and a second press would go back two states.
        if (m_isLeaving)
            return;

        m_isLeaving = true;
        SampleAnimation(Event.Hide, SampleMethod.LastFrame);
        ModalWindowManager.Instance.RemoveAllTasks();
        GameStateTransitionTask.Start(GameState.Context_PreviousState);
    }

    public sealed class Context
    {
        /// <summary>What the flight has paid.</summary>
        public List<SecureItemPack> Items { get; set; } = [];

        public List<SpaceAdventureState.SpaceGoalBase> Goals { get; set; } = [];
    }
}

/// <summary>One goal, how far it was reached, and its points.</summary>
public sealed class AdventureDebriefingGoalLabel : Form
{
    [Serialize] private UILabel m_name = null!;
    [Serialize] private UILabel m_result = null!;
    [Serialize] private UILabel m_points = null!;

    public void SetContent(SpaceAdventureState.SpaceGoalBase goal)
    {
        if (TextStorage.TryGetText(goal.GoalNameKey, out string? text))
            m_name.text = text;
        m_result.text = goal.GoalProgressLabel;
        m_points.text = Figures.Grouped(goal.PointsAcquired);
    }
}
