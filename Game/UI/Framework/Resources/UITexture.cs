namespace Game.UI;

/// <summary>A picture that is chosen by name: its path below <c>Content/ui/textures</c>, without the extension.</summary>
public class UITexture : Picture
{
    public const string NoTextureName = "no_texture";

    /// <summary>Drawings and photographs.</summary>
    private static readonly string[] s_extensions = [".png", ".jpg"];

    /// <summary>
    /// What is packed with the offers. An event's ships have the same pictures as those on sale, which lie there only once.
    /// </summary>
    private static readonly string[] s_offerFolders = ["offers/", "Incredible_Ship/"];

    private static readonly HashSet<string> s_reported = [];
    private static int s_pathsRevision;

    [Serialize] private string mTextureName = "";
    private int m_pathRevision;

    public static IReadOnlyList<string> TexturePaths { get; private set; } = [];

    /// <summary>A name that no picture has shows <see cref="NoTextureName"/>, and so does the empty one.</summary>
    public string? textureName
    {
        get => mTextureName;
        set
        {
            value = string.IsNullOrEmpty(value) ? NoTextureName : value;
            if (value == mTextureName)
                return;

            mTextureName = value;
            UpdateTexture();
        }
    }

    /// <summary>Lets go of the picture while hidden: for large ones that are seldom seen.</summary>
    [Serialize] public bool unloadOnDisable { get; set; }

    public static void SetTexturePath(string[] texturePaths)
    {
        TexturePaths = texturePaths;
        s_pathsRevision++;
    }

    public static bool IsTextureExist(string? textureName) => PathOf(textureName) is not null;

    public static Texture? LoadTexture(string textureName) =>
        DataLoader.LoadAsset<Texture>(GetTextureBundle(textureName), PathOf(textureName));

    public static BundleType GetTextureBundle(string textureName) =>
        !s_offerFolders.Any(folder => textureName.StartsWith(folder, StringComparison.OrdinalIgnoreCase)) ? BundleType.UI_Textures
        : textureName.Contains("/remote/", StringComparison.OrdinalIgnoreCase) ? BundleType.UI_RemoteOfferTextures
        : BundleType.UI_OfferTextures;

    protected override void OnEnable()
    {
        if (!mainTexture)
            UpdateTexture();
    }

    protected override void OnDisable()
    {
        if (unloadOnDisable && mTextureName.Length > 0)
            mainTexture = null;
    }

    protected override void OnRefresh()
    {
        if (m_pathRevision != s_pathsRevision)
            UpdateTexture();
    }

    // The configuration writes some names with a backslash.
    private static string? PathOf(string? textureName) => string.IsNullOrEmpty(textureName) ? null : TexturePaths
        .SelectMany(folder => s_extensions.Select(extension => $"{folder}/{textureName.Replace('\\', '/')}{extension}"))
        .FirstOrDefault(path => DataLoader.AssetExist(GetTextureBundle(textureName), path));

    private void UpdateTexture()
    {
        m_pathRevision = s_pathsRevision;
        if (mTextureName.Length == 0 || TexturePaths.Count == 0)
            return;

        Texture? found = LoadTexture(mTextureName);
        if (!found && s_reported.Add(mTextureName))
            KzLog.Warning($"There is no picture \"{mTextureName}\"");
        mainTexture = found ?? LoadTexture(NoTextureName);
    }
}
