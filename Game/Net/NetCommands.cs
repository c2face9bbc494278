using System.Diagnostics;

namespace Game.Net;

/// <summary>Commands that try the way to the server, and make it fail on purpose.</summary>
public static class NetCommands
{
    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    /// <summary>Logs in anew and prints each answer.</summary>
    [DevCommand("login")]
    public static IEnumerator Login()
    {
        if (Connection.State != ConnectionState.Off)
            yield return Connected();

        List<string> answers = [];
        RemoteWebService.OnAnswered += Note;
        try
        {
            Connection.LogIn();
            yield return Connected();
        }
        finally
        {
            RemoteWebService.OnAnswered -= Note;
        }

        yield return $"{string.Join('\n', answers)}\nLogged in as client {PlayerSession.ClientId}";

        void Note(WebResponseData data, ServerResponseCodes code) =>
            answers.Add($"{data.request.url[data.request.serverAddress.Length..]}: {code}, {data.response.bytes?.Length ?? 0} bytes");
    }

    /// <summary><c>commit KB</c>: fetches the server's record and replaces it with a filler of that size.</summary>
    [DevCommand("commit")]
    public static IEnumerator Commit(string[] words)
    {
        if (words is not [var size] || !ushort.TryParse(size, out ushort kilobytes))
            throw new ArgumentException("commit takes a size in KB");

        yield return Connected();
        (byte[]? Record, ServerResponseCodes Code)? stored = null;

        // A server that was started anew has forgotten the session: the first call only finds that out.
        for (int attempt = 0; attempt < 2 && stored?.Code is null or ServerResponseCodes.ExpiredSessionId; attempt++)
        {
            stored = null;
            yield return Until(() => !SessionSilentRestore.InProgress, "a session");
            DataSyncServiceProxy.RemoteInstance.GetPlayerData((record, code) => stored = (record, code));
            yield return Until(() => stored != null, "the record");
        }

        if (stored!.Value.Code is not (ServerResponseCodes.OK or ServerResponseCodes.NoData))
        {
            yield return $"{stored.Value.Code}: the record could not be fetched";
            yield break;
        }

        int revision = Rududa.Deserialize<FillerRecord>(stored.Value.Record ?? [])?.Revision ?? 0;
        string? outcome = null;
        DataSyncServiceProxy.RemoteInstance.CommitPlayerData(FillerRecord.Make(revision, kilobytes), (accepted, code) =>
            outcome = accepted ? $"{code}: accepted, revision {revision + 1}" : $"{code}: not confirmed, sent revision {revision}");
        yield return Until(() => outcome != null, "the commit");
        yield return outcome;
    }

    /// <summary><c>server kill</c>, <c>server start</c>, or any control line of the server.</summary>
    [DevCommand("server")]
    public static IEnumerator Server(string[] words)
    {
        yield return Connected();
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
            if (words is ["clock" or "event" or "maintenance", ..])
                yield return TimeManager.SyncTime();
            if (words is ["clock" or "event", ..])
                RemoteDataUpdateTask<GeneralData>.RequestUpdate();
        }
    }

    [DevCommand("clock")]
    public static IEnumerator Clock(string[] words) => Server(["clock", .. words]);

    private static IEnumerator Connected()
    {
        if (Connection.State == ConnectionState.Off)
            Connection.LogIn();
        yield return Until(() => Connection.IsComplete || Connection.State == ConnectionState.Offline, "the login");
        if (!Connection.IsComplete)
            throw new ArgumentException(Connection.Message);
    }

    /// <summary>Waits by the wall clock, since an unattended run's frames may go faster than any server.</summary>
    internal static IEnumerator Until(Func<bool> condition, string what)
    {
        for (var watch = Stopwatch.StartNew(); !condition();)
            yield return watch.Elapsed < s_patience ? null : throw new TimeoutException($"Waited in vain for {what}");
    }
}

/// <summary>A player record with nothing in it but a revision and ballast, to try the store with.</summary>
public sealed class FillerRecord
{
    // A number that the real record leaves unused.
    [Member(900)] public string Ballast { get; set; } = "";
    [Member(1000)] public int Revision { get; set; }

    /// <summary>The dearest case for wire and store: no byte of the ballast is zero, and all of it changes with each revision.</summary>
    public static byte[] Make(int revision, int kilobytes) => Rududa.Serialize(
        new FillerRecord { Revision = revision, Ballast = new string(revision % 2 == 0 ? '\u2605' : '\u2606', kilobytes * 1024 / sizeof(char)) });
}
