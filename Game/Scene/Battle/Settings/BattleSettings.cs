/*
 * Holds what a battle's presentation is set up with and makes the copies of its effect templates.
 * The asset registers itself when enabled, and other code reads it through Instance. Most members
 * only expose serialized fields; the health bar is instead looked up by path and kept. The
 * CreateEffect overloads all end in the generic one that takes a placement, which clones the
 * template, chooses a parent, sets the local transform and hands the copy to Fx.
 */
namespace Game.Scene;

/// <summary>The one settings asset of a battle's presentation. This file holds the field, its timings and the ships' own effects.</summary>
public sealed partial class BattleSettings : Asset
{
    [Serialize] private CAnimations m_animations = new();
    [Serialize] private EffectList m_boosts = new();
    [Serialize] private EffectList m_engines = new();
    [Serialize] private IdleSettings m_idleConfig = new();
    [Serialize] private RowShift m_rowShiftConfig = new();
    [Serialize] private BattlefieldView? m_battlefieldView;
    [Serialize] private BattleCamera? m_camera;
    [Serialize] private BattleCameraTransitionAnimators? m_battleCameraTransitionAnimators;
    [Serialize] private float m_animationTime = 3;
    [Serialize] private float m_battleWaveDelay = 0.5f;
    [Serialize] private float m_battleDebriefingDelay = 0.8f;
    [Serialize] private string m_uiHpBarPath = "";
    [Serialize] private FxExplosion? m_expolosionPrefab;
    [Serialize] private FxEnergyShield? m_shieldPrefab;
    [Serialize] private HighlightConfig m_highlight = new();
    /// <summary>
    /// GetMaxRoundDuration chooses between this limit and the next: an ImmortalBoss battle gets the
    /// second, 120 unless the asset says otherwise, and other types get this one, 90.
    /// </summary>
    [Serialize] private int m_maxRoundDuration = 90;
    [Serialize] private int m_maxImmortalEventBossRoundDuration = 120;
    [Serialize] private CubeTexture? m_defaultCubemap;
    [Serialize] private AnimatorController? m_titanDeathAnimatorController;
    [Serialize] private SceneObject? m_titanDeathEffect;
    [Serialize] private AnimatorController? m_destroyerDeathAnimatorController;
    [Serialize] private SceneObject? m_destroyerDeathEffect;
    [Serialize] private SceneObject? m_destroyerRoundEndEffect;
    [Serialize] private SpriteAsset? m_skinPartIcon;

    /// <summary>
    /// Filled by the UI_HpBar property and not serialized, so it starts empty and the path decides
    /// what it becomes.
    /// </summary>
    private UI_HpBar? m_uiHpBar;

    public static BattleSettings Instance => SettingsAsset<BattleSettings>.BuiltIn("data/battle_settings");

    public static IReadOnlyList<BattlePos> BattlePositions => Player.Positions;

    public CAnimations Animations => m_animations;
    public IdleSettings IdleConfig => m_idleConfig;
    public RowShift RowShiftConfig => m_rowShiftConfig;
    public HighlightConfig Highlight => m_highlight;
    public BattlefieldView? BattlefieldView => m_battlefieldView;
    public BattleCamera? Camera => m_camera;
    public BattleCameraTransitionAnimators? CameraTransitionAnimators => m_battleCameraTransitionAnimators;

    /// <summary>Seconds from the end of a wave until the next one appears.</summary>
    public float AnimationTime => m_animationTime;

    /// <summary>Seconds from there until it fights.</summary>
    public float BattleWaveDelay => m_battleWaveDelay;

    /// <summary>Seconds from the end of the battle to its result.</summary>
    public float BattleDebriefingDelay => m_battleDebriefingDelay;

    public int MaxRoundDuration => m_maxRoundDuration;
    public int MaxImmortalEventBossRoundDuration => m_maxImmortalEventBossRoundDuration;
    public FxExplosion? ExplosionPrefab => m_expolosionPrefab;
    public FxEnergyShield? ShieldPrefab => m_shieldPrefab;
    public CubeTexture? DefaultCubemap => m_defaultCubemap;
    public AnimatorController? TitanDeathAnimatorController => m_titanDeathAnimatorController;
    public SceneObject? TitanDeathEffect => m_titanDeathEffect;
    public AnimatorController? DestroyerDeathAnimatorController => m_destroyerDeathAnimatorController;
    public SceneObject? DestroyerDeathEffect => m_destroyerDeathEffect;
    public SceneObject? DestroyerRoundEndEffect => m_destroyerRoundEndEffect;
    public SpriteAsset? SkinPartIcon => m_skinPartIcon;

