/*
 * Describes a ship of the adventure: which one it is, how it flies, the box it collides with and
 * its highlight. Vectors and colours are stored as texts and parsed by the Value properties on
 * every read, so code should take those instead of the raw texts. Clone gives a copy that can be
 * changed apart from its source, down to the parameter map.
 */
namespace Game.Data;

public sealed partial class SpaceAdventureConfig
{
    /// <summary>A ship that may fly the adventure.</summary>
    public sealed class AdventureShip
    {
        /// <summary>Parameters that <see cref="ShipParamsValues"/> may hold.</summary>
        public enum ShipParams { Health = 0 }

        /// <summary>
        /// Builds new ships on every read, so a caller may change what it gets without affecting
        /// the next reader. Keep the result if the same objects are needed twice.
        /// </summary>
        public static List<AdventureShip> DefaultShips =>
        [
            new()
            {
                // The braces after ShipParamsValues add to the dictionary that the property
                // already created; they don't assign a new one. The property therefore must not
                // start as null.
                ShipId = 19565, ModelName = "ship_r3_l_megalodon", ShipParamsValues = { [ShipParams.Health] = "100" },
                EnsureShipExistsInHangar = true, GetShipAction = ProcessButtonDestinationEnum.Containers_Rare_Red,
            },
            new()
            {
                ShipId = 12983, ModelName = "ship_r3_l_tylosaurus_skin1", ShipParamsValues = { [ShipParams.Health] = "300" },
                GetShipAction = ProcessButtonDestinationEnum.Containers_Rare_Red,
            },
        ];

        [Member(1), Key("ship_id")] public int ShipId { get; set; }
        [Member(2), Key("model_name")] public string ModelName { get; set; } = "";
        [Member(3), Key("ship_params")] public Dictionary<ShipParams, string> ShipParamsValues { get; set; } = [];

        /// <summary>Whether the ship counts as available to players without it.</summary>
        [Member(4), Key("ensure_ship_exists_in_hangar")] public bool EnsureShipExistsInHangar { get; set; }

        /// <summary>Where the player can get it.</summary>
        [Member(5), Key("get_ship_action")] public ProcessButtonDestinationEnum GetShipAction { get; set; }

        [Member(6), Key("ship_view_size_multiplier")] public float ShipViewSizeMultiplier { get; set; } = 1;

        // How it flies.
        [Member(7), Key("ship_param_max_health")] public int ShipParamMaxHealth { get; set; } = 100;
        [Member(8), Key("ship_param_max_speed")] public float ShipParamMaxSpeed { get; set; } = 30;
        [Member(9), Key("ship_param_acceleration")] public float ShipParamAcceleration { get; set; } = 90;
        [Member(10), Key("ship_param_deacceleration")] public float ShipParamDeacceleration { get; set; } = 80;
        [Member(11), Key("ship_param_breaking_distance")] public float ShipParamBreakingDistance { get; set; } = 3.8f;
        [Member(12), Key("ship_param_angle_lerp_strength")] public float ShipParamAngleLerpStrength { get; set; } = 8;

        // The box that touches things.
        [Member(13), Key("ship_collider_size_x")] public float ShipColliderSizeX { get; set; } = 3;
        [Member(14), Key("ship_collider_size_y")] public float ShipColliderSizeY { get; set; } = 7.5f;
        [Member(18), Key("ship_collider_offset_v2")] public string ShipColliderOffsetV2 { get; set; } = "(0.0, 0.75)";

        /// <summary>One colour, or one for each skin, divided by commas.</summary>
        [Member(15), Key("highlight_color")] public string HighlightColor { get; set; } = "#00FF035A";

        [Member(16), Key("highlight_offset")] public string HighlightOffset { get; set; } = "(0.0, 0.0, 0.0)";
        /// <summary>
        /// Holds three numbers although its key ends in v2, and is parsed as a Vector3.
        /// </summary>
        [Member(17), Key("highlight_size_v2")] public string HighlightSize { get; set; } = "(7.3, 7.3, 8.0)";

        /// <summary>
        /// Takes the whole text as a single colour, with grey as the fallback. Where the text lists
        /// a colour for each skin, GetHighlightColorValue is the one to use.
        /// </summary>
        public Color HighlightColorValue => HighlightColor.ParseHtmlColor(Color.gray);
        public Vector3 HighlightOffsetValue => HighlightOffset.ParseStringToVector3();
        /// <summary>
        /// The fallback repeats the default text of HighlightSize, so an unreadable size gives the
        /// same highlight as an unset one. Keep the two equal.
        /// </summary>
        public Vector3 HighlightSizeValue => HighlightSize.ParseStringToVector3(new Vector3(7.3f, 7.3f, 8));
        public Vector2 ShipColliderOffsetV2Value => ShipColliderOffsetV2.ParseStringToVector2(new Vector2(0.1f, 0.75f));

        /// <summary>
        /// The index counts the colours between the commas, so their order in the text has to match
        /// the order of the skins.
        /// </summary>
        public Color GetHighlightColorValue(int skinIndex) => HighlightColor.GetColorFromArrayAtIndex(skinIndex, Color.gray);

        /// <summary>False also for a parameter of 0.</summary>
        public bool TryGetIntParam(ShipParams param, out int result)
        {
            // Health comes from ShipParamMaxHealth, and anything else becomes 0 and so reports
            // false. A parameter added to the enum needs its own case here before callers can read
            // it.
            result = param == ShipParams.Health ? ShipParamMaxHealth : 0;
            return result != 0;
        }

        public AdventureShip Clone()
        {
            // Copies numbers, flags and strings in one go, including members added later. A new
            // member that holds a list or a map would still be shared and needs its own line
            // below.
            var copy = (AdventureShip)MemberwiseClone();
            // Without this, a value set on the copy would show up in the source too. Copying the
            // map alone is enough, as its keys and texts can't change.
            copy.ShipParamsValues = new Dictionary<ShipParams, string>(ShipParamsValues);
            return copy;
        }
    }
}
