/*
 * Holds shots, radius and resistance per stage in parallel arrays. Stages count from 0, and the
 * getters pull a stage outside the range to the nearest end.
 */
namespace Game.Data;

/// <summary>The three stages of the energy-recharge condition.</summary>
public sealed class EnergyRechargeData : ConditionData
{
    public const int MaxStage = 3;

    [Member(1)] private int[] m_shotsForStage = [7, 5, 3];
    [Member(2)] private float[] m_radiusForStage = [3, 2, 1];
    [Member(3)] private string[] m_resistForStage = ["0", "3", "9"];

    public EnergyRechargeData()
    {
    }

    public EnergyRechargeData(int id) : base(id)
    {
    }

    public int GetShots(int stage) => m_shotsForStage[Clamp(stage)];

    public float GetRadius(int stage) => m_radiusForStage[Clamp(stage)];

    /// <summary>A formula.</summary>
    public string GetResist(int stage) => m_resistForStage[Clamp(stage)];

    /// <summary>
    /// Stage 5 becomes 2, giving 3 shots by default; -1 becomes 0, giving 7. Each array needs
    /// MaxStage entries.
    /// </summary>
    private static int Clamp(int stage) => Math.Clamp(stage, 0, MaxStage - 1);
}
