namespace Game.Battle;

/// <summary>Plays the attacker as somebody does who seldom finds an ability's button: one at a time, whichever comes to hand.</summary>
/// <param name="pause">Seconds between two; with 0 he uses none at all.</param>
public sealed class SlowHand(int pause)
{
    private double m_next = pause;

    /// <summary>To be called before each step of the battle.</summary>
    /// <param name="elapsed">Battle seconds since the start.</param>
    public void Play(BattleInstance battle, double elapsed)
    {
        battle.Round.SetEnabled(RoundFeatures.AgressorAi, false);
        if (pause == 0 || elapsed < m_next)
            return;

        Player team = battle.Agressor;
        BattlePos[] ready =
            [.. team.Units.Where(ship => !ship.IsDead && ship.IsReadyToCast).Select(ship => ship.Cell?.Position).OfType<BattlePos>()
            .Where(place => team.CanUseAbility(place))];
        if (ready.Length == 0)
            return;
        team.UseAbility(ready[(int)elapsed % ready.Length], Player.AbilityUseMode.Click);
        m_next = elapsed + pause;
    }
}
