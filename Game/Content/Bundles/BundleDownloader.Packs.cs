/*
 * Sorts the game's bundles into packs and gives each pack the remote files that fetch them.
 * CreatePacks builds the table for a BundleDownloader, and each Pack turns its types into records
 * and the records into files, so slot i means the same bundle in all three arrays. A file's
 * address holds a content version and is worked out when the file is created, so UpdateUrls or
 * Reset must run after GameConfig.Current changes. A new configuration lands beside the stored one
 * until Commit moves it into place.
 */
using static Game.Content.BundleType;

namespace Game.Content;

// Which bundles are downloaded together, and from where.
public sealed partial class BundleDownloader
{
    /// <summary>
    /// The numbers are also the order of a download: DownloadAndDispose walks Enum.GetValues, which
    /// sorts by value, so Config comes first and Other goes ahead of the episodes.
    /// </summary>
    public enum PackType
    {
        Config = 0, GameData = 1, UI = 2, RemoteOffers = 3, Other = 4,
        Episode_02 = 5, Episode_03 = 6, Episode_04 = 7, Episode_05 = 8, Episode_06 = 9, Episode_07 = 10, Episode_08 = 11,
        Battle_02 = 12, Battle_Arena = 13, Battle_Crusade = 14, Battle_Crusade2 = 15, Destroyer = 16, Minigames = 17,
    }

    /// <summary>Asked anew for every address, since the local server reports its port only after it has started.</summary>
    private static string UrlBase => FixUrl(NetConfig.Instance.GetCurrentConfig(VersionNumber.AppSign).ContentAddress);

    /// <summary>A page that came over HTTPS may load nothing over plain HTTP.</summary>
    public static string FixUrl(string url) =>
        RuntimeApplication.IsWeb && App.dataPath.StartsWith("https://", StringComparison.Ordinal) && new Uri(url) is var address
            ? $"https://{address.Host}{address.AbsolutePath}"
            : url;

    /// <summary>
    /// Linux is what remains when no test holds, so a system that isn't listed gets that name too.
    /// </summary>
    public static string GetPlatformName() =>
        OperatingSystem.IsWindows() ? "Windows"
        : OperatingSystem.IsIOS() ? "iOS"
        : OperatingSystem.IsAndroid() ? "Android"
        : OperatingSystem.IsBrowser() ? "WebGL"
        : OperatingSystem.IsTvOS() ? "tvOS"
        : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    /// <summary>
    /// The order counts where a bundle is in two packs: Scene_Battle_02 is in both crusade packs,
    /// and GetPackType takes the first, Battle_Crusade.
    /// </summary>
    private static OrderedDictionary<PackType, Pack> CreatePacks()
    {
        var packs = new OrderedDictionary<PackType, Pack>
        {
            [PackType.Config] = new(BundleType.Config),
            [PackType.GameData] = new(Localization, GameData),
            [PackType.UI] = new(UI_OfferTextures, UI_Textures, UI_Objects, Scene_UICore),
            [PackType.RemoteOffers] = new(UI_RemoteOfferTextures),
            [PackType.Episode_02] = new(Scene_Campaign_02),
            [PackType.Episode_03] = new(Scene_Campaign_03),
            [PackType.Episode_04] = new(Scene_Campaign_04),
            [PackType.Episode_05] = new(Scene_Campaign_05),
            [PackType.Episode_06] = new(Scene_Campaign_06),
            [PackType.Episode_07] = new(Scene_Campaign_07),
            [PackType.Episode_08] = new(Scene_Campaign_08),
            [PackType.Battle_02] = new(Scene_Battle_04),
            [PackType.Battle_Arena] = new(Scene_Battle_01),
            [PackType.Battle_Crusade] = new(Scene_Crusade, Scene_Battle_02, Scene_Battle_05),
            [PackType.Battle_Crusade2] = new(Scene_CrusadeEvent, Scene_Battle_02, Scene_Battle_05),
            [PackType.Destroyer] = new(Scene_Destroyer, Scene_Battle_Destroyer),
            [PackType.Minigames] = new(Scene_Flappy, Scene_MaintenanceMinigame, Scene_Adventure_01),
        };
        // Must come last, since it takes what the packs above left over, such as Sounds or
        // Scene_Campaign_01. A new row in the bundle table lands here unless a pack names it.
        packs[PackType.Other] = new([.. BundleManager.UsedBundleTypes.Except(packs.Values.SelectMany(pack => pack.Types))]);
        return packs;
    }

    /// <summary>Bundles that are downloaded together. Only those that the content server serves fill their slots.</summary>
    public sealed class Pack
    {
        // The configuration is fetched at every start, beside the last good one, which stays until the new one is whole.
        private const string INCOMING = ".new";

        public Pack(params BundleType[] types)
        {
            Types = types;
            // Null marks a bundle that lies with the game's own files. Without the http-content
            // switch every slot is null; with it, the UI pack still has four null slots, since
            // none of its bundles is patchable.
            Bundles = [.. types.Select(type => BundleManager.GetBundleData(type) is { Http: true } record ? record : null)];
            Files = [.. Bundles.Select(CreateFile)];
        }

