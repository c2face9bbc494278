/*
 * Runs the content server on a local port and fetches bundles from it by plain HTTP, by both
 * transfer classes, by a separate client process and by the bundle manager within the test. One
 * host and one directory of publications serve the whole class. The two tests that publish new
 * versions start a host of their own for the real client version, because the shared one serves
 * CLIENT.
 */
using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;
using Server;

namespace Tests;

/// <summary>Publishing, the real content server, and both kinds of transfer against it.</summary>
public sealed class ContentServerTests : EngineTest
{
    private const int CLIENT = 7;

    /// <summary>
    /// Without a proxy, as a system's proxy settings could send requests for the local host
    /// elsewhere.
    /// </summary>
    private static readonly HttpClient s_http = new(new SocketsHttpHandler { UseProxy = false });
    private static readonly BundleManager.BundleData s_tables = BundleManager.GetBundleData(BundleType.GameData)!;

    private DirectoryInfo m_published = null!;
    private HttpPort m_host = null!;

    /// <summary>
    /// Put together on use, since the port is known only once the host runs.
    /// </summary>
    private string Root => $"http://{m_host.Address}/assetbundles/{ContentLayout.Platform}";
    private static byte[] BuiltTables => File.ReadAllBytes(Path.Combine(App.bundlePath, s_tables.Name));

    [OneTimeSetUp]
    public void StartServer()
    {
        m_published = Directory.CreateTempSubdirectory();
        // Port 0 lets the system choose a free one, which m_host.Address then tells.
        m_host = ContentHost.Start(new ContentFiles(m_published.FullName, App.bundlePath, CLIENT), port: 0);
    }

    [OneTimeTearDown]
    public void StopServer()
    {
        // The host goes first, so that it holds no file open in the directory being deleted.
        m_host.Dispose();
        m_published.Delete(recursive: true);
    }

    /// <summary>
    /// Nearly each refused path differs in one point from a served one: ui lies directly under the
    /// version and not under patch, and 3 is not CLIENT. In the last, %2F is an encoded slash. A
    /// plain "../" would be resolved by the client's Uri before sending, so only the encoded form
    /// brings the step upwards to the server.
    /// </summary>
    [TestCase("7/patch/game_data.zedivo3d", ExpectedResult = HttpStatusCode.OK)]
    [TestCase("7/patch/game_data.zedivo3d.crc32", ExpectedResult = HttpStatusCode.OK)]
    [TestCase("7/ui.zedivo3d", ExpectedResult = HttpStatusCode.OK)]
    [TestCase("7/patch/ui.zedivo3d", ExpectedResult = HttpStatusCode.NotFound)]
    [TestCase("3/patch/game_data.zedivo3d", ExpectedResult = HttpStatusCode.NotFound)]
    [TestCase("-7/ui.zedivo3d", ExpectedResult = HttpStatusCode.NotFound)]
    [TestCase("7/builtin.bundle", ExpectedResult = HttpStatusCode.NotFound)]
    [TestCase("7/..%2Fbundles.stamp", ExpectedResult = HttpStatusCode.NotFound)]
    public async Task<HttpStatusCode> ServesOnlyWhatWasPublished(string path) => (await s_http.GetAsync($"{Root}/{path}")).StatusCode;

    [Test]
    public async Task ClipsARangeAtTheEnd()
    {
        byte[] file = BuiltTables;
        // Ranges include their last byte, so this asks for one byte more than there is. Of a file
        // of 2000 bytes it asks 500-2000 and must get 500-1999, which are 1500 bytes.
        var request = new HttpRequestMessage(HttpMethod.Get, $"{Root}/7/patch/{s_tables.Name}")
            { Headers = { Range = new RangeHeaderValue(500, file.Length) } };
        HttpResponseMessage reply = await s_http.SendAsync(request);
        Assert.That(reply.Content.Headers.ContentRange?.ToString(), Is.EqualTo($"bytes 500-{file.Length - 1}/{file.Length}"));
        Assert.That(await reply.Content.ReadAsByteArrayAsync(), Is.EqualTo(file[500..]));
    }

