namespace Game.UI;

/// <summary>Offers to halve what is left of an officer's training, or to end it at once. It closes itself when nothing is left.</summary>
public sealed class CrewUpgradeBoostWindow : Window
{
    [Serialize] private UIButton2 m_completeButton = null!;
    [Serialize] private UILabel m_completeCost = null!;
    [Serialize] private UILabel m_completeTimer = null!;
    [Serialize] private SceneObject m_halfOffer = null!;
    [Serialize] private UIButton2 m_halfButton = null!;
    [Serialize] private UILabel m_halfCost = null!;
    [Serialize] private UILabel m_halfTimer = null!;

    private int m_memberId = -1;
    private double m_nextUpdateContentTime;

    /// <summary>Called after the first boost.</summary>
    public Action? OnBoost { get; set; }

    /// <summary>A resynchronisation replaces the record, so it is looked up at each use.</summary>
    private CrewMember? Member => PlayerData.Current.Crew.GetMemberWithId(m_memberId);

    public void Setup(CrewMember member)
    {
        m_memberId = member.Id;
        ShowPrices(member);
    }

    public void UpdateContent()
    {
        m_nextUpdateContentTime = Time.real + HeroUpgrade.MillisecondsLeftForNextTick;
        if (Member is not { IsUpgrading: true, IsUpgradeFinished: false } member)
        {
            Close();
            return;
        }

        ShowPrices(member);
        m_halfTimer.text = TimeAfter(member.UpgradeTimeLeft / 2);
        m_completeTimer.text = TimeAfter(0);
    }

    public void BoostUpgrade(CrewUpgradeBoostType boostType)
    {
        if (Member is not { } member)
            return;

        member.GetBoostCost(boostType, out int cost, out _);
        if (!UIHelper.CheckPriceAndShowOffer(new ResourcePrice(CurrencyType.Gold, cost)))
            return;

        member.PayAndBoostUpgrade(boostType);
        Action? onBoost = OnBoost;
        OnBoost = null;
        onBoost?.Invoke();
        UpdateContent();
    }

    protected override void OnInit()
    {
        m_halfButton.OnAction = () => BoostUpgrade(CrewUpgradeBoostType.Half);
        m_completeButton.OnAction = () => BoostUpgrade(CrewUpgradeBoostType.Complete);
        OnBackgroundClick(() => TriggerInput(InputEvent.ButtonBack));
        BindInputEvent(InputEvent.ButtonBack, Close);
    }

    // The window can't close itself while it opens: a training that has just ended is noticed in the first frame.
    protected override void OnFill()
    {
        if (Member is { IsUpgrading: true, IsUpgradeFinished: false })
            UpdateContent();
    }

    protected override void OnHide() => OnBoost = null;

    protected override void OnWindowUpdate()
    {
        if (CWindowState == WindowState.Active && Time.real > m_nextUpdateContentTime)
            UpdateContent();
    }

    [Sample]
    private static void Typical(CrewUpgradeBoostWindow window)
    {
        CrewMember member = PlayerData.Current.Crew.Members[2];
        if (!member.IsUpgrading)
            member.StartUpgrade(50000);
        window.Setup(member);
    }

    private static string TimeAfter(int seconds) =>
        TextStorage.GetText("FactoryBaffWindow_Timer", UIHelper.TimeSpanToString(TimeSpan.FromSeconds(seconds), withDays: false));

    private void ShowPrices(CrewMember member)
    {
        member.GetBoostCost(CrewUpgradeBoostType.Half, out int half, out _);
        member.GetBoostCost(CrewUpgradeBoostType.Complete, out int complete, out _);
        m_halfCost.text = Figures.Text($"{half} [Symbol_Gold]");
        m_completeCost.text = Figures.Text($"{complete} [Symbol_Gold]");

        // Near the end, and after a first half, all of the time costs no more than half of it.
        m_halfOffer.SetActive(half < complete);
    }
}
