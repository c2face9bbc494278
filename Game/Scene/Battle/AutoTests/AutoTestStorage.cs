namespace Game.Scene;

/// <summary>A list of battles that the driver plays one after another, both sides on automatic, and the reports of its runs.</summary>
public sealed class AutoTestStorage : Asset
{
    [Serialize] private List<AutoTestInfo> m_autoTests = [];
    [Serialize] private int m_maxDiffPercent = 10;
    [Serialize] private bool m_critsEnabled;
    [Serialize] private TimeScaleType m_timeScaleType = TimeScaleType.X2;

    public enum TimeScaleType { X1 = 0, X2 = 1, X4 = 2 }

    public bool RunAutoTests { get; private set; }
    public IReadOnlyList<AutoTestInfo> Tests => m_autoTests;
    public List<AutoTestReport> Reports { get; } = [];
    public AutoTestReport? Report => Reports.LastOrDefault();
    public AutoTestInfo CurrentTest => m_autoTests[Report?.Records.Count ?? 0];
    public float MaxDiff01 => m_maxDiffPercent / 100f;
    public bool CritsEnabled => m_critsEnabled;
    public float TimeScale => m_timeScaleType switch { TimeScaleType.X1 => 1, TimeScaleType.X4 => 4, _ => 2 };

    public void Start()
    {
        Reports.Add(new AutoTestReport(DateTime.Now, []));
        RunAutoTests = true;
        ArenaMain.CritsEnabled = m_critsEnabled;
        TimeScaleSettings.Instance.FastBattleTimeScale = TimeScale;
    }

    /// <summary>Notes the battle of the current test; false when it was the last.</summary>
    public bool RecordAndAdvance(BattleInstance battle)
    {
        CurrentTest.Finish();
        Report!.Records.Add(AutoTestRecord.Of(battle));
        if (Report.Records.Count == m_autoTests.Count)
            Finish();

        return RunAutoTests;
    }

    public void Finish()
    {
        RunAutoTests = false;
        ArenaMain.CritsEnabled = true;
        TimeScaleSettings.Instance.FastBattleTimeScale = TimeScaleSettings.USUAL_FAST_BATTLE_SCALE;
    }

    /// <summary>A line for all that the last run did otherwise than the one before it.</summary>
    public IEnumerable<string> Compare() => Reports is [.., var before, var now]
        ? now.Records.SelectMany(record => record.Compare(before.Records.Find(other => other.HasSameShips(record)), MaxDiff01))
        : [];
}
