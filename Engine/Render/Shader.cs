namespace Engine;

/// <summary>A program for the graphics card with its default values. Each set of keywords is compiled at its first draw.</summary>
public sealed class Shader : Asset
{
    private const string FIRES = "FIRES";

    private static readonly List<Shader> s_all = [];
    private static readonly Lock s_lock = new();

    // A variant that failed to compile stays as null, so that its error is told once.
    private readonly Dictionary<(string Keywords, bool ByFire), GpuHandle?> m_variants = [];
    private readonly Dictionary<int, Asset?> m_defaultTextures = [];

    static Shader()
    {
        Assembly assembly = typeof(Shader).Assembly;
        foreach (string resource in assembly.GetManifestResourceNames().Where(name => name.EndsWith(".shader")))
        {
            using var reader = new StreamReader(assembly.GetManifestResourceStream(resource)!);
            _ = new Shader(reader.ReadToEnd());
        }
    }

    /// <summary>Reads the text of a shader file; from then on <see cref="Find"/> knows it.</summary>
    /// <exception cref="InvalidDataException">The header or a uniform is wrong.</exception>
    public Shader(string text)
    {
        source = new ShaderSource(text);
        name = source.name;
        lock (s_lock)
            s_all.Add(this);
    }

    public int renderQueue => source.queue;

    internal static ShaderValues globals { get; } = new();
    internal ShaderSource source { get; private set; }

    /// <summary>By the name in its header: one of the engine's, or one in an open bundle.</summary>
    public static Shader? Find(string name) =>
        Known(name) ?? Assets.Paths(AssetKind.Shader).Select(Assets.Find<Shader>).FirstOrDefault(shader => shader?.source.name == name);

    public static void SetGlobal(string name, Vector4 value) => globals.Set(name, value);

    public static void SetGlobal(string name, Asset? texture) => globals.Set(name, texture);

    public static Vector4 GetGlobal(string name) =>
        globals.TryGet(ShaderValues.Id(name), out ShaderValues.Entry entry) ? entry.vector : default;

    /// <summary>Takes the place of the present program in all materials that use it.</summary>
    public void Replace(string text)
    {
        source = new ShaderSource(text);
        FreeVariants();
    }

    /// <summary>The handle of the program for keywords joined by blanks, or 0 when it doesn't compile.</summary>
    /// <param name="byFire">For what a fire lights.</param>
    internal int Program(string keywords, bool byFire = false)
    {
        if (m_variants.TryGetValue((keywords, byFire), out GpuHandle? handle) && handle?.valid != false)
            return handle?.id ?? 0;

        try
        {
            handle = new GpuHandle();
            string[] words = $"{keywords} {(byFire ? FIRES : "")}".Split(' ', StringSplitOptions.RemoveEmptyEntries);
            handle.Create(GpuKind.Program, source.Describe(words), default);
        }
        catch (GpuException error)
        {
            handle = null;
            Log.Write(LogKind.Error, $"Shader \"{source.name}\" does not compile: {error.Message}");
        }
        m_variants[(keywords, byFire)] = handle;
        return handle?.id ?? 0;
    }

    internal Asset? DefaultTexture(int id)
    {
        if (!source.defaultTextures.TryGetValue(id, out string? path))
            return null;
        if (m_defaultTextures.TryGetValue(id, out Asset? texture) && (texture is null || texture.exists))
            return texture;

        return m_defaultTextures[id] = path switch
        {
            "white" => Texture.white,
            "black" => Texture.black,
            "gray" => Texture.gray,
            _ => (Asset?)Assets.Find<Texture>(path) ?? Assets.Find<CubeTexture>(path),
        };
    }

    protected override void OnDestroy()
    {
        FreeVariants();
        lock (s_lock)
            s_all.RemoveAll(shader => ReferenceEquals(shader, this));
    }

    private static Shader? Known(string name)
    {
        lock (s_lock)
            return s_all.FindLast(shader => shader.source.name == name);
    }

    private void FreeVariants()
    {
        foreach (GpuHandle? handle in m_variants.Values)
            handle?.Free();
        m_variants.Clear();
        m_defaultTextures.Clear();
    }
}
