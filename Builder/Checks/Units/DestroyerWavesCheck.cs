namespace Builder;

/// <summary>Every wave of a destroyer run has its configuration and its rewards.</summary>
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
        foreach (var rewards in run.CycleRewardsTable.Prepend(run.BaseRewards).Where(rewards => rewards.waveExpressions.Count != run.WaveCount))
            build.Error(run, $"waveExpressions has {rewards.waveExpressions.Count} entries for {run.WaveCount} waves");
    }
}
