namespace Game.Modes;

/// <summary>
/// <c>--mode clan-boss:INDEX:CYCLE</c>, both counted from 1: what a try takes from a clan's boss, with the strongest fleets that the cycle asks for.
/// </summary>
public sealed class ClanBossTrial : ModeTrial
{
    private readonly List<long> m_damage = [];

    public override string Name => "clan-boss";

    public override string ToString() => $"{base.ToString()}\n{m_damage.Average():0} points a try, {m_damage.Min()} to {m_damage.Max()}";

    protected override void PlayRound()
    {
        ClansData rules = GeneralData.Current.Clans;
        (int index, int cycle) = (Math.Clamp(Argument(0, 1), 1, rules.Bosses.Count) - 1, Math.Max(Argument(1, 1), 1));
        ClanDescriptionObserverTask.Data = new PlayerClanDescription { ClanId = 1 };
        Me.ClanBossState.ApplyInfo(new ClanBossInfo { Id = rules.Bosses[index].Id, Index = index, CycleNumber = cycle });
        Me.Inventory.SetResource(CurrencyType.ClanBossLife, rules.MaxBossTryCount, ignoreCap: true);
        foreach ((int number, HeroInstanceDeck fleet) in Me.HeroCollection.GetDefaultDecks(Me.ClanBossState.GetDeckCount()).Index())
            Fill(Me.HeroCollection.GetClanBossDeck(rules.Bosses[index].Id, number), fleet.HeroesAsList);

        Unit boss = Fight("try", Me.ClanBossState.Start).BattleInstance!.GetBossUnit()!;
        m_damage.Add(boss.DamageReceived + boss.ShieldDamageReceived);
    }
}

/// <summary><c>--mode clan-war</c>: how many of the ten opponents of a stage a player beats in order, with twelve ships and no repair.</summary>
public sealed class ClanWarTrial : ModeTrial
{
    private const int SHIPS = 12, OPPONENTS = 10;
    private const float WEAKEST = 0.6f, STRONGEST = 1.15f, MARGIN = 1.15f;

    private readonly List<int> m_beaten = [];

    public override string Name => "clan-war";

    public override string ToString() => $"{base.ToString()}\n{m_beaten.Average():0.0} of {OPPONENTS} beaten, {m_beaten.Min()} to {m_beaten.Max()}";

    protected override void PlayRound()
    {
        foreach (HeroInstance spare in Me.HeroCollection.Heroes.OrderByDescending(ship => ship.Power).Skip(SHIPS).ToList())
            Me.HeroCollection.Heroes.Remove(spare);
        float power = Me.HeroCollection.GetDefaultPower();
        ClanWarState war = Me.ClanWar = new ClanWarState();
        var info = ClanWarStateObserverTask.ClanWarInfo = new ClanWarInfo
        {
            Season = 1, StageNumber = 1, State = EClanWarState.Battle, ChangeTime = int.MaxValue, IsClanAtWar = true,
            Enemies = [.. Enumerable.Range(0, OPPONENTS).Select(step => MapEnemies.CreateBot(power * Mathf.Lerp(WEAKEST, STRONGEST, step / (OPPONENTS - 1f)))!)],
        };
        war.OnInfoReceived(info);

        while (war.EnemyIndex < OPPONENTS && ChooseFleet(war))
            Fight($"opponent {war.EnemyIndex + 1}", war.StartBattle);
        m_beaten.Add(war.EnemyIndex);
    }

    /// <summary>He sends the weakest fleet that should do, to keep the best ships for the last opponents.</summary>
    private static bool ChooseFleet(ClanWarState war)
    {
        HeroInstance[] left =
        [
            .. Me.HeroCollection.Heroes.Where(ship => ship.Power > 0 && war.GetSavedPlayerUnit(ship.Id) is not { Health01: <= 0 }).OrderBy(Strength),
        ];
        int first = Math.Max(left.Length - HeroDeckBase.DeckSize, 0);
        float needed = HeroPower.GetPower(war.CurrentEnemy!.Deck!) * MARGIN;
        for (int start = 0; start < first; start++)
        {
            if (left.Skip(start).Take(HeroDeckBase.DeckSize).Sum(Strength) >= needed)
                first = start;
        }

        Fill(Me.HeroCollection.ClanWarDeck, left[first..]);
        return left.Length > 0;

        float Strength(HeroInstance ship) => ship.Power * (war.GetSavedPlayerUnit(ship.Id)?.Health01 ?? 1);
    }
}
