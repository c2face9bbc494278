namespace Engine;

/// <summary>A shader with values. What it doesn't set comes from the global values, then from the shader's defaults.</summary>
public sealed class Material : Asset
{
    /// <summary>Queues below this are the sky: drawn first, and wherever the camera looks.</summary>
    public const int SKY_UNTIL = 1500;

    public const int OPAQUE_QUEUE = 2000;

    /// <summary>From this queue on things are drawn far to near.</summary>
    public const int BLENDED_FROM = 2500;

    private const string COLOR = "_Color", MAIN_TEXTURE = "_MainTex", PLACEMENT = "_ST";

    private int m_queue = -1;

    public Material(Shader shader)
    {
        this.shader = shader;
        name = shader.name;
    }

    public Material(Material original) : this(original.shader)
    {
        name = original.name;
        CopyFrom(original);
    }

    public Shader shader { get; set; }

    /// <summary>The shader's, unless set; a negative number returns to that.</summary>
    public int renderQueue
    {
        get => m_queue < 0 ? shader.renderQueue : m_queue;
        set => m_queue = value;
    }

    /// <summary>Blending, culling and depth test where they differ from the shader's.</summary>
    public RenderState? state { get; set; }

    public Color color
    {
        get => GetColor(COLOR);
        set => Set(COLOR, value);
    }

    public Texture? mainTexture
    {
        get => GetTexture(MAIN_TEXTURE) as Texture;
        set => Set(MAIN_TEXTURE, value);
    }

    public Vector2 offset
    {
        get => new(placement.z, placement.w);
        set => SetOffset(MAIN_TEXTURE, value, scale);
    }

    public Vector2 scale
    {
        get => new(placement.x, placement.y);
        set => SetOffset(MAIN_TEXTURE, offset, value);
    }

    internal ShaderValues values { get; } = new();

    /// <summary>Those that are on, sorted and joined by blanks.</summary>
    internal string keywords { get; private set; } = "";

    private Vector4 placement =>
        values.TryGet(ShaderValues.Id(MAIN_TEXTURE + PLACEMENT), out ShaderValues.Entry own) ? own.vector : new Vector4(1, 1, 0, 0);

    /// <summary>Whether the shader reads a value of that name.</summary>
    public bool Has(string name) => shader.source.ids.Contains(ShaderValues.Id(name));

    public float GetFloat(string name) => GetVector(name).x;

    public Color GetColor(string name) => (Color)GetVector(name);

    public Vector4 GetVector(string name)
    {
        int id = ShaderValues.Id(name);
        return values.TryGet(id, out ShaderValues.Entry entry) || shader.source.defaults.TryGet(id, out entry) ? entry.vector : default;
    }

    public Asset? GetTexture(string name) => values.TryGet(ShaderValues.Id(name), out ShaderValues.Entry entry) ? entry.texture : null;

    public void Set(string name, float value) => values.Set(name, value);

    public void Set(string name, Color value) => values.Set(name, (Vector4)value);

    public void Set(string name, Vector4 value) => values.Set(name, value);

    public void Set(string name, Asset? texture)
    {
        Asset? old = GetTexture(name);
        if (ReferenceEquals(old, texture) || !exists)
            return;

        if (texture)
            Assets.Hold(texture);
        if (old)
            Assets.Release(old);
        values.Set(name, texture);
    }

    /// <summary>Moves and scales a texture; the shader reads both as the vector NAME_ST.</summary>
    public void SetOffset(string name, Vector2 offset, Vector2 scale) =>
        Set(name == MAIN_TEXTURE ? MAIN_TEXTURE + PLACEMENT : name + PLACEMENT, new Vector4(scale.x, scale.y, offset.x, offset.y));

    public bool HasKeyword(string name)
    {
        foreach (Range word in keywords.AsSpan().Split(' '))
        {
            if (keywords.AsSpan(word).SequenceEqual(name))
                return true;
        }
        return false;
    }

    public void Keyword(string name, bool on)
    {
        if (HasKeyword(name) == on)
            return;

        string[] words = keywords.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        keywords = string.Join(' ', (on ? words.Append(name) : words.Except([name])).Order(StringComparer.Ordinal));
    }

    /// <summary>Becomes like the other in all but its name.</summary>
    public void CopyFrom(Material other)
    {
        other.ForEachTexture(Assets.Hold);
        ForEachTexture(Assets.Release);
        shader = other.shader;
        m_queue = other.m_queue;
        state = other.state;
        keywords = other.keywords;
        values.CopyFrom(other.values);
    }

    protected override void OnDestroy() => ForEachTexture(Assets.Release);

    private void ForEachTexture(Action<Asset> act)
    {
        foreach (ShaderValues.Entry entry in values.entries)
        {
            if (entry.texture)
                act(entry.texture);
        }
    }
}
