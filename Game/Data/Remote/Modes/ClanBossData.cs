namespace Game.Data;

/// <summary>A boss that a clan fights together, cycle after cycle. Two formulas say how it grows.</summary>
public sealed class ClanBossData
{
    public const uint MaxDurability = 4_000_000_000;
    public const int MaxPower = 2_000_000_000;

    // A name that a computation doesn't set keeps its last value. The server computes on several threads at once.
    [ThreadStatic] private static Dictionary<string, float>? s_multiplierParams;

    [Member(1), Key("id")] public int Id { get; set; } = -1;
    [Member(2), Key("armyId")] public int ArmyId { get; set; } = -1;
    [Member(3), Key("name")] public LocalizedString Name { get; set; } = new();
    [Member(4), Key("desc")] public LocalizedString Desc { get; set; } = new();
    [Member(5), Key("hintId")] public int HintId { get; set; } = -1;

    /// <summary>Health and shield together, before the formula.</summary>
    [Member(6), Key("defHP")] public uint DefaultHealth { get; set; } = 3000;

    [Member(7), Key("defPwr")] public int DefaultPower { get; set; } = 3000;
    [Member(8), Key("hpMult")] public string FuncHealthMultiplier { get; set; } = "1 + 0.2 * ([cycle] - 1) + 0.3 * ([decks] - 1)";
    [Member(9), Key("pwrMult")] public string FuncPowerMultiplier { get; set; } = "1 + 0.2 * ([cycle] - 1)";

    /// <summary>How far active abilities are charged when the battle begins, from 0 to 1.</summary>
    [Member(10), Key("p_active_charge")] public float PlayerActiveCharge01 { get; set; }

    [Member(11), Key("e_active_charge")] public float EnemyActiveCharge01 { get; set; }

    private static Dictionary<string, float> MultiplierParams =>
        s_multiplierParams ??= new() { ["[hp]"] = 1, ["[power]"] = 1, ["[cycle]"] = 1, ["[decks]"] = 1 };

    /// <summary>Health and shield together, weakened by a fraction.</summary>
    public uint GetMaxDurability(int cycleNumber, int deckCount, float debuff01)
    {
        MultiplierParams["[hp]"] = DefaultHealth;
        if (GetMultiplier(FuncHealthMultiplier, cycleNumber, deckCount) is not { } multiplier)
            return DefaultHealth;

        double durability = multiplier * DefaultHealth * (1d - Math.Clamp(debuff01, 0, 1)) + 0.5;
        return durability > MaxDurability ? MaxDurability : (uint)durability;
    }

    public int GetMaxHealth(int cycleNumber, int deckCount, float debuff01) =>
        (int)(GetMaxDurability(cycleNumber, deckCount, debuff01) >> 1);

    public int GetMaxShield(int cycleNumber, int deckCount, float debuff01) => GetMaxHealth(cycleNumber, deckCount, debuff01);

    /// <summary>The power to which the boss's fleet is generated.</summary>
    public int GetPower(int cycleNumber, int deckCount, float debuff01)
    {
        MultiplierParams["[power]"] = DefaultPower;
        if (GetMultiplier(FuncPowerMultiplier, cycleNumber, deckCount) is not { } multiplier)
            return DefaultPower;

        float power = (1 - Math.Clamp(debuff01, 0, 1)) * ((float)multiplier * DefaultPower) + 0.5f;
        return power > MaxPower ? MaxPower : (int)power;
    }

    /// <summary>Null when the formula can't be used.</summary>
    private double? GetMultiplier(string formula, int cycleNumber, int deckCount)
    {
        MultiplierParams["[cycle]"] = Math.Max(cycleNumber, 1);
        MultiplierParams["[decks]"] = deckCount;
        try
        {
            string expression = StringCalculator.InsertParams(formula, MultiplierParams);
            return StringCalculator.IsValid(expression) ? Math.Max(StringCalculator.Evaluate(expression), 0) : null;
        }
        catch (KeyNotFoundException error)
        {
            KzLog.Error($"The formula \"{formula}\" of clan boss {Id} names an unknown value: {error.Message}");
            return null;
        }
    }
}

/// <summary>How far completing a cycle weakens the boss in it.</summary>
public sealed class ClanBossDebuff
{
    /// <summary>The completions that count at most.</summary>
    [Member(1), Key("maxCount")] public int MaxCount { get; set; } = 1;

    [Member(2), Key("hpPercent")] public int HealthPercent { get; set; }
    [Member(3), Key("powerPercent")] public int PowerPercent { get; set; }
    [Member(4), Key("bossCycle")] public int EditorBossCycle { get; set; } = 1;
}
