namespace Game.Modes;

/// <summary>The fight that a clan's boss offers: its escort, grown to the cycle, and what is left of it.</summary>
public sealed class ClanBossFight
{
    private readonly int m_unitIndex;

    private ClanBossFight(ClanBossData data, ClanBossInfo info, int deckCount, ArmyData army, int armyIndex, int unitIndex)
    {
        Waves = [.. army.Armies.Select(wave => wave.Clone())];
        HeroGenerator.Default.SetTargetPower(Waves, data.GetPower(info.CycleNumber, deckCount, info.PowerDebuff01));
        WaveIndex = armyIndex;
        m_unitIndex = unitIndex;
        Durability = data.GetMaxDurability(info.CycleNumber, deckCount, info.HealthDebuff01);
        Health01 = info.HealthNormalized;
    }

    public List<ArmyInfo> Waves { get; }

    /// <summary>In which of the waves the boss comes.</summary>
    public int WaveIndex { get; }

    public UnitInfo Boss => Waves[WaveIndex].Units[m_unitIndex];

    /// <summary>Health and shield together, when it is whole.</summary>
    public uint Durability { get; }

    /// <summary>What is left of that, from 0 to 1.</summary>
    public double Health01 { get; }

    /// <summary>Null where the tables lack the boss or its army.</summary>
    public static ClanBossFight? Find(ClansData rules, ClanBossInfo info)
    {
        if (rules.Get(info.Id) is not { } data || ArmyData.Get(data.ArmyId) is not { } army
            || army.GetBoss(out int armyIndex, out int unitIndex) is not MobData)
        {
            return null;
        }

        return new ClanBossFight(data, info, ClanBossState.GetDeckCount(rules, info.CycleNumber), army, armyIndex, unitIndex);
    }

    /// <summary>Splits the durability into two equal halves. The boss loses the upper one, its shield, first.</summary>
    public BattleModifiers GetModifiers()
    {
        var modifiers = new BattleModifiers { OverrideOnlyForId = Boss.Id };
        uint half = Durability / 2;
        double health = Health01 > 0.5 ? half : Health01 * half * 2;
        double shield = Health01 > 0.5 ? (Health01 - 0.5) * half * 2 : 0;
        modifiers.SetHealth((long)health, half);
        modifiers.SetShield((long)shield, half);
        return modifiers;
    }
}
