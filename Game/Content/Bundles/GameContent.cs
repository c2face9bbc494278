namespace Game.Content;

/// <summary>The two ways to get at the content: the game's, over some frames and with downloads, and everybody else's, at once.</summary>
public static class GameContent
{
    private static bool s_refreshDue;

    /// <summary>
    /// Tells the design tables of two builds apart. Empty while nobody knows: before they are built, and where the server's are fetched.
    /// </summary>
    public static string TablesSum =>
        BundleManager.HTTP ? "" : Convert.ToHexString(SideFile.Read(BundleManager.GetPath(BundleType.GameData)));

    private static BundleManager Bundles => BundleManager.Instance;

    private static IEnumerable<BundleType> AllButScenes =>
        BundleManager.Bundles.Where(bundle => bundle.Group != BundleGroup.Scenes).Select(bundle => bundle.Type);

    /// <summary>Opens every bundle but those of scenes and loads all tables and texts. What is loaded already costs nothing.</summary>
    /// <exception cref="IOException">A bundle is missing or damaged.</exception>
    public static void Load(Language language = Language.English)
    {
        TextStorage.AvailableLoadFromAsset = false;
        foreach (BundleType type in AllButScenes)
        {
            if (!Bundles.Open(type))
                throw new IOException($"{BundleManager.GetPath(type)} is missing or damaged; ./play and ./test build it.");
        }
        LoadTablesAndTexts(language);
    }

    /// <summary>
    /// The same as steps of a routine, after bringing the downloaded bundles up to date.
    /// A bundle that won't open is named on the screen, and the steps wait until a retry succeeds.
    /// </summary>
    /// <param name="language">The one in the options; English stands in when none was chosen.</param>
    public static IEnumerator Start(Language language)
    {
        TextStorage.AvailableLoadFromAsset = false;
        TextStorage.ChosenLanguage = language = TextStorage.ActiveLanguages.Contains(language) ? language : Language.English;
        GameConfig.Current = GameConfig.ReadDefault();
        GameConfig.Current.bundleVersion = VersionNumber.ClientVersion;

        if (Invitation.Address is { } server)
            NetConfig.Instance.UseLocalServer(server);
        if (BundleManager.HTTP)
            yield return WaitForLocalServer();

        BundleDownloader downloader = BundleDownloader.Instance;
        yield return downloader.ProcessGameConfig();
        yield return downloader.DownloadAndDispose(true, 0, BundleManager.HTTP || RuntimeApplication.IsWeb,
            BundleDownloader.PackType.GameData, BundleDownloader.PackType.UI, BundleDownloader.PackType.RemoteOffers,
            BundleDownloader.PackType.Other);

        GameCore.InitGameTask.Log("load bundles");
        BundleType[] types = [.. AllButScenes, BundleType.Scene_UICore];
        Routine[] loadings = [.. types.Select(type => Bundles.Load(type))];
        yield return Wait.While(() => !loadings.All(loading => loading.done));
        foreach (BundleType type in types)
            yield return LoadBundle(type);

        LoadTablesAndTexts(language);
        OriginalHeroNames.Init();
        Assets.reloaded -= OnReloaded;
        Assets.reloaded += OnReloaded;
        App.quitting -= BundleDownloader.Shutdown;
        App.quitting += BundleDownloader.Shutdown;
    }

    /// <summary>Opens the bundle that holds the scene, where one does.</summary>
    public static IEnumerator LoadSceneBundle(string sceneName)
    {
        if (BundleManager.GetSceneBundleType(sceneName) is var type and not BundleManager.InvalidType)
            yield return LoadBundle(type);
    }

    /// <summary>Opens one bundle, asking the player for a retry as long as that fails.</summary>
    public static IEnumerator LoadBundle(BundleType type)
    {
        if (Bundles.GetState(type) != BundleManager.State.Success)
            yield return Bundles.Load(type);
        while (Bundles.GetState(type) != BundleManager.State.Success)
        {
            bool clicked = false;
            ContentDownloadingWindow.Instance.ShowBundleError(BundleManager.GetBundleData(type)!.Name, () => clicked = true);
            yield return Wait.While(() => !clicked);
            yield return Bundles.Load(type);
            ContentDownloadingWindow.Instance.Hide();
        }
    }

    // Its address is known only once it runs, and no other window can tell of its failure before the content is there.
    private static IEnumerator WaitForLocalServer()
    {
        while (Connection.LocalServer is { Address: null } server)
        {
            // The usual message waits for the interface, which lies on that server.
            if (server.HasFailed && ContentDownloadingWindow.Shown is not { DialogWindowActive: true })
                ContentDownloadingWindow.Instance.ShowError(server.FailureText, server.Repeat);
            yield return null;
        }
    }

    private static void OnReloaded(string path)
    {
        // One saved text changes a file in every language; all is read anew once, when the last of them is in.
        if (s_refreshDue || !(path.StartsWith(DataLoader.ResourcesPath + "data/") || path.StartsWith(TextStorage.LocalizationPath)))
            return;

        s_refreshDue = true;
        Bundles.AddLateUpdateCallback(() =>
        {
            s_refreshDue = false;
            DesignData.LoadAll();
            TextStorage.RefreshData();
        });
    }

    private static void LoadTablesAndTexts(Language language)
    {
        DesignData.LoadAll();
        RemoteContent remote = RemoteContent.Load().Date(TimeManager.CurrentTimeGMT0);

        // A run without a window repeats itself on any day, so no live event may change its drops and gains.
        if (App.headless)
            remote.General.GameplayEventsData = new GameplayEventsData();
        remote.Install();
        TextStorage.Language = language;
    }
}
