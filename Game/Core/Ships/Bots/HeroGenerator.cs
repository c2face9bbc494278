using ModuleParams = Game.Data.UnitDataBase.ModuleParams;

namespace Game.Core;

/// <summary>
/// Grows units to a wanted power, for bots and phantoms. A generator belongs to one highest level, at which its units are fully grown;
/// it never changes once built, so any thread may use it.
/// </summary>
public sealed partial class HeroGenerator
{
    private const int FIRST_REAL_UPGRADE = 2;

    private readonly int m_maxLevel;

    // Every power that levels can give, ascending, and beside it the first levels found to give it.
    private readonly int[] m_powerList;
    private readonly (int UnitLevel, int ModuleLevel)[] m_levels;

    public HeroGenerator(int maxLevel)
    {
        m_maxLevel = Math.Max(maxLevel, 1);
        Dictionary<int, (int, int)> levelsByPower = BuildTable();
        m_powerList = [.. levelsByPower.Keys];
        m_levels = [.. levelsByPower.Values];
        Array.Sort(m_powerList, m_levels);
    }

    /// <summary>How far a level is on the way from 1 to the highest, from 0 to 1.</summary>
    public float GetCoeff(int unitLevel) => m_maxLevel == 1 ? 1 : (float)(Math.Min(unitLevel, m_maxLevel) - 1) / (m_maxLevel - 1);

    public float GetUnitRank(int unitLevel)
    {
        float rank = GetCoeff(unitLevel) * (UnitInstanceBase.MAX_RANK - 1) + 1;
        int steps = Math.Max(HeroStorage.Const.GetUpgradeCountForRank((int)rank), 1);
        return MathF.Round(rank * steps, MidpointRounding.ToEven) / steps;
    }

    public int GetModuleRank(int unitLevel) => (int)(GetCoeff(unitLevel) * (ActiveModuleStorage.Const.MaxRank - 1) + 0.5f) + 1;

    public int GetModuleLevel(int unitLevel) => unitLevel;

    /// <summary>Four different ships, drawn at random, that have the power together.</summary>
    public ArmyInfo GetArmyWithPower(float power)
    {
        var army = new ArmyInfo();
        GenerateTargetPower(army, power);
        return FillArmy(army);
    }

    public void GenerateTargetPower(ArmyInfo armyInfo, float totalPower, bool allowExtraUpgradeLevel = false) =>
        GenerateTargetPower(armyInfo.Units, totalPower, allowExtraUpgradeLevel);

    /// <summary>Splits the power evenly; what one unit gets too much or too little, the following ones make up for.</summary>
    public void GenerateTargetPower(IReadOnlyList<UnitInfo?> units, float totalPower, bool allowExtraUpgradeLevel = false)
    {
        foreach ((int index, UnitInfo unit) in units.OfType<UnitInfo>().Index())
            totalPower -= SetTargetPower(unit, Math.Max(totalPower, 0) / (units.Count - index), allowExtraUpgradeLevel);
    }

    /// <summary>Grows one unit, by levels as far as they reach and then by upgrades; answers the power that it was given.</summary>
    public int SetTargetPower(UnitInfo unitInfo, float power, bool allowExtraUpgradeLevel = false)
    {
        int index = Array.BinarySearch(m_powerList, (int)power);
        index = Math.Min(index < 0 ? ~index : index, m_powerList.Length - 1);
        (unitInfo.Level, unitInfo.ModuleLevel) = m_levels[index];
        unitInfo.Rank = GetUnitRank(unitInfo.Level);
        unitInfo.ModuleRank = GetModuleRank(unitInfo.Level);

        int given = m_powerList[index];
        if (power <= given)
            return given;

        given += Upgrade(GameParamsStorage.Ships.UpgradeData, unitInfo.Id, power - given, level => unitInfo.UpgradeLevel = level);
        given += Upgrade(GameParamsStorage.Ships.RankUpgradeData, unitInfo.Id, power - given, level => unitInfo.RankUpgradeLevel = level);
        return allowExtraUpgradeLevel ? Saturating.Add(given, AddExtraSteps(unitInfo, power - given)) : given;
    }

    /// <summary>Scales an army, keeping the proportions between its units.</summary>
    public void SetTargetPower(ArmyInfo armyInfo, float totalPower, bool allowExtraUpgradeLevel = false)
    {
        float current = HeroPower.GetPower(armyInfo);
        foreach (UnitInfo unit in armyInfo.Units.Where(unit => unit != null && UnitDataBase.Exist(unit.Id)))
            SetTargetPower(unit, current > 0 ? HeroPower.GetPower(unit) * totalPower / current : 0, allowExtraUpgradeLevel);
    }

    /// <summary>Scales several armies, keeping the proportions between them.</summary>
    public void SetTargetPower(IReadOnlyList<ArmyInfo> armies, float totalPower)
    {
        float current = HeroPower.Sum(armies, army => Math.Max(HeroPower.GetPower(army), 0));
        foreach (ArmyInfo army in armies)
            SetTargetPower(army, current > 0 ? HeroPower.GetPower(army) * totalPower / current : 0);
    }

    private static float GetUpgradePower(UnitUpgradeData table, int unitId, int level) =>
        UnitDataBase.MaxPower * table.GetConfig(unitId, level).Power / 100;

    /// <summary>Climbs a factory track as far as the missing power allows, and answers what that adds.</summary>
    private static int Upgrade(UnitUpgradeData table, int unitId, float missing, Action<int> setLevel)
    {
        float gained = 0;
        for (int level = 1; level <= table.MaxLevel && GetUpgradePower(table, unitId, level) is var power && power <= missing; level++)
        {
            setLevel(level);
            gained = power;
        }

        return (int)gained;
    }

    private static int AddExtraSteps(UnitInfo unit, float missing)
    {
        float perStep = GetUpgradePower(GameParamsStorage.Ships.UpgradeData, unit.Id, FIRST_REAL_UPGRADE);
        if (perStep <= 0 || missing < perStep)
            return 0;

        unit.ExtraUpgradeLevel = (int)(missing / perStep);
        return (int)(perStep * unit.ExtraUpgradeLevel);
    }

    private Dictionary<int, (int, int)> BuildTable()
    {
        ModuleParams[] modules = [.. Enumerable.Range(1, m_maxLevel).Select(level => new ModuleParams(level, GetModuleRank(level)))];
        var levelsByPower = new Dictionary<int, (int, int)>();
        for (int unitLevel = 1; unitLevel <= m_maxLevel; unitLevel++)
        {
            float rank = GetUnitRank(unitLevel);
            bool hasPassive = unitLevel >= HeroStorage.Const.PassiveAvailableLevel;
            foreach (ModuleParams module in modules.AsSpan(0, unitLevel))
            {
                float power =
                    UnitDataBase.GetPower(unitLevel, rank, -1, 0, 0, 0, module, module, hasPassive ? module : ModuleParams.s_zero, module);
                levelsByPower.TryAdd((int)MathF.Round(power, MidpointRounding.ToEven), (unitLevel, module.Level));
            }
        }

        return levelsByPower;
    }
}
