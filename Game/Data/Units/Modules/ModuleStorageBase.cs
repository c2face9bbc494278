namespace Game.Data;

/// <summary>What the four module tables share. Each has its own range of ids.</summary>
public abstract class ModuleStorageBase<T> : StorageBase<T> where T : ModuleData
{
    public override int IdOffset => this switch
    {
        AutoModuleStorage => 10000,
        ProtectionModuleStorage => 20000,
        ActiveModuleStorage => 30000,
        PassiveModuleStorage => 40000,
        _ => throw new NotImplementedException($"Case for {typeof(T)} not implemented"),
    };

    /// <summary>Highest rank and level prices of one kind of module.</summary>
    public abstract class ConstantsBase : IStorageConstants
    {
        [Member(2)] private int m_maxRank = 15;
        [Member(3)] private LinearTableFunction m_levelUpgradeCost = new("Level", "Silver");

        public int MaxRank => m_maxRank;
        public LinearTableFunction LevelUpgradeCost { get => m_levelUpgradeCost; set => m_levelUpgradeCost = value; }

        /// <summary>The silver that raises a module from this level to the next.</summary>
        public int GetLevelCost(int level) => m_levelUpgradeCost.EvaluateAndRoundToInt(level);
    }
}
