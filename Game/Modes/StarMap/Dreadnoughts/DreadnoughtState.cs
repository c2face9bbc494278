namespace Game.Modes;

/// <summary>One dreadnought on the star map: how far it has come on its round, and its fleet until that is beaten.</summary>
public sealed class DreadnoughtState
{
    private const Source COOLDOWN_SOURCE = Source.Dreadnought_Cd;

    [Member(1), Key("id")] public int Id { get; set; } = -1;

    /// <summary>The point that it heads for; -1 for none.</summary>
    [Member(2), Key("wp_index")] public int WaypointIndex { get; set; } = -1;

    [Member(3), Key("transform")] public ShipMapPosition? ShipTransform { get; set; }
    [Member(4), Key("player")] public PlayerInfo? Player { get; set; }

    /// <summary>How often it was beaten.</summary>
    [Member(5), Key("spawnCounter")] public int SpawnCounter { get; set; }

    /// <summary>What the next victory pays.</summary>
    public BattleReward? Reward { get; private set; }

    public DreadnoughtData? Data => DreadnoughtData.Get(Id);
    public string GetCooldownTimerId => $"{COOLDOWN_SOURCE}{Id}";
    public bool IsInCooldown => TimersInfo.TimerExists(GetCooldownTimerId);

    /// <summary>One that can't come back is there until it is beaten for the first time.</summary>
    public bool IsActive => (Data is { Respawn: true } || SpawnCounter < 1) && !IsInCooldown;

    public int GetSecondsTillCooldown() => IsInCooldown ? TimersInfo.SecondsLeftOnTimer(GetCooldownTimerId) : 0;

    /// <summary>Rolls the reward, and makes a fleet unless there is one.</summary>
    public void Init()
    {
        if (Data is not { } data)
            return;

        Reward = new BattleReward();
        Reward.AddItems(data.Reward.RollDrop(randomOrder: true));
        if (Player == null && IsActive)
        {
            float power = PlayerData.Current.HeroCollection.GetDefaultPower() * data.PowerCoeff;
            Player = MapEnemies.CreateCommander(HeroGenerator.Default.GetArmyWithPower(power));
        }
    }

    /// <summary>It was beaten, and stays away for a while or for good.</summary>
    public void StartCooldown()
    {
        if (IsInCooldown)
            return;

        SpawnCounter++;
        if (Data is { Respawn: true } data)
            TimerManager.AddOrUpdateSimpleTimer(COOLDOWN_SOURCE, data.Cooldown, GetCooldownTimerId);
    }
}
