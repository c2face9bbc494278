namespace Game.Core;

/// <summary>
/// What a middling fleet has at each level, as measured by playing: <c>Content/builtin/config/fleetGrowth.table</c>. The campaign's enemies
/// grow by it, and so do the fleets of the development commands.
/// </summary>
public sealed class FleetGrowth : Asset
{
    public const string PATH = "config/fleetGrowth";

    private static FleetGrowth? s_instance;

    [Serialize] private LinearTableFunction m_stars = new("Level", "Stars");
    [Serialize] private LinearTableFunction m_moduleLevels = new("Level", "Module level");
    [Serialize] private LinearTableFunction m_moduleRanks = new("Level", "Module rank");

    public static FleetGrowth Instance =>
        s_instance != null ? s_instance : s_instance = Assets.BuiltIn<FleetGrowth>(PATH) ?? new FleetGrowth();

    /// <summary>In quarters: a star takes four steps.</summary>
    public float GetStars(int level) => Math.Max(MathF.Floor(m_stars.Evaluate(level) * 4) / 4, 1);

    public int GetModuleLevel(int level) => Math.Max(m_moduleLevels.EvaluateAndRoundToInt(level), 1);

    public int GetModuleRank(int level) => Math.Max(m_moduleRanks.EvaluateAndTruncate(level), 1);

    public static FleetGrowth Create(LinearTableFunction stars, LinearTableFunction moduleLevels, LinearTableFunction moduleRanks) =>
        new() { m_stars = stars, m_moduleLevels = moduleLevels, m_moduleRanks = moduleRanks };
}
