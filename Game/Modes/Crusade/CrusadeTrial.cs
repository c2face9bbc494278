/*
 * Plays whole runs of the regular crusade and gathers how far each one came. PlayRound restarts
 * the run, then for each fight finds a bot if no opponent is left over, applies the bans and fills
 * the deck. The stage reached goes into m_stages, from which ToString draws its summary.
 */
using static System.FormattableString;

namespace Game.Modes;

/// <summary><c>--mode crusade</c>: a day's run, always with the four strongest ships that are left. It ends when none are.</summary>
public sealed class CrusadeTrial : ModeTrial
{
    private readonly List<int> m_stages = [];
    private int m_last;

    public override string Name => "crusade";

    /// <summary>
    /// Needs at least one finished round. With results 3, 5, 8 and 9 the element at index 2 is 8,
    /// which two of the four reached.
    /// </summary>
    public override string ToString() =>
        Invariant($"{base.ToString()}\nhalf of the runs win {m_stages.Order().ElementAt(m_stages.Count / 2)} ")
        + Invariant($"stages or more, {100.0 * m_stages.Count(stages => stages == m_last) / m_stages.Count:0} % win all {m_last}");

    protected override void PlayRound()
    {
        Me.CrusadeService.CurrentMode = CrusadeService.Mode.Normal;
        CrusadeBase run = Me.CrusadeService.GetInstance<RegularCrusade>();
        run.Restart();
        m_last = run.NumberOfStages;
        while (run.CurrentStage < run.NumberOfStages)
        {
            if (!run.HasEnemy && run.PrepareStage() is var (min, max))
                run.Meet(MapEnemies.CreateBot(Luck.Next(min, max + 1)));
            run.PickRandomShipsToBan();
            run.BanPickedShips();
            // A ship without an entry is untouched and passes the filter too.
            HeroInstance[] living =
            [
                .. Me.HeroCollection.Heroes.Where(ship => run.GetPlayerUnit(ship.Id) is not { Health01: <= 0 })
                .OrderByDescending(ship => ship.Power),
            ];
            if (living.Length == 0)
                break;

            Fill(Me.HeroCollection.GetDeck(run.HeroDeckType)!, living);
            Fight($"stage {run.CurrentStage + 1}", run.Start);
        }

        m_stages.Add(run.CurrentStage);
    }
}
