namespace Game.Modes;

/// <summary>
/// <c>--mode clan-boss:INDEX:CYCLE</c>, both counted from 1: what a try takes from a clan's boss, with the strongest fleets that the cycle
/// asks for.
/// </summary>
public sealed class ClanBossTrial : ModeTrial
{
    private readonly List<long> m_damage = [];

    public override string Name => "clan-boss";

    public override string ToString() => $"{base.ToString()}\n{m_damage.Average():0} points a try, {m_damage.Min()} to {m_damage.Max()}";

    protected override void PlayRound()
    {
        ClansData rules = GeneralData.Current.Clans;
        int index = Math.Clamp(Argument(0, 1), 1, rules.Bosses.Count) - 1;
        int cycle = Math.Max(Argument(1, 1), 1);
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = 1 };
        Me.ClanBossState.ApplyInfo(new ClanBossInfo { Id = rules.Bosses[index].Id, Index = index, CycleNumber = cycle });
        Me.Inventory.SetResource(CurrencyType.ClanBossLife, rules.MaxBossTryCount, ignoreCap: true);
        foreach ((int number, HeroInstanceDeck fleet) in Me.HeroCollection.GetDefaultDecks(Me.ClanBossState.GetDeckCount()).Index())
            Fill(Me.HeroCollection.GetClanBossDeck(rules.Bosses[index].Id, number), fleet.HeroesAsList);

        Unit boss = Fight("try", Me.ClanBossState.Start).BattleInstance!.GetBossUnit()!;
        m_damage.Add(boss.DamageReceived + boss.ShieldDamageReceived);
    }
}

/// <summary>
/// <c>--mode clan-war</c>: how many of the ten opponents of a stage a player beats in order, with twelve ships and no repair.
/// </summary>
public sealed class ClanWarTrial : ModeTrial
{
    private const int SHIPS = 12;

    private readonly List<int> m_beaten = [];

    public override string Name => "clan-war";

    public override string ToString() =>
        $"{base.ToString()}\n{m_beaten.Average():0.0} of {ClanWarInfo.OPPONENTS} beaten, {m_beaten.Min()} to {m_beaten.Max()}";

    protected override void PlayRound()
    {
        foreach (HeroInstance spare in Me.HeroCollection.Heroes.OrderByDescending(ship => ship.Power).Skip(SHIPS).ToList())
            Me.HeroCollection.Heroes.Remove(spare);
        float power = Me.HeroCollection.GetDefaultPower();
        ClanWarState war = Me.ClanWar = new ClanWarState();
        ClanWarInfo info = ClanWarStateObserverTask.ClanWarInfo = new ClanWarInfo
        {
            Season = 1, StageNumber = 1, State = EClanWarState.Battle, ChangeTime = int.MaxValue, IsClanAtWar = true,
            Enemies =
            [
                .. Enumerable.Range(0, ClanWarInfo.OPPONENTS)
                .Select(place => MapEnemies.CreateBot(ClanWarInfo.GetOpponentPower(power, place))!),
            ],
        };
        war.OnInfoReceived(info);

        while (war.CurrentEnemy != null && ChooseFleet(war))
            Fight($"opponent {war.EnemyIndex + 1}", war.StartBattle);
        m_beaten.Add(war.EnemyIndex);
    }

    /// <summary>The strongest fleet loses the least, so he sends the best that is left each time.</summary>
    private static bool ChooseFleet(ClanWarState war)
    {
        HeroInstance[] best =
        [
            .. Me.HeroCollection.Heroes.OrderByDescending(Strength).TakeWhile(ship => Strength(ship) > 0).Take(HeroDeckBase.DeckSize),
        ];
        Fill(Me.HeroCollection.ClanWarDeck, best);
        return best.Length > 0;

        float Strength(HeroInstance ship) => ship.Power * (war.GetSavedPlayerUnit(ship.Id)?.Health01 ?? 1);
    }
}
