using WaveType = Game.Data.DestroyerStorage.Constants.WaveType;

namespace Builder;

/// <summary>Every wave of a destroyer run has its configuration, its enemies and its rewards.</summary>
public sealed class DestroyerWavesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        var run = DestroyerStorage.Const;
        if (run.CycleSize <= 0)
            build.Error(run, "m_cycleSize must be above 0");

        // Until waves are written the mode is closed.
        if (run.Waves.Count == 0 && run.BaseRewards.waveExpressions.Count == 0)
            return;

        if (run.Waves.Count < run.WaveCount)
            build.Error(run, $"m_waves has {run.Waves.Count} of {run.WaveCount} waves");
        foreach (var rewards in run.CycleRewardsTable.Prepend(run.BaseRewards)
            .Where(rewards => rewards.waveExpressions.Count != run.WaveCount))
            build.Error(run, $"waveExpressions has {rewards.waveExpressions.Count} entries for {run.WaveCount} waves");

        // A wave without its army would be left out of the run.
        IEnumerable<int> armies = run.Waves.Where(wave => wave.type == WaveType.PredefinedArmy).Select(wave => wave.predefinedArmyId)
            .Concat(run.ArmiesPool);
        foreach (int id in armies.Distinct().Where(id => ArmyData.Get(id)?.Armies is not [{ Units.Count: > 0 }, ..]))
            build.Error(run, $"there is no army {id} for a wave");
    }
}
