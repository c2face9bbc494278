/*
 * Stores how much shield and health a protection module adds per level and per rank, and answers
 * for its name and rank limit from elsewhere.
 */
namespace Game.Data;

/// <summary>The module behind health and shield.</summary>
public sealed class ProtectionModuleData : ModuleData
{
    [Member(1)] private float m_shieldBonusPerLevel = 1;
    [Member(2)] private float m_healthBonusPerLevel = 1;
    [Member(3)] private float m_shieldBonusPerRank = 5;
    [Member(4)] private float m_healthBonusPerRank = 5;

    public float ShieldBonusPerLevel => m_shieldBonusPerLevel;
    public float HealthBonusPerLevel => m_healthBonusPerLevel;
    public float ShieldBonusPerRank => m_shieldBonusPerRank;
    public float HealthBonusPerRank => m_healthBonusPerRank;

    /// <summary>
    /// Reading and writing both go to the text entry for this Id, so the record itself holds no
    /// name.
    /// </summary>
    public override string Name
    {
        get => TextStorage.Modules_Protection.Item(Id).Name;
        set => TextStorage.Modules_Protection.Item(Id).Name = value;
    }

    public override int GetMaxRank() => ProtectionModuleStorage.Const.MaxRank;
}
