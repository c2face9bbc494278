/*
 * Runs a server and headless games as processes of their own and steers the games by lines on
 * their standard input. StartServer and Open both go through Start, which notes each process in
 * m_running for EndAll and gathers its error output in m_printed. Play sends a line and reads
 * answers until the done line, so the test and a game move in step. All that ties a game to the
 * server is the line that the server prints.
 */
using System.Diagnostics;
using System.Text;

namespace Tests;

/// <summary>Friends who have nothing but the line that the server prints for them, each with the real game.</summary>
[Category("Programs")]
public sealed class FriendsTests : EngineTest
{
    private readonly List<Process> m_running = [];
    /// <summary>
    /// Filled by Play and by the callbacks for error output, which come on other threads; hence the
    /// lock around each append.
    /// </summary>
    private readonly StringBuilder m_printed = new();

    private static string Harbour => Path.Combine(App.savePath, "harbour");

    /// <summary>
    /// Runs after each test and also within one, so the list is emptied lest a disposed process be
    /// killed again. WaitForExit without a limit also waits for the rest of the redirected error
    /// output.
    /// </summary>
    [TearDown]
    public void EndAll()
    {
        foreach (Process process in m_running)
        {
            process.Kill();
            process.WaitForExit();
            process.Dispose();
        }

        m_running.Clear();
    }

    [Test]
    public void TheyJoinTalkAndComeBackAfterARestart()
    {
        GameContent.Load(); // A profile has ships.
        (Process server, string ports, string line) = StartServer();
        string word = File.ReadAllText(Path.Combine(Harbour, "word.txt"));
        using BareClient witness = new BareClient(line.Split(' ')[^1]).LogIn();
        Process first = Join("first", line);
        Process second = Join("second", line + " --http-content");
        // Relies on ids given in the order of login: witness, first, second. Join returns only
        // when its game has answered, before the next is opened.
        string firstName = NameOf(witness.ClientId + 1), secondName = NameOf(witness.ClientId + 2);
        Say(first, "Does anybody hear me?");
        Play(second, $"wait \"says:{firstName}: Does anybody hear me?\" 60");

        server.Kill();
        // The games know only the old address, so the server must come back on the same two ports.
        Play(first, "wait OfflineWindow 120");
        (_, _, string again) = StartServer(ports.Split(' '));
        // The line contains the word, so the same line means that address and word have both
        // outlasted the restart.
        Assert.That(again, Is.EqualTo(line));
        Play(first, "gone OfflineWindow 120");
        Say(second, "I am back as well.");
        Play(first, $"wait \"says:{secondName}: I am back as well.\" 60");

        // A script would wait two minutes for the game to have started, and with this switch it waits for seconds.
        Process stranger = Open("stranger", line.Replace(word, "guess") + " --after 0");
        Play(stranger, "wait ImportantMessageWindow 60", "click ImportantMessageWindow.m_button");
        Assert.That(stranger.WaitForExit(TimeSpan.FromSeconds(PATIENCE)), "its button ends the game");

        // Ended processes write no more, so files and m_printed are complete when they are
        // searched.
        EndAll();
        // Latin1 makes a character of any byte, so binary files can be searched too.
        string[] files = [.. Directory.GetFiles(App.savePath, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetFileName(file) != "word.txt" && File.ReadAllText(file, Encoding.Latin1).Contains(word))];
        Assert.That(files, Is.Empty);
        Assert.That($"{m_printed}", Does.Not.Contain(word));

        string NameOf(int id) => witness.Call("PlayerProfileService/GetPlayerInfo", id).As<PlayerProfileInfo>().Name!;
    }

    private (Process Server, string Ports, string Line) StartServer(params string[] ports)
    {
        Process server = Start("Server", ["--data", Harbour, "--bind", "0.0.0.0", .. ports]);
        string[] addresses = server.StandardOutput.ReadLine()!.Split(' ');
        string line = server.StandardOutput.ReadLine()!;
        return (server, $"--port {addresses[1].Split(':')[1]} --chat-port {addresses[2].Split(':')[1]}", line);
    }

    /// <summary>
    /// Leaves the chat window open, which Say needs.
    /// </summary>
    private Process Join(string player, string line)
    {
        Process game = Open(player, line);
        Play(game, "run start-as veteran", "run inbox", "click ChatWindow.m_openButton");
        return game;
    }

    /// <summary>
    /// Each player has a home of his own below the save path, where the search for the word finds
    /// it. The first part of the line is dropped, and the others become switches.
    /// </summary>
    private Process Open(string player, string line)
    {
        string[] switches = ["--headless", "--fps", "10", "--home", Path.Combine(App.savePath, player), "--play", Dev.FROM_INPUT];
        return Start("Client", [.. switches, .. line.Split(' ')[1..]]);
    }

    private Process Start(string project, string[] arguments)
    {
        Process process = Programs.Start(project, arguments);
        process.ErrorDataReceived += (_, error) =>
        {
            lock (m_printed)
                m_printed.AppendLine(error.Data);
        };
        process.BeginErrorReadLine();
        m_running.Add(process);
        return process;
    }

    private void Say(Process game, string text) => Play(game, "click ChatWindow.m_input", $"type {text}", "key Enter");

    private void Play(Process game, params string[] lines)
    {
        foreach (string line in lines)
        {
            game.StandardInput.WriteLine(line);
            // The empty start makes it read at least once.
            for (string? answer = ""; answer != Dev.LINE_DONE;)
            {
                answer = game.StandardOutput.ReadLine();
                lock (m_printed)
                    m_printed.AppendLine(answer);
                // Null means that the game has closed its output; without this check the loop
                // would never end.
                Assert.That(answer, Is.Not.Null, $"{line}\n{m_printed}");
            }
        }
    }
}
