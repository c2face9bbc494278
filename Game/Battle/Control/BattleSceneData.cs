/*
 * Describes the surroundings of a battle as stored data: the kind of scene, one light and a list
 * of decorations. BattleCore.Start looks an entry up by its scene id through Get and hands it to
 * the driver. Each EffectData loads its template when first asked and builds a placed copy on
 * Instantiate.
 */
namespace Game.Battle;

/// <summary>The skies under which the campaign is fought.</summary>
public enum BattleSceneType
{
    Campaign_01 = 0,
    Campaign_02 = 1,
    Campaign_06_01 = 2,
    Campaign_06_02 = 3,
    Campaign_06_03 = 4,
    Campaign_06_04 = 5,
    Campaign_07_01 = 6,
    Campaign_07_02 = 7,
    Campaign_07_03 = 8,
    Campaign_07_04 = 9,
    Campaign_08_01 = 10,
    Campaign_08_02 = 11,
}

/// <summary>The setting of a mission: a battle scene, its light, and what stands about in it.</summary>
public sealed class BattleSceneData : IStorageData
{
    /// <summary>
    /// The initial -1 equals BattleCore.NO_SCENE, so Get does not find an entry that was given no
    /// id.
    /// </summary>
    [Serialize] private int m_id = -1;
    [Serialize] private string m_name = "";
    /// <summary>
    /// BattleSceneStorage.Constants maps this type to a scene name, so several settings can share
    /// one scene and differ in light and decorations.
    /// </summary>
    [Serialize] private BattleSceneType m_type;
    [Serialize] private Color m_lightColor = Color.white;
    [Serialize] private float m_lightIntensity = 0.5f;
    [Serialize] private Quaternion m_lightRotation = Quaternion.Euler(new Vector3(50, 330, 0));
    [Serialize] private List<EffectData> m_effects = [];

    public int Id => m_id;
    public string Name => m_name;
    public BattleSceneType Type => m_type;
    public Color LightColor => m_lightColor;
    public float LightIntensity => m_lightIntensity;
    public Quaternion LightRotation => m_lightRotation;
    public IReadOnlyList<EffectData> Effects => m_effects;

    public static BattleSceneData? Get(int id) => id == BattleCore.NO_SCENE ? null : BattleSceneStorage.Instance.Get(id);

    /// <summary>One decoration, and where it stands.</summary>
    public sealed class EffectData
    {
        private const float TOLERANCE = 0.001f;

        [Serialize] private string m_assetPath = "";
        [Serialize] private bool m_active = true;
        [Serialize] private Vector3 m_position;
        [Serialize] private Quaternion m_rotation = Quaternion.identity;
        [Serialize] private Vector3 m_scale = Vector3.one;
        /// <summary>
        /// The loaded template, kept so that later copies need no new load. EffectPrefab loads it
        /// again once it is no longer alive.
        /// </summary>
        private SceneObject? m_effect;

        public string AssetPath => m_assetPath;

        /// <summary>Null when the campaign's models hold no such template.</summary>
        public SceneObject? EffectPrefab =>
            m_effect = m_effect.Alive() ?? DataLoader.LoadAsset<SceneObject>(BundleType.CampaignModels, m_assetPath);

        /// <summary>
        /// Compares axis by axis, not by distance, and a difference of exactly f already counts as
        /// unequal.
        /// </summary>
        public static bool NearEqual(Vector3 v1, Vector3 v2, float f) =>
            MathF.Abs(v1.x - v2.x) < f && MathF.Abs(v1.y - v2.y) < f && MathF.Abs(v1.z - v2.z) < f;

        /// <summary>The decoration below a root of its own at the origin; null without a template.</summary>
        public SceneObject? Instantiate()
        {
            if (EffectPrefab is not { } template)
                return null;

            // The decoration's stored placing is local to this root, so a caller can move or
            // remove the whole through the root without touching those values.
            var root = new SceneObject("Root");
            SceneObject effect = EngineObject.Clone(template, root.transform);
            effect.transform.localPosition = m_position;
            effect.transform.localRotation = m_rotation;
            effect.transform.localScale = m_scale;
            // Only switches off: with m_active set, the copy keeps the state it has from the
            // template. The root itself stays active either way.
            if (!m_active)
                effect.SetActive(false);
            return root;
        }

        /// <summary>
        /// Rotations are compared as Euler angles in degrees, under the same tolerance as position
        /// and scale. The cached template plays no part.
        /// </summary>
        public bool Equals(EffectData? other) =>
            other != null && m_assetPath == other.m_assetPath && m_active == other.m_active &&
            NearEqual(m_position, other.m_position, TOLERANCE) && NearEqual(m_scale, other.m_scale, TOLERANCE) &&
            NearEqual(m_rotation.eulerAngles, other.m_rotation.eulerAngles, TOLERANCE);

        /// <summary>
        /// A shallow copy is enough for the stored values, which are value types and a string; the
        /// cached template is shared between both.
        /// </summary>
        public EffectData Clone() => (EffectData)MemberwiseClone();
    }
}
