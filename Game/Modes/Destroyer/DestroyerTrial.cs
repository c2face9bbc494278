/*
 * Measures how far runs get, one run per PlayRound. Each round sets the player to the same start,
 * fights through DestroyerState.Start and picks upgrades as each wave begins. The outcomes gather
 * in m_runs, from which ToString reports medians, weakest first pick first.
 */
using static System.FormattableString;
using WaveUpgradeType = Game.Data.DestroyerStorage.Constants.WaveUpgradeType;

namespace Game.Modes;

/// <summary><c>--mode destroyer:UPGRADES</c>: how many waves a run passes with all tracks at one level, and picks drawn by lot.</summary>
public sealed class DestroyerTrial : ModeTrial
{
    private readonly List<(string FirstPick, int Waves)> m_runs = [];

    public override string Name => "destroyer";

    public override string ToString()
    {
        IEnumerable<string> byPick = m_runs.GroupBy(run => run.FirstPick, run => run.Waves).OrderBy(Median)
            .Select(group => Invariant($"  {group.Key}: {Median(group)} of {group.Count()}"));
        return Invariant($"{base.ToString()}\nhalf of the runs pass {Median(m_runs.Select(run => run.Waves))} waves; by their first pick\n")
            + string.Join('\n', byPick);
    }

    /// <summary>
    /// The upper middle for an even count, so at least half of the runs reach it: 3, 5, 8, 9 give
    /// 8. It throws on an empty list, so the report needs a played round.
    /// </summary>
    private static int Median(IEnumerable<int> waves) => waves.Order().ElementAt(waves.Count() / 2);

    protected override void PlayRound()
    {
        DestroyerInstance destroyer = Me.DestroyerCollection.Default!;
        int upgrades = Argument(0, unset: 0);
        foreach ((UnitParam param, int index) in DestroyerInstance.Tracks)
        {
            // Stops at the wanted level or at the track's end, whichever comes first.
            while (destroyer.GetParamLevel(param, index) is { CanUpgrade: true } track && track.Level < upgrades)
                track.Upgrade();
        }

        // The very first battle is an easier one.
        Me.InitiatedBattlesMap[BattleType.Destroyer] = 1;
        // A won round raises the level, which would make the next one harder.
        Me.Destroyer.GlobalWaveLevel = 0;
        Me.Inventory.SetResource(CurrencyType.DestroyerTry, 1, ignoreCap: true);
        int picked = -1;
        BattleResult result = Fight("run", Me.Destroyer.Start, battle =>
        {
            // A wave may have several rounds; picked lets only its first one through.
            if (battle.State == BattleInstanceState.RoundBegin && battle.DefenderIndex > picked)
                Pick(battle.Agressor.Units[0], picked = battle.DefenderIndex);
        });
        int waves = result.BattleInstance!.DefenderIndex + (result.EndType == BattleEndType.Victory ? 1 : 0);
        // The picks outlast the battle, as Start clears them. At least one active ability must
        // have been picked.
        m_runs.Add((Me.Destroyer.ActiveAbilities[0].AbilityData?.Name ?? "", waves));
    }

    private static void Pick(Unit destroyer, int wave)
    {
        DestroyerState run = Me.Destroyer;
        // Order counts: a modifier can only be offered for abilities picked before it. Offers come
        // in random order, so taking the first is a fair draw, and an empty one is passed over.
        foreach (WaveUpgradeType upgrade in DestroyerStorage.Const.Waves[wave].upgrades)
        {
            if (upgrade == WaveUpgradeType.Modifier)
            {
                if (run.RollAbilityModifiers() is [var modifier, ..])
                    run.SelectModifier(modifier);
            }
            else if ((upgrade == WaveUpgradeType.PassiveAbility ? run.RollPassiveAbilities()
                : run.RollActiveAbilities(upgrade)) is [var ability, ..])
            {
                run.SelectAbility(ability, upgrade);
            }
        }

        destroyer.FetchAbilities(ignoreLevelRestriction: false);
    }
}
