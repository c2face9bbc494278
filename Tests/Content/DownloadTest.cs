/*
 * Gives each test a fresh server with 600,000 random bytes and the two paths a download uses,
 * Partial while it runs and Final once it is complete. Tests change Server.Script or
 * Server.Content, run a file through Finish and compare the outcome.
 */
namespace Tests;

/// <summary>Base of the tests that download from a <see cref="ScriptedServer"/> into the scratch profile.</summary>
public abstract class DownloadTest : EngineTest
{
    protected ScriptedServer Server { get; private set; } = null!;
    protected static string Final => Path.Combine(App.savePath, "file");
    protected static string Partial => Path.Combine(App.cachePath, "file");

    [SetUp]
    public void StartServer()
    {
        Server = new ScriptedServer(ScriptedServer.RandomBytes(600_000));
        // Retries after a server error then follow at once instead of slowing the tests down.
        ContentConnection.ServerErrorPause = TimeSpan.Zero;
    }

    [TearDown]
    public void StopServer()
    {
        Server.Dispose();
    }

    protected static IRemoteFile Finish(IRemoteFile file, bool getInfoOnly = false)
    {
        file.Download(getInfoOnly);
        // Downloading is read again after CanAutoRetryOnFail, so a download that is running once
        // more by then still counts as unfinished.
        Until(() => !file.Downloading && !file.CanAutoRetryOnFail() && !file.Downloading);
        return file;
    }

    protected RemoteFile NewFile() => new(Final, Partial, Server.Url);

    protected void AssertArrived(IRemoteFile file)
    {
        Assert.That((file.CurrentState, file.LastError, file.Progress),
            Is.EqualTo((RemoteFileBase.State.Downloaded, RemoteFileBase.Error.None, 1f)));
        Assert.That(File.ReadAllBytes(Final).AsSpan().SequenceEqual(Server.Content), "the file differs from the server's");
        Assert.That(File.Exists(Partial), Is.False);
    }
}
