namespace Game.UI;

/// <summary>How long a step still takes, or how long the next one would and what it costs.</summary>
public sealed class FactoryTimerWidget : Form
{
    [Serialize] private UILabel m_timeLeft = null!;
    [Serialize] private UISlicedProgressBar m_timeLeftProgressBar = null!;

    /// <summary>Rides along the bar.</summary>
    [Serialize] private Transform m_timeLeftProgressBarFx = null!;
    [Serialize] private SceneObject m_nextUpgradeInfo = null!;
    [Serialize] private UILabel m_time = null!;
    [Serialize] private UILabel m_cost1 = null!;
    [Serialize] private UILabel m_cost2 = null!;

    /// <summary>Says that no step is left.</summary>
    [Serialize] private SceneObject m_finished = null!;

    /// <param name="costs">Null when the ship has reached the end of the track.</param>
    public void ShowNext(string time, (string First, string Second)? costs)
    {
        ShowRunning(isShown: false, progress: 0);
        m_nextUpgradeInfo.SetActive(costs is not null);
        m_finished.SetActive(costs is null);
        m_time.text = time;
        m_cost1.text = costs?.First ?? "";
        m_cost2.text = costs?.Second ?? "";
    }

    public void ShowProgress(HeroUpgrade.SlotInfo info)
    {
        bool isRunning = info.State == HeroUpgrade.State.InProgress;
        m_nextUpgradeInfo.SetActive(false);
        m_finished.SetActive(false);
        ShowRunning(isRunning || info.State == HeroUpgrade.State.Complete, info.Progress);
        m_timeLeft.obj.SetActive(isRunning);
        m_timeLeft.text = FactoryFigures.Time(info.TimeToEnd.TotalSeconds);
        m_timeLeftProgressBarFx.obj.SetActive(isRunning && info.Progress > 0);
    }

    private void ShowRunning(bool isShown, float progress)
    {
        float share = FactoryFigures.BarOf(progress), width = m_timeLeftProgressBar.localSize.x;
        m_timeLeft.obj.SetActive(isShown);
        m_timeLeftProgressBar.obj.SetActive(isShown);
        m_timeLeftProgressBar.SetValue(share);
        m_timeLeftProgressBarFx.localPosition = new Vector3(share * width - width / 2, 0, 0);
    }
}
