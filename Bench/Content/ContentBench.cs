/*
 * Times the opening of bundles, the loading of tables and texts, and a download from a host in the
 * same process. Run reopens the real bundles first, then calls MeasureTexts and MeasureTransfer,
 * which work on made-up data. MeasureTexts swaps the global text loader for OneFile and has to put
 * the real one back. MeasureTransfer serves random bytes under the name of the ships bundle, so
 * that the usual paths lead to them. Both set a plain library solution beside the game's own code.
 */
using Server;

namespace Bench;

/// <summary>What start-up spends on bundles, tables and texts, and how fast a large download is.</summary>
public sealed class ContentBench : IBenchmark
{
    private const int TEXTS = 5000;
    /// <summary>
    /// 64 &lt;&lt; 20 is 67,108,864 bytes. The extra byte leaves a last range of a single byte for
    /// any range size that divides 64 MiB.
    /// </summary>
    private const int TRANSFER_BYTES = (64 << 20) + 1;

    public string Name => "Content";

    public void Run(Report report)
    {
        BundleManager bundles = BundleManager.Instance;
        BundleType[] types = [.. BundleManager.Bundles.Where(bundle => bundle.Group != BundleGroup.Scenes).Select(bundle => bundle.Type)];
        GameContent.Load();
        report.Measure("open all bundles but scenes", () => Array.ForEach(types, Reopen), "1 s");
        report.Measure("all tables and texts", () =>
        {
            // Both bundles are reopened in every run, so the figure covers opening them as well as
            // reading what they hold.
            Reopen(BundleType.GameData);
            Reopen(BundleType.Localization);
            DesignData.LoadAll();
            TextStorage.RefreshData();
        }, "0.3 s");

        MeasureTexts(report);
        MeasureTransfer(report);

        void Reopen(BundleType type)
        {
            // Closed together with the objects loaded from it, so that the next opening starts
            // afresh.
            bundles.Unload(type, unloadAllLoadedObjects: true);
            bundles.Open(type);
        }
    }

    private static void MeasureTexts(Report report)
    {
        var random = new Random(1);
        // The number n keeps the keys distinct, which ToDictionary below demands, since it throws
        // on a duplicate. The random window number in front puts them out of order, and the fixed
        // seed gives the same file in every run.
        string file =
            string.Concat(Enumerable.Range(0, TEXTS).Select(n => $"Window{random.Next(200)}_Text{n}\tA line of about the usual length.\n"));
        ITextStorageLoader real = TextStorage.Loader;
        TextStorage.Loader = new OneFile(file);
        report.Measure("load 5,000 common texts in no order", TextStorage.RefreshData, "0.3 s");
        report.Measure("the same lines into a plain dictionary", () => file.Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(line => line.Split('\t', 2)).ToDictionary(pair => pair[0], pair => pair[1]));
        // The loader has to be back before the refresh, which then replaces the made-up texts with
        // the real ones.
        TextStorage.Loader = real;
        TextStorage.RefreshData();
    }

    private static void MeasureTransfer(Report report)
    {
        BundleManager.BundleData bundle = BundleManager.GetBundleData(BundleType.Ships)!;
        string served = Path.Combine(SafeFile.Folder(Path.Combine(App.cachePath, "served")), bundle.Name);
        byte[] bytes = new byte[TRANSFER_BYTES];
        new Random(1).NextBytes(bytes);
        File.WriteAllBytes(served, bytes);
        // Computed from the finished file, so it must follow the writing of the bytes.
        SideFile.Write(served, SideFile.Compute(served));

        using HttpPort host = ContentHost.Start(new ContentFiles(App.savePath, Path.GetDirectoryName(served)!, 1), port: 0);
        // Port 0 lets the system pick a free port, so the address is known only once the host has
        // started.
        string url = $"http://{host.Address}/assetbundles/{ContentLayout.PathOf(bundle, 1)}";
        string local = Path.Combine(App.savePath, bundle.Name);
        report.Measure("download 64 MiB in ranges and check its SHA-256", () =>
        {
            // Removes the result of the previous run, so that the whole file is fetched again.
            SideFile.DeleteWith(local);
            using var file = new RemoteFile(local, Path.Combine(App.cachePath, bundle.Name), url);
            file.Download(getInfoOnly: false);
            while (file.Downloading)
                Thread.Sleep(1);
            // The wait above ends on failure too. Throwing keeps a broken download from being
            // reported as a fast one.
            if (file.CurrentState != RemoteFileBase.State.Downloaded)
                throw new IOException($"The download failed: {file.LastError}");
        });

        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        report.Measure("HttpClient writing the same file, unchecked", () =>
        {
            File.Delete(local);
            using FileStream file = File.Create(local);
            // GetStreamAsync returns once the headers have arrived, so the body streams into the
            // file without being held in memory whole.
            http.GetStreamAsync(url).Result.CopyTo(file);
        });
    }

    private sealed class OneFile(string text) : ITextStorageLoader
    {
        public bool IsAvailableTextStorage() => true;
        public TextStorage? LoadTextStorage(string path) => null;
        /// <summary>
        /// Answers in two stages: the path of the list yields the name "all.txt", and a path that
        /// ends in that name yields the text. Other paths get an empty string.
        /// </summary>
        public string? LoadTextAsset(string path) =>
            path == TextStorage.CommonTextPathsPath ? "all.txt" : path.EndsWith("/all.txt") ? text : "";
    }
}
