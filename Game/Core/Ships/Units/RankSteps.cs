namespace Game.Core;

/// <summary>Turns fractional ranks into whole rank-upgrade steps.</summary>
public static class RankSteps
{
    /// <summary>The step nearest to the fraction of <paramref name="rank"/>; a tie goes to the upper one.</summary>
    public static int Nearest(float rank, int stepCount) => (int)((rank - MathF.Truncate(rank)) * stepCount + 0.5f);

    /// <summary>The rank moved to the nearest whole step, but never up into the next whole rank.</summary>
    public static float Snap(float rank, int stepCount) =>
        MathF.Truncate(rank) + (stepCount > 0 ? Math.Min(Nearest(rank, stepCount), stepCount - 1) / (float)stepCount : 0);
}
