namespace Game.Battle;

/// <summary>Developer commands that decide the running battle, so that a script need not fight it.</summary>
public static class BattleEndCommands
{
    private static BattleInstance Battle => BattleCore.BattleInstance ?? throw new InvalidOperationException("No battle is running");

    [DevCommand("battle win")]
    public static IEnumerator Win() => Sink(Battle, BattleSide.Defender);

    /// <summary>Only the wave that is fought now: what follows may ask the player something.</summary>
    [DevCommand("battle wave")]
    public static IEnumerator WinWave()
    {
        BattleInstance battle = Battle;
        for (int wave = battle.DefenderIndex; battle.Result == null && battle.DefenderIndex == wave && battle == BattleCore.BattleInstance;)
        {
            SinkWave(battle, BattleSide.Defender);
            yield return null;
        }
    }

    [DevCommand("battle lose")]
    public static IEnumerator Lose() => Sink(Battle, BattleSide.Agressor);

    [DevCommand("battle quit")]
    public static void Quit() => Battle.QuitBattle();

    /// <summary>Deals deadly damage to the ships that a side has in the running wave, so that kills and their events happen.</summary>
    public static void SinkWave(BattleInstance battle, BattleSide side)
    {
        if (battle.Round.State != RoundState.Run)
            return;

        Unit? attacker = battle.GetPlayer(side == BattleSide.Agressor ? BattleSide.Defender : BattleSide.Agressor).Units.FirstOrDefault();
        foreach (Unit ship in battle.GetPlayer(side).Units.Where(ship => !ship.IsDead))
            ship.DecreaseHealth(new DecreaseHealthIn(attacker, ship, default, AbilityType.Auto, 0)
                { Value = 2f * (ship.Health + ship.Shield) });
    }

    private static IEnumerator Sink(BattleInstance battle, BattleSide side)
    {
        while (battle.Result == null && battle == BattleCore.BattleInstance)
        {
            SinkWave(battle, side);
            yield return null;
        }
    }
}
