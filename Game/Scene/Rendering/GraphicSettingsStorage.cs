namespace Game.Scene;

/// <summary>How a texture is stretched.</summary>
public enum FilterMode { Point = 0, Bilinear = 1 }

/// <summary>What one quality means.</summary>
public sealed class GraphicVariant(int id, string name)
{
    [Serialize] private int m_id = id;
    [Serialize] private string m_name = name;

    public GraphicVariant() : this(-1, "")
    {
    }

    public int Id => m_id;
    public string Name => m_name;
    [Serialize] public int AntiAliasing { get; set; }
    [Serialize] public bool RenderToTextureEnabled { get; set; }
    [Serialize] public float ResolutionScale { get; set; } = 1;
    [Serialize] public FilterMode RenderTextureFilterMode { get; set; }

    public GraphicVariant Clone() => (GraphicVariant)MemberwiseClone();

    public override string ToString() => $"id: {m_id}, m_name: {m_name}";
}

/// <summary>The variants, and which of them the three qualities stand for on a device.</summary>
public sealed class GraphicSettingsStorage : Asset
{
    private const int NEW_ID_TRIES = 31, FIRST_NEW_ID = 1000, END_OF_NEW_IDS = 10000;

    [Serialize] private List<GraphicVariant> m_variants = [];
    [Serialize] private List<Variants> m_ios = [];
    [Serialize] private List<Variants> m_android = [];

    /// <summary>For every device that no group names.</summary>
    [Serialize] private Variants m_others = new();

    public static GraphicSettingsStorage Instance => SettingsAsset<GraphicSettingsStorage>.FromGameData("data/graphic_settings.asset");

    /// <summary>The group of this device.</summary>
    public Variants Get() =>
        (OperatingSystem.IsIOS() ? m_ios : OperatingSystem.IsAndroid() ? m_android : [])
            .Find(group => group.IsForDevice(Device.model)) ?? m_others;

    public GraphicVariant Get(GraphicSettings.Mode mode) => Get().Get(mode);

    public GraphicVariant? Get(int id) => m_variants.FindLast(variant => variant.Id == id);

    /// <summary>An id for a new variant; -1 when no free one was hit on.</summary>
    public int GetNewId() =>
        Enumerable.Range(0, NEW_ID_TRIES).Select(_ => RandomStatic.Next(FIRST_NEW_ID, END_OF_NEW_IDS))
            .FirstOrDefault(id => Get(id) == null, -1);

    /// <summary>Automated runs keep the device's quality, so that their pictures are the same on every machine.</summary>
    public GraphicSettings.Mode GetAutoConfigMode() =>
        Get().DefaultMode == GraphicSettings.Mode.High && !Screen.affordsSamples && !App.automated ? GraphicSettings.Mode.Medium
            : Get().DefaultMode;

    protected override void OnEnable() => SettingsAsset<GraphicSettingsStorage>.Register(this);

    /// <summary>One group of devices.</summary>
    public sealed class Variants
    {
        [Serialize] private GraphicSettings.Mode m_defaultMode = GraphicSettings.Mode.Medium;
        [Serialize] private List<string> m_devices = [];
        [Serialize] private int m_lowId;
        [Serialize] private int m_mediumId = 1;
        [Serialize] private int m_highId = 2;

        public GraphicSettings.Mode DefaultMode => m_defaultMode;

        public bool IsForDevice(string model) => m_devices.Contains(model, StringComparer.OrdinalIgnoreCase);

        /// <summary>A copy of the asset's variant, or a built-in one where the asset has none.</summary>
        public GraphicVariant Get(GraphicSettings.Mode mode) => mode switch
        {
            GraphicSettings.Mode.Low =>
                Find(m_lowId) ?? new(m_lowId, "Low") { RenderToTextureEnabled = true, ResolutionScale = 0.75f, AntiAliasing = 2 },
            GraphicSettings.Mode.High => Find(m_highId) ?? new(m_highId, "High") { AntiAliasing = 4 },
            _ => Find(m_mediumId) ?? new(m_mediumId, "Medium"),
        };

        private static GraphicVariant? Find(int id) => Instance.Get(id)?.Clone();
    }
}
