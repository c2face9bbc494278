namespace Game.Data;

/// <summary>One variant of the crusade.</summary>
public sealed class CrusadeConfig : ICallbacks
{
    public CrusadeConfig() => NullCheck();

    public enum ESceneType { Default = 0, Event1 = 1 }

    [Member(1)] public int Id { get; set; }
    [Member(2), Key("name")] public LocalizedString Name { get; set; } = new();
    [Member(3), Key("leagues")] public List<CrusadeLeagueConfig> Leagues { get; set; } = [];

    /// <summary>The factor on a stage's silver, by player level.</summary>
    [Member(4), Key("lvlToSilverCoeff")] public LinearTableFunction LevelToSilverCoeff { get; set; } = null!;

    [Member(5), Key("max_id")] public int MaxId { get; set; }

    /// <summary>The percent to which active abilities are charged when a run begins.</summary>
    [Member(6), Key("playerCharge")] public int StartPlayerCharge { get; set; }

    [Member(7), Key("enemyCharge")] public int StartEnemyCharge { get; set; }

    /// <summary>Whether ships are banned by chance, more of them every few stages.</summary>
    [Member(8), Key("shipBanEnabled")] public bool RandomShipBanEnabled { get; set; }

    [Member(9), Key("shipBanStageStep")] public int RandomShipBanStageStep { get; set; } = 1;
    [Member(10), Key("regenInBattle")] public bool RegenInBattleEnabled { get; set; } = true;
    [Member(11), Key("sceneType")] public ESceneType SceneType { get; set; }

    /// <summary>The price in gold of drawing the bans anew, by the number of the purchase, from 1.</summary>
    [Member(12), Key("banRepick2Cost")] public LinearTableFunction BanRepickNumberToCost { get; set; } = null!;

    public bool IsValid => Leagues.Count > 0;

    public CrusadeLeagueConfig? GetLeagueById(int id) => Leagues.Find(league => league.Id == id);

    public CrusadeLeagueConfig? GetLeagueByPower(float playerPower) => Leagues.Find(league => league.Match(playerPower));

    /// <summary>Puts the defaults where there is nothing.</summary>
    public void NullCheck()
    {
        Leagues ??= [];
        LevelToSilverCoeff ??= new("Level", "Silver") { list = [new(1, 1), new(2, 1)] };
        BanRepickNumberToCost ??= new("Ban Repick Number", "Gold") { list = [new(1, 10), new(2, 25)] };
    }

    // The names of the axes are ours, whatever the server calls them.
    void ICallbacks.AfterDeserialize()
    {
        NullCheck();
        LevelToSilverCoeff = new("Level", "Silver") { list = LevelToSilverCoeff.list };
        BanRepickNumberToCost = new("Ban Repick Number", "Gold") { list = BanRepickNumberToCost.list };
    }
}

/// <summary>A range of fleet powers within a variant of the crusade, and its stages.</summary>
public sealed class CrusadeLeagueConfig
{
    [Member(1)] public int Id { get; set; }
    [Member(2), Key("name")] public LocalizedString Name { get; set; } = new();

    /// <summary>The league's lowest power; <see cref="MaxPower"/> no longer belongs to it.</summary>
    [Member(3), Key("minPwr")] public float MinPower { get; set; }

    [Member(4), Key("maxPwr")] public float MaxPower { get; set; }

    /// <summary>The range of opponents, in percent above the player's power. The stored keys are crossed.</summary>
    [Member(5), Key("eDefMaxPwr")] public float EnemyDefaultMinPower { get; set; }

    [Member(6), Key("eDefMinPwr")] public float EnemyDefaultMaxPower { get; set; }

    /// <summary>The percent points by which the range rises with each stage.</summary>
    [Member(7), Key("ePwrShift")] public float EnemyPowerShift { get; set; }

    [Member(8), Key("battles")] public List<CrusadeBattleConfig> Battles { get; set; } = [];

    public bool Match(float playerPower) => MinPower <= playerPower && playerPower < MaxPower;

    /// <summary>Stages count from 0.</summary>
    public int GetMinEnemyPower(float playerPower, int battleIndex) => GetEnemyPower(EnemyDefaultMinPower, playerPower, battleIndex);

    public int GetMaxEnemyPower(float playerPower, int battleIndex) => GetEnemyPower(EnemyDefaultMaxPower, playerPower, battleIndex);

    private int GetEnemyPower(float percent, float playerPower, int battleIndex) =>
        (int)((percent + EnemyPowerShift * battleIndex) / 100 * playerPower + playerPower);
}

/// <summary>One stage of a crusade.</summary>
public sealed class CrusadeBattleConfig
{
    [Member(1), Key("reward")] public List<SecureItemPack> Reward { get; set; } = [];
}
