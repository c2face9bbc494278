namespace Game.Modes;

// A battle costs a try as soon as it stands. What it took from the boss goes to the server, which shows it to everybody.
public sealed partial class ClanBossState
{
    private readonly List<Player> m_agressors = [], m_defenders = [];

    /// <summary>The boss that is being fought. A poll may bring the next one meanwhile.</summary>
    private ClanBossInfo? m_fought;

    /// <summary>The last battle has left its boss alive, and the server hasn't told since whether the clan has beaten it.</summary>
    private bool m_isFateOpen;

    private bool m_isBattleActive;

    private ClanBossFight? Fight => m_info is { } info ? ClanBossFight.Find(Rules, info) : null;

    public static void Init() => BattleCore.Modes[BattleType.ClanBoss] = new BattleMode();

    /// <summary>The record may outlive a battle that the restart has ended.</summary>
    public void OnRestart() => m_isBattleActive = false;

    /// <summary>What is left of the boss. Without one nothing changes.</summary>
    public BattleModifiers GetBossBattleModifiers() => Fight?.GetModifiers() ?? new BattleModifiers();

    /// <summary>The boss as it fights in this cycle, to look at.</summary>
    public IUnitInstance? CreateBoss() => Fight is { } fight ? UnitInstanceBase.Create(fight.Boss) : null;

    public bool Start()
    {
        using GameEventManager.GuardScope guard = GameEventManager.Guard();
        if (!m_isValid || m_isBattleActive || PlayerData.Current.Inventory.GetResource(CurrencyType.ClanBossLife) < 1)
            return false;
        if (Fight is not { } fight || fight.GetModifiers().HealthValueLong <= 0)
            return false;

        m_agressors.Clear();
        m_defenders.Clear();
        HeroCollection ships = PlayerData.Current.HeroCollection;
        for (int index = 0; index < GetDeckCount(); index++)
        {
            if (ships.GetInstanceDeck(ships.GetClanBossDeck(CurrrentBossId, index)) is var fleet && !fleet.IsEmpty())
                m_agressors.Add(GetBattlePlayer(fleet));
        }

        m_defenders.AddRange(UnitHelper.CreatePlayers(fight.Waves));
        GameEventManager.SendEvent(new ClanBossBattleEvent());
        m_agressors.ForEach(fleet => fleet.Precharge(m_data!.PlayerActiveCharge01));
        m_defenders.ForEach(wave => wave.Precharge(m_data!.EnemyActiveCharge01));
        if (!BattleCore.Enter([.. m_agressors], [.. m_defenders], BattleType.ClanBoss, enemyProfileInfo: new PveEnemyProfileInfo()))
        {
            m_agressors.Clear();
            m_defenders.Clear();
            return false;
        }

        m_isBattleActive = true;
        m_fought = m_info;
        DataSync.LocalSaveAll();
        return true;
    }

    /// <summary>A fleet with the buff that the clan has bought.</summary>
    public Player GetBattlePlayer(HeroInstanceDeck fleet)
    {
        int level = Math.Clamp(m_info?.BuffLevel ?? 0, 0, Rules.MaxBossBuffLevel);
        PlayerBuff? buff = level > 0 && Rules.BossBuffEnabled ? new PlayerBuff
            { Percent = Rules.BossBuffBonus.EvaluateAndRoundToInt(level) } : null;
        var side = new Player("Player", BattleSide.Agressor, buff);
        side.AddFleet(fleet);
        return side;
    }

    public void ProcessBattleResult(BattleResult result)
    {
        if (!m_isBattleActive)
            return;

        m_isBattleActive = false;
        if (result.Reward == null)
            result.SetReward(new BattleReward());
        if (m_fought is not { } boss || result.BattleInstance is not { } battle)
            return;

        long damage = battle.GetBossUnit() is { Instance: MobInstance } unit ? unit.DamageReceived + unit.ShieldDamageReceived : 0;
        if (ClanDescriptionObserverTask.Clan is { } clan)
        {
            Post(new ClanBossDamageMessage
            {
                ClanId = clan.ClanId,
                BossId = boss.Id,
                BossIndex = boss.Index,
                CycleNumber = boss.CycleNumber,
                Damage = damage,
                Killed = result.EndType == BattleEndType.Victory,
            });
            m_isFateOpen = result.EndType != BattleEndType.Victory;
            GameEventManager.SendEvent(new ClanBossAddDamageEvent(result.EndType, damage));
        }

        EventManager.SendBattleStats(result);
    }

    /// <summary>Buys the clan's next buff level. The level itself rises on the server.</summary>
    public bool PurchaseBuff()
    {
        if (ClanDescriptionObserverTask.Clan is not { } clan || m_info is not { } info || info.BuffLevel >= Rules.MaxBossBuffLevel
            || info.Players?.Contains(PlayerSession.ClientId) == false)
        {
            return false;
        }

        State state = GetOrCreateState(clan.ClanId)!;
        ResourcePrice price = GetBuffPrice(clan.ClanId);
        if (!price.CanCharge())
            return false;

        EventBuilder report = EventManager.CreateClanBossBuffPurchaseDone(
            [new ItemPack(CurrencyStorage.GetResourceId(price.Resource), price.Count)], info.BuffLevel + 1, state.BuffLevel + 1, info.Id,
            info.Index, info.CycleNumber);
        state.BuffLevel++;
        price.Charge();
        Post(new ClanBossBuffMessage { ClanId = clan.ClanId, BossId = info.Id, BossIndex = info.Index, CycleNumber = info.CycleNumber });
        EventManager.Instance.Send(report);
        return true;
    }

    /// <summary>It rises with what the player himself has bought for this boss.</summary>
    public ResourcePrice GetBuffPrice(int clanId) =>
        new(Rules.BossBuffCurrency, Rules.BossBuffPrice.EvaluateAndRoundToInt((GetOrCreateState(clanId)?.BuffLevel ?? 0) + 1));

    private static void Post(EventDataBase message)
    {
        InboxManager.AddEvent(message);
        GameCore.Instance?.Session?.InboxManager.ForceSync();
    }

    private sealed class BattleMode : IBattleMode
    {
        public BattleLook Look { get; } = new ClanBossLook();
        public bool CanRestart => false;
        public string GiveUpQuestion => "BattleMenuWindow_GiveUpTry";

        public void OnInstanceCreated(BattleInstance battle)
        {
            PlayerData.Current.Inventory.ReduceResource(CurrencyType.ClanBossLife, 1);
            if (Instance is { } state)
                battle.Modifiers[(int)BattleSide.Defender] = state.GetBossBattleModifiers();
            Array.Fill(battle.ExpressionParamsModes, ExpressionParams.Mode.ClanBoss);
        }

        public BattleReward GetReward(BattleResult result) => new();

        public void ProcessResult(BattleResult result) => Instance?.ProcessBattleResult(result);

        public void OnLeft() => Instance?.OnRestart();
    }
}
