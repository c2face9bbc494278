using static System.FormattableString;

namespace Game.Modes;

/// <summary>
/// <c>--mode titan</c>: what the fleets of one day take from the titan of the player's league. Each ship fights it only once.
/// </summary>
public sealed class TitanTrial : ModeTrial
{
    private const int FLEETS_A_DAY = 3;

    /// <summary>The share of the titan that the plan leaves to those who fight.</summary>
    private const double SHARE = 0.7;

    private readonly List<long> m_damage = [];
    private TitanLeagueInfo m_league = new();

    public override string Name => "titan";

    public override string ToString() => Invariant($"{base.ToString()}\n{m_damage.Average():0} damage a battle; ")
        + Invariant($"{m_league.Durability * SHARE / m_damage.Average():0.0} battles take {SHARE:P0} of {m_league.Durability}");

    protected override void PlayRound()
    {
        m_league = TitanConfig.Current.TitanLeaguesInfo.Find(league => Me.Level >= league.MinLevel && Me.Level <= league.MaxLevel)
            ?? throw new ScriptException($"There is no titan at level {Me.Level}");
        var info = new TitanBattleInfo
        {
            State = ServiceState.Active,
            CurrentTryNum = Me.TitanState.TriesNum + 1,
            TitanDescription = new TitanDescription
                { MaxDurabilityLong = m_league.Durability, CurrentDurabilityLong = m_league.Durability },
        };
        TitanStateObserverTask.Hold(info, m_league);
        foreach ((int number, HeroInstanceDeck fleet) in Me.HeroCollection.GetDefaultDecks(FLEETS_A_DAY).Index())
        {
            Fill(Me.HeroCollection.TitanBattle, fleet.HeroesAsList);
            Unit titan = Fight($"fleet {number + 1}", Me.TitanState.Start).BattleInstance!.Defender.Units[0];
            m_damage.Add(titan.DamageReceived + titan.ShieldDamageReceived);
        }
    }
}