        public BundleType[] Types { get; }
        public BundleManager.BundleData?[] Bundles { get; }
        public IRemoteFile?[] Files { get; private set; }

        public int TotalFiles => Filled.Count();
        public int DownloadedFiles => Filled.Count(file => file.CurrentState == RemoteFileBase.State.Downloaded);
        /// <summary>
        /// A failed file counts as in progress too, as only Null and Downloaded are left out.
        /// </summary>
        public bool InProgress =>
            Filled.Any(file => file.CurrentState is not (RemoteFileBase.State.Null or RemoteFileBase.State.Downloaded));
        /// <summary>
        /// A pack without remote files is downloaded from the outset, as 0 equals 0.
        /// </summary>
        public bool Downloaded => DownloadedFiles == TotalFiles;
        public bool Failed => Filled.Any(file => file.CurrentState == RemoteFileBase.State.Fail);

        /// <summary>The mean over the files that are receiving.</summary>
        public int BytesPerSecond => (int)Filled
            .Where(file => file.CurrentState == RemoteFileBase.State.DownloadChunk)
            .Select(file => file.GetBytesPerSecond())
            .DefaultIfEmpty()
            .Average();

        /// <summary>
        /// Reads Files at each use, so the counts follow a Reset, while a loop already under way
        /// stays with the array it began on.
        /// </summary>
        private IEnumerable<IRemoteFile> Filled => Files.OfType<IRemoteFile>();

        /// <summary>
        /// A patchable bundle follows the content version where that is ahead of the client's; all others stay with the client's.
        /// </summary>
        public static string CreateUrl(BundleManager.BundleData bundleData, int baseVersion, int patchVersion) =>
            $"{UrlBase}/{ContentLayout.PathOf(bundleData, bundleData.Patchable ? patchVersion : baseVersion)}";

        /// <summary>
        /// True means that the pack holds the type, not that there is a file: UI_Textures in the UI
        /// pack gives true and null.
        /// </summary>
        public bool TryGetFile(BundleType type, out IRemoteFile? file)
        {
            int slot = Array.IndexOf(Types, type);
            file = slot >= 0 ? Files[slot] : null;
            return slot >= 0;
        }

        public void UpdateUrls()
        {
            // The pairs match by slot, and a file exists only where its record does, which is why
            // the record can't be null here.
            foreach ((BundleManager.BundleData? record, IRemoteFile? file) in Bundles.Zip(Files))
                file?.ChangeUrl(CurrentUrl(record!));
        }

        public void Reset()
        {
            // Dispose first: once Files is replaced, the pack has no way left to reach the old
            // ones.
            DisposeAllFiles();
            Files = [.. Bundles.Select(CreateFile)];
        }

        public void DisposeAllFiles()
        {
            foreach (IRemoteFile file in Filled)
                file.Dispose();
        }

        /// <summary>Downloads the files one by one, without a window, and stops at the first that fails.</summary>
        public IEnumerator Download()
        {
            foreach (IRemoteFile file in Filled)
            {
                // The file may already be under way. Wait for that, and start it only if it then
                // failed or never began; one that has arrived is passed over.
                yield return Wait.While(() => file.Downloading);
                if (file.CurrentState is RemoteFileBase.State.Fail or RemoteFileBase.State.Null)
                    file.Download(getInfoOnly: false);
                yield return Wait.While(() => file.Downloading);
                if (file.CurrentState != RemoteFileBase.State.Downloaded)
                    yield break;
            }
            // Reached only when all files have arrived, so after a failure the stored bundle stays
            // as it was.
            Commit();
        }

        /// <summary>Puts what was downloaded beside its bundle in that bundle's place.</summary>
        internal void Commit()
        {
            // Only the configuration is saved under the suffix: config.zedivo3d.new replaces
            // config.zedivo3d. The existence test lets a second call pass once the file has been
            // moved.
            foreach (string path in Filled.Select(file => file.LocalPath).Where(path => path.EndsWith(INCOMING) && File.Exists(path)))
                SideFile.MoveWith(path, path[..^INCOMING.Length]);
        }

        /// <summary>
        /// With client 120 and content 125 a patchable bundle comes from 125; with content 118 it
        /// comes from 120, so content never falls behind the client.
        /// </summary>
        private static string CurrentUrl(BundleManager.BundleData record) =>
            CreateUrl(record, VersionNumber.ClientVersion, Math.Max(VersionNumber.ClientVersion, GameConfig.Current.bundleVersion));

        private static IRemoteFile? CreateFile(BundleManager.BundleData? record) => record is null ? null : RemoteFiles.CreateFile(
            $"{App.savePath}/{record.Name}{(record.Type == BundleType.Config ? INCOMING : "")}",
            $"{App.cachePath}/{record.Name}",
            CurrentUrl(record));
    }
}
