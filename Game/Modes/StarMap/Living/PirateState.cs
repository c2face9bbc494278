namespace Game.Modes;

/// <summary>One pirate on the star map. Its fleet and its reward are made when it is met.</summary>
public sealed partial class PirateState : SpaceEntityState
{
    /// <summary>These fleets come with the inferno event.</summary>
    public static readonly IReadOnlyList<int> InfernoFleets = [4591, 5073, 8622];

    /// <summary>What this pirate pays. <see cref="SpaceEntityStates.CurrentReward"/> is that of the one who is met.</summary>
    private BattleReward? m_reward;

    /// <summary>Until then the pirate stays away.</summary>
    [Member(1), Key("cooldown_ts"), Moment(nameof(LatestCooldownTs))] public int CooldownTs { get; set; }

    public ArmyInfo? Army { get; set; }

    /// <summary>The pirate as a player's card shows him.</summary>
    public PlayerInfo? PlayerInfo { get; set; }

    /// <summary>The key of what a fixed fleet says.</summary>
    public string? PirateDialogue { get; set; }

    public bool IsArmyGenerated { get; set; }
    public bool IsRewardGenerated { get; set; }

    /// <summary>A fixed fleet takes its ranks from the player's level rather than from its own difficulty.</summary>
    public bool IsRankAdaptive { get; set; } = true;

    private static PlayerData Me => PlayerData.Current;

    private int LatestCooldownTs => TimeManager.CurrentTime + (Data?.LongestCooldown ?? 0);

    private PirateData? Data => SpaceEntityData.Get(Id)?.SpecificData as PirateData;

    /// <summary>Makes the fleet and the reward, unless they are there. A fixed fleet is levelled again each time.</summary>
    public void Init()
    {
        if (Data is not { } data)
            return;

        if (PrefabId != 0)
            LoadFixedFleet();
        else if (!IsArmyGenerated)
            MakeFleet(data);

        if (!IsRewardGenerated)
            RollReward(data);

        // Another pirate may have been met since, or a battle cut off.
        SpaceEntityStates.Instance.CurrentReward = m_reward;
    }

    public bool EnoughStaminaForAttack(out int requiredStamina)
    {
        requiredStamina = Data?.InteractEnergyConsumption ?? 0;
        return Data != null && (requiredStamina < 1 || Me.Inventory.GetResource(CurrencyType.Stamina) >= requiredStamina);
    }

    public override bool StartBattle()
    {
        if (Data == null || Army == null)
            return false;

        if (!EnoughStaminaForAttack(out int requiredStamina))
        {
            OfferStamina();
            return false;
        }

        BattleType type = InfernoFleets.Contains(PrefabId) ? BattleType.Inferno : BattleType.Space;
        if (!BattleCore.Enter(
                BattleCore.CreateAgressor(HeroDeckType.Campaign), UnitHelper.CreatePlayers([Army]), type,
                    enemyProfileInfo: new PveEnemyProfileInfo()))
        {
            return false;
        }

        if (requiredStamina > 0)
            Me.Inventory.ReduceResource(CurrencyType.Stamina, requiredStamina);
        return true;
    }

    public override void ProcessBattleResult(BattleResult result)
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (result.EndType == BattleEndType.Victory)
        {
            Me.InvasionEvent.KillPirate(result);
            result.Reward?.Pay(Me, fleet: []);
            if (result.BattleInstance is { } battle)
                GameEventManager.SendEvent(new PirateKilledEvent(new KillUnitsEvent(battle.GetAllDefenders(), battle.GetAllAgressors())));
        }

        StepOut();
        IsArmyGenerated = false;
        IsRewardGenerated = false;
    }

    /// <summary>The pirate leaves for its cooldown, beaten or not.</summary>
    public void StepOut()
    {
        if (Data is not { } data)
            return;

        UpdateSpawnConfig();
        ApplyCooldown(data);
    }

    public void UpdateSpawnConfig()
    {
        if (Data is { } data)
            Me.SpaceEntitySpawnState.UpdateConfigStatusForEntity(Id, data);
    }

    private void ApplyCooldown(PirateData data)
    {
        if (data.EnableRespawn)
            CooldownTs = TimeManager.CurrentTime + data.RandomCooldown;
    }

    private void MakeFleet(PirateData data)
    {
        Army = HeroGenerator.Default.GetArmyWithPower(Me.HeroCollection.GetDefaultPower() * data.PowerCoeff);
        PlayerInfo = MapEnemies.CreateCommander(Army);
        IsArmyGenerated = true;
    }

    private void LoadFixedFleet()
    {
        if (SpaceEnemiesData.Get(PrefabId) is not { Armies: [var army, ..] } fleet)
        {
            KzLog.Error($"Pirate {Id} has no fleet: there is no space enemy {PrefabId}");
            return;
        }

        Army = army;
        PirateDialogue = fleet.Dialog;
        int level = RanksAndLevels(fleet.Id, fleet.DifficultyModifier, Me.Level).Level;
        string? name = fleet.UniqueName == "" ? null : TextStorage.GetText(fleet.UniqueName);
        PlayerInfo = MapEnemies.CreateCommander(level, name, ItemData.Get(fleet.Avatar.Id) as AvatarData);
        foreach (UnitInfo unit in army.Units)
            SetLevelAndRank(unit, fleet, playerLevel: null, IsRankAdaptive);
        IsArmyGenerated = true;
    }

    private void RollReward(PirateData data)
    {
        var reward = new BattleReward();
        reward.AddItems(data.Reward.RollDrop(randomOrder: true));
        reward.AddPlayerExperience(data.InteractEnergyConsumption);
        m_reward = reward;
        IsRewardGenerated = true;
    }
}
