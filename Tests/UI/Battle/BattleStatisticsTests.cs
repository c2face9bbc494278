/*
 * Fights a battle to its end without the scene, then compares the damage shown for each own ship
 * with the hits written to the log. Logging has to be on before the battle starts, since the log
 * is the second source for the sum.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tests;

public sealed class BattleStatisticsTests : BattleWindowTest
{
    /// <summary>
    /// Both switches are static and would stay on for later tests.
    /// </summary>
    [TearDown]
    public void Quieten()
    {
        InitKzLog.UserLogsEnabled = false;
        Round.LogAutoAttacks = false;
    }

    [Test]
    public void EachShipsDamageIsTheSumOfTheHitsInTheBattlesLog()
    {
        InitKzLog.UserLogsEnabled = true;
        Round.LogAutoAttacks = true;
        var teams = BattleSetup.Parse("Windlass,Plumbline,Sleetfox", "Snag,Shears/Fray,Slubber");
        BattleResult result = BattleRunner.Start(teams.Aggressors, teams.Defenders)!.Finish();
        Open<BattleStatisticsWindow>(window => window.BattleResult = result);
        Seconds(2);

        foreach ((int row, Unit ship) in teams.Aggressors[0].Units.Index())
        {
            var line = new Regex($@"{Regex.Escape(ship.Name)} damages .* Health: ([\d.]+), Shield: ([\d.]+),");
            List<Match> hits = [.. Logged.Select(entry => line.Match(entry.Text)).Where(hit => hit.Success)];
            double logged = hits.Sum(hit => Number(hit.Groups[1].Value) + Number(hit.Groups[2].Value));
            double shown = Number(TextAt($"BattleStatisticsWindow.m_playerSide.m_ships[{row}].m_damageMetric.m_value"));

            // The statistics count each hit in whole points.
            Assert.That(shown, Is.Positive.And.EqualTo(logged).Within(hits.Count), ship.Name);
        }
    }

    /// <summary>
    /// Spaces are taken out first, so "12 345" is read as 12345.
    /// </summary>
    private static double Number(string text) => double.Parse(text.Replace(" ", ""), CultureInfo.InvariantCulture);
}