    /// <summary>Each takes a file besides its connection, and a process that has no more of them ends.</summary>
    [Test]
    public async Task DownloadsWaitWhereTheyWouldTakeTooManyFiles()
    {
        // The limit counts by address, so filling the server takes several. The second wait below
        // ends only if the shares of these five together reach MOST_AT_ONCE; whoever changes
        // either limit has to check this number.
        IPAddress[] outside = [.. Enumerable.Range(2, 5).Select(OtherAddress.Require)];
        List<TcpClient> slow = [];
        try
        {
            AskFor(ContentFiles.MOST_OF_ADDRESS + 10, outside[0]);
            // Ten more ask than may be served, so the count must stop at the limit.
            Until(() => CountBegun() == ContentFiles.MOST_OF_ADDRESS);
            Assert.That((await Download()).StatusCode, Is.EqualTo(HttpStatusCode.OK), "others don't wait for one who takes many");

            foreach (IPAddress address in outside[1..])
                AskFor(ContentFiles.MOST_OF_ADDRESS + 10, address);
            Until(() => CountBegun() == ContentFiles.MOST_AT_ONCE);
            Task<HttpResponseMessage> next = Download();
            // That something doesn't happen can't be waited for, so the surplus requests get half
            // a second to begin wrongly.
            await Task.Delay(500);
            Assert.That((CountBegun(), next.IsCompleted), Is.EqualTo((ContentFiles.MOST_AT_ONCE, false)));

            // Closing the slow connections frees their places, and the waiting download must then
            // finish without being asked again.
            slow.ForEach(client => client.Dispose());
            Assert.That((await next).StatusCode, Is.EqualTo(HttpStatusCode.OK));
        }
        finally
        {
            // Closes the connections also when a check above has failed; disposing a client twice
            // does no harm.
            slow.ForEach(client => client.Dispose());
        }

        Task<HttpResponseMessage> Download() => s_http.GetAsync($"{Root}/7/patch/{s_tables.Name}");

        // A client whose download has begun has bytes to read. They stay unread, so it goes on
        // being counted.
        int CountBegun() => slow.Count(client => client.Available > 0);

        // The bundle is larger than what systems keep for a connection, and nobody reads it.
        void AskFor(int count, IPAddress from)
        {
            for (int i = 0; i < count; i++)
            {
                // Bound to the given address, with port 0 for any free port. The small buffer is
                // set before connecting, so that little of the bundle fits and the download stays
                // unfinished.
                var client = new TcpClient(new IPEndPoint(from, 0)) { ReceiveBufferSize = 4096 };
                // Listed before it connects, so it is disposed even if connecting fails.
                slow.Add(client);
                client.Connect(m_host.Address);
                client.GetStream().Write(Encoding.ASCII.GetBytes(
                    $"GET /assetbundles/{ContentLayout.Platform}/7/sounds.zedivo3d HTTP/1.1\r\nHost: {m_host.Address}\r\n\r\n"));
            }
        }
    }

    [TestCase(typeof(RemoteFile))]
    [TestCase(typeof(FleetwebRemoteFile))]
    public void ATransferReplacesAStaleFileAndReportsAMissingOne(Type kind)
    {
        string final = Path.Combine(App.savePath, "tables");
        // As long as the right file but all zeros, so its length can't give it away as stale.
        File.WriteAllBytes(final, new byte[BuiltTables.Length]);
        Assert.That(Fetch(7).CurrentState, Is.EqualTo(RemoteFileBase.State.Downloaded));
        Assert.That(File.ReadAllBytes(final), Is.EqualTo(BuiltTables));
        Assert.That(Fetch(7, getInfoOnly: true).CurrentState, Is.EqualTo(RemoteFileBase.State.Downloaded));
        // The host serves only version 7, so the same file under 3 is missing.
        Assert.That(Fetch(3).LastErrorMessage, Is.EqualTo("404"));

        IRemoteFile Fetch(int version, bool getInfoOnly = false)
        {
            // Both kinds must keep a constructor with these three strings, as it is found only at
            // run time.
            var file = (IRemoteFile)Activator.CreateInstance(kind, final, Path.Combine(App.cachePath, "tables"),
                $"{Root}/{version}/patch/{s_tables.Name}")!;
            file.Download(getInfoOnly);
            // Download returns before the transfer is over, so the state may be read only after
            // this wait.
            Until(() => !file.Downloading);
            return file;
        }
    }

