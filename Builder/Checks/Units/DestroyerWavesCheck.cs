using WaveType = Game.Data.DestroyerStorage.Constants.WaveType;

namespace Builder;

/// <summary>Every wave of a destroyer run has its configuration, its enemies and its rewards, and a harder run pays no less.</summary>
public sealed class DestroyerWavesCheck : IContentCheck
{
    /// <summary>Once finished, a cycle counts no higher than the third, so a fall shows at the latest after the fourth.</summary>
    private const int CYCLES = 5;

    public void Run(ContentBuild build)
    {
        DestroyerStorage.Constants run = DestroyerStorage.Const;
        if (run.CycleSize <= 0)
            build.Error(run, "m_cycleSize must be above 0");

        // Until waves are written the mode is closed.
        if (run.Waves.Count == 0 && run.BaseRewards.waveExpressions.Count == 0)
            return;

        if (run.Waves.Count < run.WaveCount)
            build.Error(run, $"m_waves has {run.Waves.Count} of {run.WaveCount} waves");
        var uneven = run.CycleRewardsTable.Prepend(run.BaseRewards)
            .Where(rewards => rewards.waveExpressions.Count != run.WaveCount).ToList();
        foreach (DestroyerStorage.Constants.WalkthroughRewards rewards in uneven)
            build.Error(run, $"waveExpressions has {rewards.waveExpressions.Count} entries for {run.WaveCount} waves");
        if (uneven.Count == 0 && run.CycleSize > 0 && FindFallInPay(run) is > 0 and var level)
            build.Error(run, $"a run won at level {level} pays less than one at level {level - 1}");

        // A wave without its army would be left out of the run.
        IEnumerable<int> armies = run.Waves.Where(wave => wave.type == WaveType.PredefinedArmy).Select(wave => wave.predefinedArmyId)
            .Concat(run.ArmiesPool);
        foreach (int id in armies.Distinct().Where(id => ArmyData.Get(id)?.Armies is not [{ Units.Count: > 0 }, ..]))
            build.Error(run, $"there is no army {id} for a wave");
    }

    /// <summary>The first level whose won run pays less than the one before; 0 when there is none.</summary>
    private static int FindFallInPay(DestroyerStorage.Constants run) => Enumerable.Range(1, CYCLES * run.CycleSize).FirstOrDefault(
        level => run.CalculateRewardsCount(level, run.WaveCount) < run.CalculateRewardsCount(level - 1, run.WaveCount));
}
