namespace Tests;

/// <summary>
/// A month of a player who comes every day: he closes what pops up, takes what waits for him and plays one of the modes. Nothing may go
/// wrong that only shows after days, such as a timer that was saved twice, or a record that grows.
/// </summary>
public sealed class MonthTests : UITest
{
    private const int DAYS = 30, DAYS_PER_RESYNC = 7, MOST_KILOBYTES = 500;

    /// <summary>Where something waits for a player who comes back.</summary>
    private static readonly string[] s_gifts =
        ["LobbyWindow.m_mail", "LobbyWindow.m_dailyQuests", "LobbyWindow.m_battlePass", "LobbyWindow.m_quests", "RewardsSlot"];

    private static readonly (string Name, string Script)[] s_modes =
    [
        ("the star map", """
            run raid 2001 Normal SingleRaid
            run state Campaign_EpisodeMap
            gone TransitionWindow 20
            """),
        ("the arenas", """
            click ArenaSlot
            wait SelectArenaWindow 30
            """),
        ("the crusade", """
            run state CrusadeMap
            gone TransitionWindow 20
            """),
        ("the chests", """
            run state Containers
            wait ContainersWindow 30
            """),
        ("the Endless Portal", """
            run state Flappy
            wait FlappyPanel 30
            sleep 1
            run pilot gates 5
            """),
        ("the titan", """
            click BossSlot
            wait TitanWindow 30
            """),
    ];

    private static PlayerData Me => PlayerData.Current;

    [Test]
    public void AMonthPassesWithoutAFault()
    {
        SeededRandom.SeedAll(1);
        TaskBase start = new GameCore.InitGameTask(GameCore.Instance!).Run();
        Until(() => start.HasFinished);
        Dev.Play("run start-as veteran");
        Logged.Clear();

        var player = new RandomPlayer(1);
        for (int day = 1; day <= DAYS; day++)
        {
            (string name, string script) = s_modes[day % s_modes.Length];
            string when = $"Day {day}, {name}";
            Dev.Play("run server clock +86400");
            GoHome(player, when);
            foreach (string gift in s_gifts)
            {
                player.TakeGifts(gift);
                GoHome(player, $"{when}, {gift}");
            }

            Dev.Play(script);
            player.Fidget();
            GoHome(player, when);
            if (day % DAYS_PER_RESYNC == 0)
                Dev.Play("run resync");

            Assert.That(RandomPlayer.Errors(Logged), Is.Empty, when);
            Assert.That(Rududa.Serialize(Me).Length / 1024, Is.LessThan(MOST_KILOBYTES), $"{when}: the record's size in KB");
            TestContext.Out.WriteLine($"{when}: {Rududa.Serialize(Me).Length / 1024} KB");
        }
    }

    private static void GoHome(RandomPlayer player, string when) =>
        Assert.That(player.GoHome(), $"{when}. Open: {OpenWindows}\n{player}");
}
