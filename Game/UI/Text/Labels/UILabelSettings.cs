namespace Game.UI;

/// <summary>Looks for labels under fixed ids, by which windows switch them: an amount takes the look of its currency.</summary>
public sealed class UILabelSettings : Asset
{
    private static UILabelSettings? s_instance;

    private List<Preset> _presets = [];

    public static UILabelSettings? Instance =>
        s_instance = s_instance.Alive() ?? DataLoader.LoadDataAsset("data/label_presets") as UILabelSettings;

    /// <summary>Made anew at every call. The first preset of an id wins.</summary>
    public static Dictionary<int, Preset> presets
    {
        get
        {
            Dictionary<int, Preset> byId = [];
            foreach (Preset preset in Instance?._presets ?? [])
            {
                if (!byId.TryAdd(preset.id, preset))
                    KzLog.Error($"Preset duplicate with the id {preset.id} found");
            }

            return byId;
        }
    }

    public static Preset? getPresetLinearSearch(int presetId) => Instance?._presets.Find(preset => preset.id == presetId);

    /// <summary>One look. It names no font: the label keeps its scalable one.</summary>
    public sealed class Preset
    {
        public int id { get; init; }
        public string name { get; init; } = "New preset";
        public int fontSize { get; init; } = 28;
        public Color color { get; init; } = Color.white;
        public TextEffect effectStyle { get; init; }
        public Color effectColor { get; init; } = Color.white;
        public Vector2 effectDistance { get; init; } = Vector2.one;
        public bool applyGradient { get; init; }
        public Color gradientTop { get; init; } = Color.white;
        public Color gradientBottom { get; init; } = new(0.7f, 0.7f, 0.7f);
    }
}
