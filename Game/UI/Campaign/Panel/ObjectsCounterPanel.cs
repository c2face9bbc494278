namespace Game.UI;

/// <summary>What can be found on the star maps now, one counter for each kind.</summary>
public sealed class ObjectsCounterPanel : Form
{
    [Serialize] private SceneObject m_countersCore = null!;
    [Serialize] private List<ObjectsCounterWidget> m_counterWidgets = [];

    private bool m_isOutdated;

    private static SpaceObjectsCountersManager? Counters => SpaceObjectsCountersManager.Current;

    /// <summary>
    /// At the end of the frame: the answer takes the whole record, and a map that opens reports each of its objects.
    /// </summary>
    public void UpdateCounterWidgets() => m_isOutdated = true;

    protected override void OnEnabled()
    {
        SpaceObjectsCountersManager.OnCounterUpdated += UpdateCounterWidgets;
        UpdateCounterWidgets();
    }

    protected override void OnDisabled() => SpaceObjectsCountersManager.OnCounterUpdated -= UpdateCounterWidgets;

    protected override void OnLateUpdate()
    {
        if (!m_isOutdated || PlayerData.WorkingCopy == null)
            return;

        m_isOutdated = false;
        bool isShown = Counters?.IsSpaceObjectsAvailable() == true && TutorialLogic.Current.IsCompleted(TutorialType.FirstChest);
        m_countersCore.SetActive(isShown);
        if (!isShown)
            return;

        List<CounterData> counters = Counters!.GetCountersData();
        UIHelper.InitWidgets(m_counterWidgets, counters.Count, (i, widget) => widget.SetContent(counters[i]), rename: true);
    }
}
