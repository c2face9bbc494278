/*
 * Keeps the look of a wheel as texts, the form in which it is configured, and turns them into
 * colours and vectors on demand. Each Value property parses its text anew on every read, so a
 * changed text takes effect at once and nothing cached can go stale. Colour texts come with a
 * fallback for when they can't be read. DefaultConfig also builds a new object per read, so
 * changing the result leaves later reads untouched.
 */
namespace Game.Data;

/// <summary>The colours of a prize wheel and the character beside it.</summary>
public sealed partial class RouletteVisualConfig
{
    private const string ROULETTE_COLOR = "#4C65FFFF";
    private const string POWER_PANEL_COLOR = "#49CEFFFF";
    private const string TRAIL_COLOR = "#4CD8FFFF";
    private const string ORIGIN = "(0.0, 0.0)";

    /// <summary>The style of every wheel that has none of its own.</summary>
    public static RouletteVisualConfig DefaultConfig =>
        new() { Enabled = true, CharacterSpriteName = "karran-big", CharacterSizeV4 = "(101.0, 528.0, -51.0, 377.0)" };

    // Where a text can't be read.
    public static Color DefaultRouletteColor { get; } = new(0.2877358f, 0.454902f, 1);
    /// <summary>
    /// The same colour as TRAIL_COLOR, in fractions: 4C is 76 and 76 / 255 = 0.298, D8 is 216 and
    /// 216 / 255 = 0.847. Change both together.
    /// </summary>
    public static Color DefaultTrailColor { get; } = new(0.2980392f, 0.8470589f, 1);

    [Member(1), Key("override_enabled")] public bool Enabled { get; set; }
    [Member(2), Key("roulette_color")] public string RouletteColor { get; set; } = ROULETTE_COLOR;
    [Member(3), Key("power_panel_color")] public string PowerPanelColor { get; set; } = POWER_PANEL_COLOR;
    [Member(9), Key("roulette_trail_color")] public string RouletteTrailColor { get; set; } = TRAIL_COLOR;
    [Member(4), Key("show_character")] public bool ShowCharacter { get; set; }
    [Member(5), Key("character_sprite_name")] public string CharacterSpriteName { get; set; } = "empty";
    [Member(6), Key("character_position_v2")] public string CharacterPositionV2 { get; set; } = ORIGIN;
    [Member(7), Key("character_rotation_v2")] public string CharacterRotationV2 { get; set; } = ORIGIN;
    [Member(8), Key("character_size_v4")] public string CharacterSizeV4 { get; set; } = "(0.0, 0.0, 0.0, 0.0)";

    public Color RouletteColorValue => RouletteColor.ParseHtmlColor(DefaultRouletteColor);
    public Color PowerPanelColorValue => PowerPanelColor.ParseHtmlColor(DefaultRouletteColor);
    public Color RouletteTrailColorValue => RouletteTrailColor.ParseHtmlColor(DefaultTrailColor);
    public Vector2 CharacterPositionV2Value => CharacterPositionV2.ParseStringToVector2();
    public Vector2 CharacterRotationV2Value => CharacterRotationV2.ParseStringToVector2();
    public Vector4 CharacterSizeV4Value => CharacterSizeV4.ParseStringToVector4();

    /// <summary>
    /// A shallow copy is enough while the stored members are only strings and flags; a list added
    /// here would be shared between both copies.
    /// </summary>
    public RouletteVisualConfig Clone() => (RouletteVisualConfig)MemberwiseClone();
}
