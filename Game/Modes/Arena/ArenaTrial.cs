namespace Game.Modes;

/// <summary>A player's first day in the arena: each duel of the streak once, against opponents as the server would deal them.</summary>
public sealed class ArenaTrial : ModeTrial
{
    public override string Name => "arena";

    protected override void PlayRound()
    {
        float power = Me.HeroCollection.GetDefaultPower();
        ArenaLeagueConfig league = ArenaConfig.Current.Leagues.Find(league => league.Match(power))!;
        for (int streak = 0; streak < league.GetMaxStreak(); streak++)
        {
            (float min, float max) = (league.GetEnemyMinPower(power, streak), league.GetEnemyMaxPower(power, streak));

            // Nobody's first duel is meant to be hard.
            PlayerInfo enemy = MapEnemies.CreateBot(streak == 0 ? min : Mathf.Lerp(min, max, Luck.NextSingle()))!;
            var info = new ArenaInfoFull
            {
                IsActive = true,
                State = ServiceState.Active,
                BattleNumber = streak + 1,
                StreakLength = streak,
                Enemy = enemy,
                LeagueId = league.Id,
                PickEndTime = int.MaxValue,
                NextStateChange = int.MaxValue,
            };
            ArenaStateObserverTask.Announce(new ArenaInfoUpdateRequest(requestEnemy: true).Answer(info, league));
            Me.ArenaState.Set(info.SeasonNumber, info.PickNumber, info.BattleNumber, enemy);
            Fight($"duel {streak + 1}", Me.ArenaState.Start);
        }
    }
}
