namespace Game.Modes;

/// <summary>What tells one simulated player from another.</summary>
/// <param name="Hours">When he comes, each day.</param>
/// <param name="Pause">Seconds between two abilities that he uses by hand; null leaves them to automatic play.</param>
internal sealed record PlayerHabits(int[] Hours, int? Pause = null)
{
    /// <summary>A new Fuel gift opens at each of these hours.</summary>
    private static readonly int[] s_giftHours = [8, 13, 19];

    public static IReadOnlyDictionary<string, PlayerHabits> All { get; } = new Dictionary<string, PlayerHabits>
    {
        ["evening"] = new([s_giftHours[^1]]),
        ["diligent"] = new(s_giftHours),
        ["clumsy"] = new(s_giftHours, Pause: 6),
    };
}
