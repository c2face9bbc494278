namespace Tests;

/// <summary>The real game with its real server, ended as a crash would end them.</summary>
[Category("Programs")]
public sealed class KillTests : EngineTest
{
    [Test]
    public void AVictoryThatWasShownAndTheAccountOutliveAKillOfServerAndGame()
    {
        string script = Path.Combine(App.savePath, "script.play"), home = Path.Combine(App.savePath, "home");
        string[] switches = ["--headless", "--home", home, "--play", script];

        File.WriteAllText(script, """
            run login
            run server kill
            run server start
            wait BattleHud 60
            run battle win
            wait CampaignVictoryDebriefingWindow 60
            run version
            sleep 60
            """);
        Programs.KillAt("client ", "Client", [.. switches, "--staged", "--mission", "1001"]);
        byte[] key = ProcessTests.AccountKey(home);

        File.WriteAllText(script, """
            run state Lobby
            text LobbyWindow.m_missionName "Return to Sender" 20
            run quests
            run login
            """);
        (int code, string[] lines) = Programs.Run("Client", switches);

        Assert.That(code, Is.Zero, string.Join('\n', lines));
        Assert.That(lines, Has.One.Contains("achievement 1 1/10"));
        Assert.That((lines[^1], ProcessTests.AccountKey(home)), Is.EqualTo(("Logged in as client 1001", key)));
    }

    [Test]
    public void AProfileIsRefusedToASecondGameUntilTheFirstIsGone()
    {
        string script = Path.Combine(App.savePath, "script.play"), home = Path.Combine(App.savePath, "home");
        string[] second = ["--home", home, "--run", "version"];
        File.WriteAllLines(script, ["run version", "sleep 600"]);
        (int Code, string[] Lines) refused = default, otherPlayer = default;

        Programs.KillAt("client ", "Client", ["--headless", "--home", home, "--play", script], before: () =>
            (refused, otherPlayer) = (Programs.Run("Client", second), Programs.Run("Client", [.. second, "--profile", "guest"])));

        Assert.That(refused.Lines, Has.One.StartsWith("The game is running already"));
        Assert.That((refused.Code, otherPlayer.Code, Programs.Run("Client", second).Code), Is.EqualTo((2, 0, 0)));
    }
}
