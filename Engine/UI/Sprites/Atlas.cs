namespace Engine;

/// <summary>Named sprites on one texture. Several atlases may share the texture, and with it their draw calls.</summary>
public sealed class Atlas(Texture? page, float unitsPerPixel, IEnumerable<SpriteData> sprites) : Asset
{
    /// <summary>The folder of the built-in bundle in which atlases lie.</summary>
    public const string FOLDER = "ui/atlases/";

    /// <summary>Ends the name of an atlas's twin of double size, which answers for it in a window that has the pixels.</summary>
    public const string LARGE = "@2";

    /// <summary>Ends the name of a sprite's <see cref="SpriteData.sheen"/>.</summary>
    private const string SHEEN = "-sheen";

    private const float LARGE_BELOW_UNITS_PER_PIXEL = 0.85f;

    private static readonly Dictionary<string, Atlas?> s_named = new(StringComparer.OrdinalIgnoreCase);
    private static Bundle? s_namedIn;

    private Dictionary<string, SpriteData> m_sprites = ByName(sprites);

    static Atlas() => Screen.resized += () =>
    {
        foreach ((string name, Atlas? atlas) in s_named)
            atlas.Alive()?.ChooseSize(name, waits: true);
    };

    /// <summary>An atlas that answers in place of this one.</summary>
    public Atlas? replacement { get; set; }
    public Texture? texture => replacement is null ? page : replacement.texture;

    /// <summary>Canvas units per pixel of the page.</summary>
    public float pixelSize => replacement?.pixelSize ?? unitsPerPixel;

    /// <summary>Null: the interface's own.</summary>
    public Material? material { get => replacement is null ? field : replacement.material; set; }
    public IEnumerable<string> spriteNames => replacement?.spriteNames ?? m_sprites.Keys;

    /// <summary>Counts how often any atlas has changed its sprites.</summary>
    internal static int revision { get; private set; }

    private static bool wantsLarge => UiRoot.unitsPerPixel < LARGE_BELOW_UNITS_PER_PIXEL;

    /// <summary>The built-in atlas of that name, or null.</summary>
    public static Atlas? Named(string name)
    {
        if (!ReferenceEquals(s_namedIn, Assets.builtIn))
            s_named.Clear();
        s_namedIn = Assets.builtIn;
        if (!s_named.TryGetValue(name, out Atlas? atlas) || atlas is { exists: false })
            (s_named[name] = atlas = Assets.BuiltIn<Atlas>(FOLDER + name))?.ChooseSize(name, waits: false);
        return atlas;
    }

    /// <summary>Has workers decode the pages of built-in atlases that will be wanted soon; each takes about a tenth of a second.</summary>
    public static void DecodeAhead(params string[] names)
    {
        foreach (string path in names.SelectMany(name => wantsLarge ? new[] { name, name + LARGE } : [name])
            .Select(name => $"{FOLDER}{name}.atlas"))
        {
            if (Assets.builtIn is not { } bundle || !bundle.Has(path))
                continue;
            using var reader = new BinaryReader(new MemoryStream(bundle.ReadBytes(path)));
            bundle.DecodeAhead(reader.ReadString());
        }
    }

    /// <summary>Finds a sprite by its whole name, "atlas/sprite".</summary>
    public static (Atlas atlas, SpriteData data)? Locate(string wholeName)
    {
        int slash = wholeName.IndexOf('/');
        return slash > 0 && Named(wholeName[..slash]) is { } atlas && atlas.Get(wholeName[(slash + 1)..]) is { } data
            ? (atlas, data) : null;
    }

    public SpriteData? Get(string sprite) => replacement is null ? m_sprites.GetValueOrDefault(sprite) : replacement.Get(sprite);

    /// <summary>The texture coordinates of a sprite.</summary>
    public Rect UvOf(SpriteData sprite)
    {
        float width = texture?.width ?? 1, height = texture?.height ?? 1;
        return new Rect(sprite.area.x / width, 1 - sprite.area.yMax / height, sprite.area.width / width, sprite.area.height / height);
    }

    /// <summary>The bytes of a bundle entry.</summary>
    /// <param name="page">The path of the texture, whose colours are multiplied by their alpha.</param>
    public static byte[] Pack(string page, float unitsPerPixel, IReadOnlyCollection<SpriteData> sprites)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(page);
        writer.Write(unitsPerPixel);
        writer.Write(sprites.Count);
        foreach (SpriteData sprite in sprites)
        {
            writer.Write(sprite.name);
            foreach (Vector4 four in (Vector4[])[new(sprite.area.x, sprite.area.y, sprite.area.width, sprite.area.height),
                sprite.border, sprite.padding])
            {
                for (int i = 0; i < 4; i++)
                    writer.Write(four[i]);
            }
        }
        return bytes.ToArray();
    }

    internal static IEnumerable<string> WholeNames() => Assets.Paths(AssetKind.Atlas)
        .Select(path => Path.GetFileNameWithoutExtension(path))
        .Where(name => !name.EndsWith(LARGE))
        .SelectMany(name => Named(name)?.spriteNames.Select(sprite => $"{name}/{sprite}") ?? []);

    private static Dictionary<string, SpriteData> ByName(IEnumerable<SpriteData> sprites)
    {
        var named = sprites.ToDictionary(sprite => sprite.name, StringComparer.OrdinalIgnoreCase);
        foreach ((string name, SpriteData sprite) in named)
        {
            if (name.EndsWith(SHEEN, StringComparison.Ordinal))
                named.GetValueOrDefault(name[..^SHEEN.Length])?.sheen = sprite;
        }
        return named;
    }

    /// <param name="waits">Until the page is decoded, or what is on the screen would vanish for a moment.</param>
    private void ChooseSize(string known, bool waits)
    {
        Atlas? large = wantsLarge ? Assets.BuiltIn<Atlas>(FOLDER + known + LARGE) : null;
        revision += ReferenceEquals(large, replacement) ? 0 : 1;
        replacement = large;

        // Windows are built behind a loading screen; their first draw may come in mid-battle.
        if (!Backend.headless && (waits || texture is not { isLate: true }))
            texture?.Upload();
    }

    private sealed class Reader() : AssetReader(AssetKind.Atlas, typeof(Atlas))
    {
        public override EngineObject Make(object decoded, string path, ContentReport report)
        {
            using var reader = new BinaryReader(new MemoryStream((byte[])decoded));
            string pagePath = reader.ReadString();
            Texture page = Assets.Find<Texture>(pagePath) ?? throw new ContentException($"its page \"{pagePath}\" is missing");
            page.mipmaps = true;
            page.premultiplied = true;
            Assets.Hold(page);
            return new Atlas(page, reader.ReadSingle(), [.. Enumerable.Range(0, reader.ReadInt32()).Select(_ => ReadSprite())]);

            Vector4 Four() => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());

            SpriteData ReadSprite()
            {
                string name = reader.ReadString();
                Vector4 area = Four();
                return new SpriteData { name = name, area = new Rect(area.x, area.y, area.z, area.w), border = Four(), padding = Four() };
            }
        }

        public override bool Reload(EngineObject living, object decoded, string path, ContentReport report)
        {
            ((Atlas)living).m_sprites = ((Atlas)Make(decoded, path, report)).m_sprites;
            revision++;
            return true;
        }
    }
}
