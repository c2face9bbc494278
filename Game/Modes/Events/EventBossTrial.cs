using static System.FormattableString;

namespace Game.Modes;

/// <summary><c>--mode event-boss</c>: how long a fleet lasts against the boss of a live event, and how enraged that gets.</summary>
public sealed class EventBossTrial : ModeTrial
{
    private readonly List<float> m_rage = [];

    public override string Name => "event-boss";

    public override string ToString() => Invariant($"{base.ToString()}\nrage {m_rage.Average():0}, {m_rage.Min():0} to {m_rage.Max():0}");

    protected override void PlayRound()
    {
        var state = new ImmortalEventBossState();
        state.InitializeMetaGameplay(GeneralData.Current.ImmortalBossData.Configs.FirstOrDefault());
        Fill(Me.HeroCollection.ImmortalEventBossBattle, Me.HeroCollection.GetDefaultDecks(1)[0].HeroesAsList);
        Unit boss = Fight("try", state.TryStartBattle).BattleInstance!.Defender.Units[0];
        m_rage.Add(boss.Auras.GetAuraByType<OnDamageIncreaseParam>()?.AuraLevel ?? 0);
    }
}
