namespace Game.UI;

/// <summary>
/// The tokens that show as pictures in any label, such as "[Symbol_Gold]". "[tex_NAME]" shows any picture at its own size.
/// </summary>
public sealed class LabelSymbolStorage : Asset
{
    private const string TEXTURE_PREFIX = "[tex_", ITEM_PICTURES = "icons_items";

    private static LabelSymbolStorage? s_instance;

    private readonly Dictionary<string, Symbol> m_byToken = new(StringComparer.OrdinalIgnoreCase);
    private List<Symbol> m_symbolList = [];

    public static LabelSymbolStorage? Instance =>
        s_instance = s_instance.Alive() ?? DataLoader.LoadDataAsset("data/label_symbols") as LabelSymbolStorage;

    public IReadOnlyList<Symbol> SymbolList => m_symbolList;

    /// <summary>Null when its sprite is missing: the token then prints as text.</summary>
    public static BMSymbol? BuildSymbol(Symbol? input)
    {
        if (input is null or { Built.atlas.exists: true })
            return input?.Built;

        Atlas? atlas = UIResourcesContainer.GetContainer()?.GetAtlasByName(input.AtlasName) ?? Atlas.Named(input.AtlasName);
        return input.Built = atlas?.Get(input.SpriteName) is not { } sprite ? null : new BMSymbol(input.Sequence, sprite.size)
        {
            atlas = atlas, spriteName = input.SpriteName, color = input.Color, positionOffset = input.PositionOffset, scale = input.Scale,
            IsPicture = input.AtlasName == ITEM_PICTURES,
        };
    }

    /// <param name="offset">The index of the opening bracket.</param>
    /// <param name="end">The index behind the closing one.</param>
    public BMSymbol? MatchSymbol(string text, int offset, int end) =>
        MatchTexture(GetToken(text, offset, end)) ?? BuildSymbol(GetSymbol(text, offset, end));

    /// <summary>Ignores case.</summary>
    public Symbol? GetSymbol(string text, int offset, int end) =>
        m_byToken.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(GetToken(text, offset, end), out Symbol? symbol) ? symbol : null;

    /// <summary>Heeds case.</summary>
    public bool ContainsSymbol(string input) => m_byToken.GetValueOrDefault(input)?.Sequence == input;

    protected override void OnEnable()
    {
        if (s_instance != null)
            KzLog.Warning("LabelSymbolStorage already exist");
        s_instance = this;
        m_byToken.Clear();
        m_symbolList.ForEach(symbol => m_byToken.TryAdd(symbol.Sequence, symbol));
    }

    /// <summary>Nothing, which is no token, when the end lies before the start.</summary>
    private static ReadOnlySpan<char> GetToken(string text, int offset, int end) => end < offset ? [] : text.AsSpan(offset..end);

    private static BMSymbol? MatchTexture(ReadOnlySpan<char> token) =>
        token.StartsWith(TEXTURE_PREFIX)
            && UITextureMetadataContainer.Instance?.GetMetadata(token[TEXTURE_PREFIX.Length..^1].ToString()) is { } picture
            ? new BMSymbol(token.ToString(), new Vector2(picture.Width, picture.Height)) { textureName = picture.Texture }
            : null;

    /// <summary>One token and its sprite. A white one takes the colour of its label, unless it is the picture of an item.</summary>
    public sealed class Symbol
    {
        private string m_sequence = "", m_atlasName = "", m_spriteName = "";
        private Color m_color = Color.white;
        private Vector2 m_positionOffset;
        private float m_scale = 1;

        /// <summary>With its brackets.</summary>
        public string Sequence => field ??= $"[{m_sequence}]";

        public string AtlasName => m_atlasName;
        public string SpriteName => m_spriteName;
        public Color Color => m_color;
        public Vector2 PositionOffset => m_positionOffset;
        public float Scale => m_scale;

        internal BMSymbol? Built { get; set; }
    }
}
