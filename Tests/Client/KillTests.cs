/*
 * Starts the game as a separate process through Programs, ends it at a chosen moment and checks
 * what is left on disk or what a later start reports. A play script leads up to that moment: `run
 * version` prints the text that KillAt and StopAt wait for, and the sleep after it keeps the
 * process alive until it is ended. Starts that are given the same home folder find what earlier
 * ones left there.
 */
namespace Tests;

/// <summary>The real game with its real server, ended as a crash would end them.</summary>
[Category("Programs")]
public sealed class KillTests : EngineTest
{
    [Test]
    public void AVictoryThatWasShownOutlivesAKillOfServerAndGameAndThenTheFilesOfTheGame()
    {
        string script = Path.Combine(App.savePath, "script.play"), home = Path.Combine(App.savePath, "home");
        string[] switches = ["--headless", "--home", home, "--play", script];

        // The server is killed before the battle is won, so the victory has to survive on the
        // device. The version is printed after the wait for the victory window, so the kill cannot
        // come too early.
        File.WriteAllText(script, """
            run login
            run server kill
            wait BattleHud 60
            run battle win
            wait CampaignVictoryDebriefingWindow 60
            run version
            sleep 60
            """);
        Programs.KillAt("client ", "Client", [.. switches, "--staged", "--mission", "1001"]);
        byte[] key = ProcessTests.AccountKey(home);

        // The second start takes the victory from the device and commits it, the third from the server.
        File.WriteAllText(script, """
            run expect "lastMission == 101"
            run give Silver 1
            run login
            """);
        for (int start = 0; start < 2; start++)
        {
            (int code, string[] lines) = Programs.Run("Client", switches);
            Assert.That(code, Is.Zero, string.Join('\n', lines));
            Assert.That((lines[^1], ProcessTests.AccountKey(home)), Is.EqualTo(("Logged in as client 1001", key)));
            // Without these files the next pass has no local copy, so its `expect` holds only if
            // the pass before brought the victory to the server.
            Array.ForEach(Directory.GetFiles(Path.Combine(home, "data", "default"), "player_data_*"), File.Delete);
        }
    }

    [Test]
    public void AWindowOpenedAloneLeavesANamedPlayerAsHeWas()
    {
        string home = Path.Combine(App.savePath, "home"), profile = Path.Combine(home, "data", "default");
        // Gives the profile some player files; comparing two empty lists would prove nothing.
        Assert.That(Programs.Run("Client", "--headless", "--home", home, "--run", "give Silver 1").Code, Is.Zero);
        List<string> before = Read();

        string[] sample = ["--headless", "--home", home, "--window", "InventoryCapWarningWindow", "--after", "1"];
        Assert.That(Programs.Run("Client", sample).Code, Is.Zero);

        Assert.That(Read(), Is.EqualTo(before));

        // Sorted, because GetFiles promises no order.
        List<string> Read() => [.. Directory.GetFiles(profile, "player_data_*").Order()
            .Select(file => $"{Path.GetFileName(file)} {Convert.ToHexString(File.ReadAllBytes(file))}")];
    }

    [Test, Platform(Exclude = "Win")]
    public void AGameThatTheSystemEndsTakesItsScratchProfileAlong()
    {
        string script = Path.Combine(App.savePath, "script.play");
        string temporary = Directory.CreateDirectory(Path.Combine(App.savePath, "temporary")).FullName;
        File.WriteAllLines(script, ["run login", "run version", "sleep 600"]);

        // Without `--home` the profile is a scratch one, here below the given temporary folder.
        // 143 is 128 + 15, the exit code after SIGTERM, which a process can catch to clean up.
        int code = Programs.StopAt("client ", temporary, "Client", ["--headless", "--play", script]);

        Assert.That((code, Directory.GetDirectories(temporary)), Is.EqualTo((143, Array.Empty<string>())));
    }

    [Test]
    public void AProfileIsRefusedToASecondGameUntilTheFirstIsGone()
    {
        string script = Path.Combine(App.savePath, "script.play"), home = Path.Combine(App.savePath, "home");
        string[] second = ["--home", home, "--run", "version"];
        File.WriteAllLines(script, ["run version", "sleep 600"]);
        (int Code, string[] Lines) refused = default, otherPlayer = default;

        // Both starts run inside `before`, while the first game still holds its profile.
        Programs.KillAt("client ", "Client", ["--headless", "--home", home, "--play", script], before: () =>
        {
            refused = Programs.Run("Client", second);
            otherPlayer = Programs.Run("Client", [.. second, "--profile", "guest"]);
        });

        // What a killed game was writing goes at the next start; what this process might be writing stays.
        string folder = Path.Combine(home, "data", "default"), left = Path.Combine(folder, "save.bin.99999999.1.tmp");
        string written = Path.Combine(folder, $"save.bin.{Environment.ProcessId}.1.tmp");
        File.WriteAllText(left, "");
        File.WriteAllText(written, "");

        Assert.That(refused.Lines, Has.One.StartsWith("The game is running already"));
        // The last start in this tuple is also the one that clears away the leftover, so the two
        // files can be checked only after it.
        Assert.That((refused.Code, otherPlayer.Code, Programs.Run("Client", second).Code), Is.EqualTo((2, 0, 0)));
        Assert.That((File.Exists(left), File.Exists(written)), Is.EqualTo((false, true)));
    }
}
