/*
 * Plays through the download window's dialogs against a ScriptedServer: a failed download, a
 * download that is no usable bundle, and a retry dialog whose file is restarted elsewhere. The
 * first two tests start a routine, run frames until the window asks for a click, change what the
 * server sends and then click through Dev.Play. They point NetConfig at the test server and
 * replace the configuration bundle, which the teardown undoes for the next test.
 */
using static Game.Content.RemoteFileBase;

namespace Tests;

public sealed class ContentDownloadingWindowTests : DownloadTest
{
    private const string WINDOW = nameof(ContentDownloadingWindow);

    [TearDown]
    public void ForgetTheDownload()
    {
        BundleManager.Instance.Unload(BundleType.Config, true);
        EngineObject.DestroyNow(NetConfig.Instance);
    }

    [Test]
    public void AHiddenDownloadThatFailsShowsItsRetryBoxAndKeepsTheOldConfiguration()
    {
        // The built bundle is read before the switch is set and written to the path that applies
        // after it, so there is an old configuration for the failed download to leave alone.
        byte[] built = Server.Content = File.ReadAllBytes(BundleManager.GetPath(BundleType.Config));
        Switches.Set("--http-content");
        File.WriteAllBytes(BundleManager.GetPath(BundleType.Config), built);
        NetConfig.Instance.UseLocalServer(Server.Authority);
        Server.Script = (_, _) => new ScriptedServer.Reply(404, []);
        Routine fetching = BundleManager.Instance.StartRoutine(BundleDownloader.Instance.ProcessGameConfig());
        Until(() => ContentDownloadingWindow.Shown is { RetryDialogActive: true });
        Dev.Play($"text {WINDOW}.m_messageBoxText \"{ContentDownloadingWindow.Describe(Error.HttpClientError, "404")}\"");
        Assert.That(BundleManager.Instance.IsFileExist(BundleType.Config));

        // From here on the server sends its regular reply, so the retry started by the click can
        // succeed.
        Server.Script = (_, reply) => reply;
        Dev.Play($"click {WINDOW}.m_messageBoxButton");
        Until(() => fetching.done && ContentDownloadingWindow.Shown == null);
        Assert.That(GameConfig.ReadRemote()?.bundleVersion, Is.EqualTo(1));
    }

    [Test]
    public void ADownloadThatWontOpenIsNamedAndFetchedAnewOnAClick()
    {
        byte[] built = File.ReadAllBytes(BundleManager.GetPath(BundleType.Config));
        Switches.Set("--http-content");
        NetConfig.Instance.UseLocalServer(Server.Authority);
        // An open bundle would satisfy LoadBundle without any download.
        BundleManager.Instance.Unload(BundleType.Config, true);
        Routine loading = BundleManager.Instance.StartRoutine(GameContent.LoadBundle(BundleType.Config));
        // Server.Content is still the random bytes from StartServer, so the download itself
        // succeeds but the result cannot be opened as a bundle.
        Until(() => ContentDownloadingWindow.Shown is { DialogWindowActive: true });
        Assert.That(ContentDownloadingWindow.Instance.obj.transform.Find("column/m_messageBoxPanel/m_messageBoxText")!.Get<Label>()!.text,
            Does.Contain("config.zedivo3d"));
        // The unusable file must be gone, or the next attempt would find it again instead of
        // fetching a new one.
        Assert.That(BundleManager.Instance.IsFileExist(BundleType.Config), Is.False);

        Server.Content = built;
        Dev.Play($"click {WINDOW}.m_messageBoxButton");
        Until(() => loading.done && ContentDownloadingWindow.Shown == null);
        Assert.That(GameConfig.ReadRemote(), Is.Not.Null);
    }

    [Test]
    public void ASecondRetryDialogChangesNothingAndARestartedFileClosesTheFirst()
    {
        Server.Script = (_, _) => new ScriptedServer.Reply(403, []);
        using IRemoteFile file = Finish(NewFile());
        ContentDownloadingWindow window = ContentDownloadingWindow.Instance;
        List<string> clicks = [];
        window.ShowRetryDialog(file, () => clicks.Add("first"));
        // The first dialog is still open, so this call must neither replace its callback nor add
        // another.
        window.ShowRetryDialog(file, () => clicks.Add("second"));

        Server.Script = (_, reply) => reply;
        file.Download(getInfoOnly: true);
        // SpinWait runs no frames, so the download is over before Frames(2) gives the window its
        // turn.
        Assert.That(SpinWait.SpinUntil(() => !file.Downloading, TimeSpan.FromSeconds(PATIENCE)));
        Frames(2);
        // Nobody clicked: the restart of the file closed the dialog and ran the first callback.
        Assert.That(clicks, Is.EqualTo(new[] { "first" }));
        Assert.That(window.DialogWindowActive, Is.False);
    }
}
