namespace Game.UI;

/// <summary>What can be found on the star maps now, one counter for each kind.</summary>
public sealed class ObjectsCounterPanel : Form
{
    [Serialize] private SceneObject m_countersCore = null!;
    [Serialize] private List<ObjectsCounterWidget> m_counterWidgets = [];

    private bool m_isOutdated;

    private static SpaceObjectsCountersManager? Counters => SpaceObjectsCountersManager.Current;

    /// <summary>Once in a frame at most: the answer takes the whole record, and a map that opens reports each of its objects.</summary>
    public void UpdateCounterWidgets()
    {
        if (!m_isOutdated && live)
            StartRoutine(Refresh());
    }

    protected override void OnEnabled()
    {
        Listen(() => SpaceObjectsCountersManager.OnCounterUpdated += UpdateCounterWidgets,
            () => SpaceObjectsCountersManager.OnCounterUpdated -= UpdateCounterWidgets);
        UpdateCounterWidgets();
    }

    protected override void OnDisabled() => m_isOutdated = false;

    private IEnumerator Refresh()
    {
        m_isOutdated = true;
        yield return null;
        m_isOutdated = false;
        if (PlayerData.WorkingCopy == null)
            yield break;

        bool isShown = Counters?.IsSpaceObjectsAvailable() == true && TutorialLogic.Current.IsCompleted(TutorialType.FirstChest);
        m_countersCore.SetActive(isShown);
        if (!isShown)
            yield break;

        List<CounterData> counters = Counters!.GetCountersData();
        UIHelper.InitWidgets(m_counterWidgets, counters.Count, (i, widget) => widget.SetContent(counters[i]), rename: true);
    }
}