    [Test]
    public void TheRealClientStartsFromTheServerAndFindsANewVersionAtItsNextStart()
    {
        // The client is started as a process and asks for its own version, so the host must serve
        // that one instead of CLIENT.
        int client = VersionNumber.ClientVersion;
        string published = Path.Combine(App.cachePath, "published");
        using HttpPort host = ContentHost.Start(new ContentFiles(published, App.bundlePath, client), port: 0);
        Assert.That(Start(), Is.EqualTo((0, $"client {VersionNumber.ClientVersionString}, content 1")));
        // The host keeps running and has to find the new version by itself. Before this, nothing
        // is published and the client reports content 1.
        Builder.PublishVerb.Publish(App.bundlePath, published, client, client + 1);
        Assert.That(Start(), Is.EqualTo((0, $"client {VersionNumber.ClientVersionString}, content {client + 1}")));

        (int, string) Start()
        {
            (int code, string[] lines) = Programs.Run(
                "Client", "--http-content", "--server", $"{host.Address}", "--run", "version");
            // The version is the last line the client prints; whatever it writes before that is
            // ignored.
            return (code, lines[^1]);
        }
    }

    [Test]
    public void ARunningGameReloadsIntoThePublishedVersion()
    {
        int client = VersionNumber.ClientVersion;
        using HttpPort host = ContentHost.Start(new ContentFiles(m_published.FullName, App.bundlePath, client), port: 0);
        Switches.Set("--http-content");
        NetConfig.Instance.UseLocalServer($"{host.Address}");
        BundleManager bundles = BundleManager.Instance;
        // A fresh configuration, so that no version left by another test takes part.
        GameConfig.Current = new GameConfig();
        try
        {
            Assert.That(Reload(), Is.EqualTo(1));
            // Two in a row, so that the second reload starts from a version that was itself
            // downloaded.
            foreach (int version in new[] { client + 1, client + 2 })
            {
                Builder.PublishVerb.Publish(App.bundlePath, m_published.FullName, client, version);
                Assert.That(Reload(), Is.EqualTo(version));
            }

            // Nothing newer is published yet, so the version stays, nothing is announced and the
            // list is emptied.
            Assert.That(LoadScene(BundleType.Config), Is.EqualTo((client + 2, false, 0)));
            Builder.PublishVerb.Publish(App.bundlePath, m_published.FullName, client, client + 3);
            Assert.That(
                LoadScene(BundleType.UI_RemoteOfferTextures), Is.EqualTo((client + 2, false, 1)), "other bundles wait for a mission");
            // With Config in the list the new version is taken up and announced, although a scene
            // was loaded just as before.
            Assert.That(LoadScene(BundleType.Config), Is.EqualTo((client + 3, true, 0)));
            // The bundle in use must be the file in the save directory, not the one in
            // App.bundlePath.
            Assert.That(bundles.TryGetAssetBundle(BundleType.UI_RemoteOfferTextures, out Bundle? offers) ? offers.file
                : "", Does.StartWith(App.savePath));
        }
        finally
        {
            // The manager and the configurations are shared by the whole process, so what this
            // test loaded and set is undone for the tests after it.
            bundles.Unload(BundleType.Config, true);
            bundles.Unload(BundleType.UI_RemoteOfferTextures, true);
            EngineObject.DestroyNow(NetConfig.Instance);
            GameConfig.Current = new GameConfig();
        }

        (int Version, bool IsAnnounced, int Waiting) LoadScene(BundleType update)
        {
            // Cleared first, so that only the given bundle decides what the scene change does, not
            // one still waiting from an earlier call.
            bundles.BundlesToUpdate.Clear();
            bundles.BundlesToUpdate.Add(update);
            TaskBase loading = new LoadSceneTask("empty", dontReload: false).Run();
            Until(() => loading.HasFinished);
            return (GameConfig.Current.bundleVersion, bundles.NewBundlesAvailable, bundles.BundlesToUpdate.Count);
        }

        int Reload()
        {
            // Gives the reload a bundle to update besides the change of version.
            bundles.BundlesToUpdate.Add(BundleType.UI_RemoteOfferTextures);
            Routine reload = bundles.Reload();
            Until(() => reload.done);
            return GameConfig.Current.bundleVersion;
        }
    }
}
