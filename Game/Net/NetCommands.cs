namespace Game.Net;

/// <summary>Commands that try the way to the server, and make it fail on purpose.</summary>
public static class NetCommands
{
    private const float SECONDS = 120;

    /// <summary>Logs in again without leaving the screen, and prints each answer.</summary>
    [DevCommand("login")]
    public static IEnumerator Login()
    {
        List<string> answers = [];
        RemoteWebService.OnAnswered += Note;
        try
        {
            SessionSilentRestore.Restore();
            yield return Until(() => !SessionSilentRestore.InProgress, "the login");
        }
        finally
        {
            RemoteWebService.OnAnswered -= Note;
        }

        yield return $"{string.Join('\n', answers)}\nLogged in as client {PlayerSession.ClientId}";

        void Note(WebResponseData data, ServerResponseCodes code) =>
            answers.Add($"{data.request.url[data.request.serverAddress.Length..]}: {code}, {data.response.bytes?.Length ?? 0} bytes");
    }

    /// <summary>Whether a run with just this command needs the player's account and the server.</summary>
    public static bool NeedsServer(string command) => command.Split(' ')[0] is "login" or "server" or "clock" or "days";

    /// <summary><c>server kill</c>, <c>server start</c>, or any control line of the server.</summary>
    [DevCommand("server")]
    public static IEnumerator Server(string[] words)
    {
        LocalServer server = Connection.LocalServer ?? throw new ArgumentException("The server of --server takes no commands from here");
        if (words is ["kill"])
        {
            server.Kill();
        }
        else if (words is ["start"])
        {
            server.Revive();
            yield return Until(() => server.Running != null, "the server");
        }
        else
        {
            Task<string?> answer = (server.Running ?? throw new ArgumentException("The server is down")).Control(string.Join(' ', words));
            yield return Until(() => answer.IsCompleted, "the server's answer");
            if (answer.Result != ServerProcess.DONE)
                throw new ArgumentException(answer.Result ?? "The server does not answer");

            // The game would otherwise learn of a new clock or of maintenance only with its next call, and of the day's events still later.
            if (words is ["clock" or "event" or "war" or "maintenance", ..])
                yield return TakeTime();
            if (words is ["clock" or "event" or "war", ..])
            {
                RemoteDataUpdateTask<GeneralData>.RequestUpdate();
                yield return Until(static () => !RemoteDataUpdateTask<GeneralData>.IsUpdating, "the day's configuration");
            }
        }
    }

    /// <summary>
    /// <c>guest LINE</c> plays the line of a script in a second player's game, and <c>guest kill</c> ends that as a crash would.
    /// </summary>
    [DevCommand("guest")]
    public static IEnumerator Guest(string[] words)
    {
        if (words is ["kill"])
        {
            GuestGame.Kill();
            yield break;
        }

        yield return Until(static () => Connection.LocalServer is not { Address: null }, "the server");
        yield return GuestGame.Play(words);
    }

    /// <summary>
    /// Waits until the server has taken all that the game has for it, and has then told what it has for the player. A script in which two
    /// players wait for each other can't know how many seconds that takes.
    /// </summary>
    [DevCommand("inbox")]
    public static IEnumerator Inbox()
    {
        (InboxManager? Inbox, int Answers) begun = default;
        return Until(
            () =>
            {
                if (!GameCore.IsOnline || GameCore.Instance?.Session?.InboxManager is not { } inbox)
                    return false;

                // A new login has a new inbox. The first answer may have been on its way already.
                if (begun.Inbox != inbox || InboxManager.buffer.Count > 0)
                    begun = (inbox, inbox.AnswerCount);
                inbox.ForceSync();
                return inbox.AnswerCount >= begun.Answers + 2;
            },
            "the inbox");
    }

    /// <summary>Waits until the server's boards know all scores of the player.</summary>
    [DevCommand("boards")]
    public static IEnumerator Boards() => Until(static () => PlayerSession.Leaderboards is { IsBehind: false }, "the boards");

    [DevCommand("clock")]
    public static IEnumerator Clock(string[] words) => Server(["clock", .. words]);

    /// <summary>An answer that is still on its way tells the time before the command.</summary>
    private static IEnumerator TakeTime()
    {
        yield return Until(static () => !TimeManager.IsProcessing, "the time");
        TimeManager.SyncTime();
        yield return Until(static () => !TimeManager.IsProcessing, "the time");
    }

    internal static IEnumerator Until(Func<bool> condition, string what)
    {
        for (var patience = new Patience(SECONDS); !condition();)
            yield return !patience.isOver ? null : throw new TimeoutException($"Waited in vain for {what}");
    }
}