    /// <summary>
    /// A bar that was found is returned without another search. An empty path skips the search and
    /// gives what the field holds, which is null at first. If the object or its component is not
    /// found, null is stored and the next read searches again.
    /// </summary>
    public UI_HpBar? UI_HpBar => m_uiHpBar || m_uiHpBarPath == ""
        ? m_uiHpBar
        : m_uiHpBar = Assets.Find<SceneObject>(m_uiHpBarPath)?.Get<UI_HpBar>();

    /// <summary>Seconds after which a wave is lost.</summary>
    public int GetMaxRoundDuration(BattleType type) =>
        type == BattleType.ImmortalBoss ? m_maxImmortalEventBossRoundDuration : m_maxRoundDuration;

    /// <summary>A copy of a template at a parent's origin; null without a template.</summary>
    /// <param name="battleEffect">Without a parent it goes into the folder that a restart empties.</param>
    /// <param name="saveScale">Keeps the template's own scale.</param>
    public static SceneObject? CreateEffect(SceneObject? template, Transform? parent, bool battleEffect = false, bool saveScale = false) =>
        CreateEffect(template, parent, Vector3.zero, Quaternion.identity, Vector3.one, battleEffect, saveScale);

    /// <summary>
    /// Copies through the template's transform, so that the generic overload does the work, and
    /// then returns the object it belongs to. With saveScale the scale argument is ignored: a
    /// template scaled to 2 stays at 2, whereas the default call would set it to 1. The result
    /// needs no null check because the template was tested first.
    /// </summary>
    public static SceneObject? CreateEffect(
        SceneObject? template, Transform? parent, Vector3 position, Quaternion rotation, Vector3 scale,
        bool battleEffect = false, bool saveScale = false) => template
        ? CreateEffect(template.transform, parent, position, rotation, saveScale ? template.transform.localScale : scale, battleEffect)!.obj
        : null;

    /// <summary>
    /// Sets the copy's scale to one whatever the template has; the overloads for SceneObject offer
    /// saveScale for keeping it.
    /// </summary>
    public static T? CreateEffect<T>(T? template, Transform? parent, bool battleEffect = false) where T : Component =>
        CreateEffect(template, parent, Vector3.zero, Quaternion.identity, Vector3.one, battleEffect);

    public static T? CreateEffect<T>(T? template, Transform? parent, Vector3 position, Quaternion rotation, Vector3 scale,
        bool battleEffect = false)
        where T : Component
    {
        // A missing template is an ordinary case for optional effects, so callers test the result
        // for null.
        if (!template)
            return null;

        // The battleEffect flag counts only without a living parent; with one, the copy goes under
        // that parent and the folder is not used. Without a parent or the flag, Alive turns a
        // destroyed parent into a plain null, and the copy is made with no parent.
        T effect = Clone(template, !parent && battleEffect ? SceneFolder.GetForBattleEffects() : parent.Alive());
        // The clone brings the template's own placement, which these three lines replace. They are
        // local values, so they must follow the choice of parent and are measured from it.
        effect.transform.localPosition = position;
        effect.transform.localRotation = rotation;
        effect.transform.localScale = scale;
        // Comes last, so that Fx receives the copy already under its parent and in its place.
        Fx.Welcome(effect.obj);
        return effect;
    }

    /// <summary>
    /// Null for an unknown number or Effect.INVALID_ID, as for GetEngine.
    /// </summary>
    public Effect? GetBoost(int id) => m_boosts.Get(id);

    public Effect? GetEngine(int id) => m_engines.Get(id);

    /// <summary>
    /// Has to run for this object to be the one registered with SettingsAsset, the class that
    /// Instance asks.
    /// </summary>
    protected override void OnEnable() => SettingsAsset<BattleSettings>.Register(this);
}
