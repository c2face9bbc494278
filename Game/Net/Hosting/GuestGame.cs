using System.Diagnostics;

namespace Game.Net;

/// <summary>
/// A second player on the same server, for scripts in which two players meet. His game has no window, keeps its own profile for as long as
/// this game runs, and plays the lines that it is sent.
/// </summary>
internal static class GuestGame
{
    private static readonly string[] s_passedOn = ["fps", "patience", "plain-login", "second-press"];

    private static Process? s_process;

    /// <summary>Starts the game first unless it runs.</summary>
    /// <exception cref="ScriptException">His game has ended; it has printed why.</exception>
    public static IEnumerator Play(string[] words)
    {
        Process guest = s_process ??= Start();
        guest.StandardInput.WriteLine(string.Join(' ', words.Select(word => word.Contains(' ') ? $"\"{word}\"" : word)));
        while (true)
        {
            Task<string?> answer = Task.Run(guest.StandardOutput.ReadLine);
            yield return Dev.WaitFor(answer);
            if (answer.Result == Dev.LINE_DONE)
                yield break;
            yield return answer.Result ?? throw new ScriptException("The guest's game has ended");
        }
    }

    /// <summary>The next line starts it again, as the same player.</summary>
    public static void Kill()
    {
        s_process?.Kill();
        s_process?.WaitForExit();
        s_process?.Dispose();
        s_process = null;
    }

    private static Process Start()
    {
        App.quitting -= Kill;
        App.quitting += Kill;
        string program = Environment.ProcessPath!, server = Connection.LocalServer?.Address ?? Invitation.Line!;
        string[] assembly = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
        string[] given = [.. s_passedOn.Where(Switches.Has).SelectMany(name => Switches.Values(name).Prepend("--" + name))];
        string[] switches = ["--headless", "--home", Path.Combine(App.savePath, "guest"), "--server", server, "--play", Dev.FROM_INPUT];
        return Process.Start(new ProcessStartInfo(program, [.. assembly, .. switches, .. given])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
    }
}
