/*
 * Holds the templates, materials and small settings from which battle effects are built. Each
 * serialized field is private and is read through a property without a setter, so other code can
 * use a template but not replace it. Effects with a look of their own have a named property; the
 * remaining condition kinds go through GetSign, which searches m_conditionSigns.
 * FxMissileDefence.Attach shows the usual path: it takes the shared Instance, picks a template by
 * the ship's tag and hands it to Fx. Templates and materials are nullable, so a reader must be
 * ready for null.
 */
namespace Game.Scene;

// Aiming, combat text, and what conditions look like. A template that is left out is simply not shown.
public sealed partial class BattleSettings
{
    /// <summary>
    /// Starts as a new object, so CombatText has a value even if nothing is configured.
    /// </summary>
    [Serialize] private CombatTextSettings2 m_combatText = new();
    /// <summary>
    /// By default 0.3 along the y axis and nothing sideways or in depth.
    /// </summary>
    [Serialize] private Vector3 m_cursorOffset = new(0, 0.3f, 0);
    [Serialize] private CursorManager? m_cursorManager;
    /// <summary>
    /// The order matters when a kind is listed in more than one entry, because GetSign stops at the
    /// first.
    /// </summary>
    [Serialize] private List<ConditionSign> m_conditionSigns = [];
    /// <summary>
    /// Also the switch for missile defence: FxMissileDefence.Attach returns null when this is
    /// empty, before it looks at the ship's tags.
    /// </summary>
    [Serialize] private FxMissileDefence? m_missileDefence;
    /// <summary>
    /// Takes the place of m_missileDefence for an owner with the Kite tag.
    /// </summary>
    [Serialize] private FxMissileDefence? m_kiteMissileDefence;
    /// <summary>
    /// This and the next five slots hold the same component type, so a change to FxInvulnerability
    /// reaches them all, and the compiler does not notice if two of them are swapped.
    /// </summary>
    [Serialize] private FxInvulnerability? m_invulnerabilityPrefab;
    [Serialize] private FxInvulnerability? m_teutonicShieldPrefab;
    [Serialize] private FxInvulnerability? m_absorbShieldPrefab;
    [Serialize] private FxInvulnerability? m_valentineShieldPrefab;
    [Serialize] private FxInvulnerability? m_damageToHealPrefab;
    /// <summary>
    /// Independent of m_damageToHealPrefab: neither stands in for the other when it is empty, and a
    /// change to one look has to be repeated here if both should match.
    /// </summary>
    [Serialize] private FxInvulnerability? m_damageToHealPrefab_COPY_FOR_HONOR;
    /// <summary>
    /// Slots typed as SceneObject promise no particular component. A reader that needs one has to
    /// look it up and allow for its absence.
    /// </summary>
    [Serialize] private SceneObject? m_reflectionShieldPrefab;
    [Serialize] private SceneObject? m_raptorShieldPrefab;
    [Serialize] private SceneObject? m_zealotShieldPrefab;
    [Serialize] private SceneObject? m_phoenixShieldPrefab;
    [Serialize] private SceneObject? m_phoenixExplosionPrefab;
    [Serialize] private SceneObject? m_fireShieldPrefab;
    [Serialize] private SceneObject? m_fireShieldDamageReturnPrefab;
    [Serialize] private FxBearShield? m_bearShield;
    [Serialize] private FxBearCritDebuff? m_bearCritDebuff;
    /// <summary>
    /// Uses the same component as m_bearShield, and the next slot the same as m_bearCritDebuff.
    /// Changes to those two classes therefore have to suit both pairs of templates.
    /// </summary>
    [Serialize] private FxBearShield? m_hellkernShieldPrefab;
    [Serialize] private FxBearCritDebuff? m_hellkernShieldMainPrefab;
    /// <summary>
    /// FxLink is also what the missile defence uses for its ray, where Action receives a unit and
    /// the transforms of both ends.
    /// </summary>
    [Serialize] private FxLink? m_hellkernLinkPrefab;
    [Serialize] private FxLink? m_honorLinkPrefab;
    [Serialize] private FxLink? m_capturePrefab;
    [Serialize] private SceneObject? m_captureReceiver;
    [Serialize] private FxParticles? m_freezingPrefab;
    /// <summary>
    /// Shares its type with the ally slot below; only the property that a caller reads decides
    /// which look appears.
    /// </summary>
    [Serialize] private FxProvocation? m_provocationPrefab;
    [Serialize] private FxProvocation? m_provocationAllyPrefab;
    [Serialize] private FxParticles? m_objectNY18SlowChargePrefab;
    [Serialize] private SceneObject? m_plagueSlowChargePrefab;
    [Serialize] private SceneObject? m_energyFieldPrefab;
    [Serialize] private FxEnergyRecharge? m_energyRechargePrefab;
    [Serialize] private SceneObject? m_punsihmentStatusPrefab;
    [Serialize] private FxShipShell? m_shieldRegenPrefab;
    [Serialize] private FxShipShell? m_forceSystemPrefab;
    /// <summary>
    /// The life drain has two templates of different types, this one and a particle effect for the
    /// source. Each can be left empty without the other.
    /// </summary>
    [Serialize] private FxVampire? m_lifeDrainPrefab;
    [Serialize] private FxParticles? m_lifeDrainSourcePrefab;
    [Serialize] private FxVoidRay? m_fxVoidRayPrefab;
    [Serialize] private FxVoidRay? m_axePassivePrefab;
    [Serialize] private SceneObject? m_templarPerkPrefab;
    [Serialize] private SceneObject? m_templarAePerkPrefab;
    /// <summary>
    /// The idle templates carry FxScaleByCondition, while the perk templates above are plain scene
    /// objects, so the two sorts cannot be exchanged.
    /// </summary>
    [Serialize] private FxScaleByCondition? m_templarPerkIdlePrefab;
    [Serialize] private FxScaleByCondition? m_templarAePerkIdlePrefab;
    [Serialize] private FxShipShell? m_lynxIgniteShellPrefab;
    [Serialize] private SceneObject? m_lynxIgnitePassivePrefab;
    [Serialize] private SceneObject? m_cutterVirusShellPrefab;
    [Serialize] private SceneObject? m_cutterVirusPassivePrefab;
    [Serialize] private FxZhenIgnite? m_zhenIgnitePassivePrefab;
    [Serialize] private FxKrisVirus? m_krisVirusPassivePrefab;
    [Serialize] private SceneObject? m_krisDeadPrefab;
    [Serialize] private SceneObject? m_krisDeadWavePrefab;
    [Serialize] private SceneObject? m_stilettoPoisonPrefab;
    [Serialize] private SceneObject? m_grizzlyPassivePrefab;
    [Serialize] private SceneObject? m_executorPassivePrefab;
    [Serialize] private SceneObject? m_executorPhantomSpawnPrefab;
    [Serialize] private SceneObject? m_frakirPassivePrefab;
    [Serialize] private SceneObject? m_invisibilityExitSoundPrefab;
    /// <summary>
    /// The materials are handed out as they are, without a copy. Code that changes a property on
    /// one changes it for everyone who holds the same reference.
    /// </summary>
    [Serialize] private Material? m_invisibilityMaterial;
    [Serialize] private Material? m_freezeMaterial;
    [Serialize] private Material? m_damageOnActiveCastMaterial;
    [Serialize] private Material? m_rageMaterial;
    [Serialize] private Material? m_frakirPhantomMaterial;

    /// <summary>
    /// Returns the same object on each call, so a change made through it is seen by later readers.
    /// </summary>
    public CombatTextSettings2 CombatText => m_combatText;

    /// <summary>In inches from the pointer, so that a finger does not hide what it aims at.</summary>
    public Vector3 CursorOffset => m_cursorOffset;

    public CursorManager? CursorManager => m_cursorManager;
    /// <summary>
    /// Read twice by FxMissileDefence.Attach, first as a test and then as the template for ships
    /// without the Kite tag.
    /// </summary>
    public FxMissileDefence? MissileDefence => m_missileDefence;
    public FxMissileDefence? KiteMissileDefence => m_kiteMissileDefence;
    public FxInvulnerability? InvulnerabilityPrefab => m_invulnerabilityPrefab;
    public FxInvulnerability? TeutonicShieldPrefab => m_teutonicShieldPrefab;
    public FxInvulnerability? AbsorbShield => m_absorbShieldPrefab;
    public FxInvulnerability? ValentineShieldPrefab => m_valentineShieldPrefab;
    public FxInvulnerability? DamageToHealPrefab => m_damageToHealPrefab;
    public FxInvulnerability? DamageToHealPrefab_Honor => m_damageToHealPrefab_COPY_FOR_HONOR;
    public SceneObject? ReflectionShieldPrefab => m_reflectionShieldPrefab;
    public SceneObject? RaptorShieldPrefab => m_raptorShieldPrefab;
    public SceneObject? ZealotShieldPrefab => m_zealotShieldPrefab;
    public SceneObject? PhoenixShieldPrefab => m_phoenixShieldPrefab;
    public SceneObject? PhoenixExplosionPrefab => m_phoenixExplosionPrefab;
    /// <summary>
    /// Here and in some other properties the name lacks the Prefab ending of its field, so search
    /// for both names when you trace a template.
    /// </summary>
    public SceneObject? FireShield => m_fireShieldPrefab;
    public SceneObject? FireShieldDamageReturn => m_fireShieldDamageReturnPrefab;
    public FxBearShield? BearShield => m_bearShield;
    public FxBearCritDebuff? BearCritDebuff => m_bearCritDebuff;
    public FxBearShield? HellkernShieldPrefab => m_hellkernShieldPrefab;
    public FxBearCritDebuff? HellkernShieldMainPrefab => m_hellkernShieldMainPrefab;
    public FxLink? HellkernLinkPrefab => m_hellkernLinkPrefab;
    public FxLink? HonorLinkPrefab => m_honorLinkPrefab;
    public FxLink? CapturePrefab => m_capturePrefab;
    public SceneObject? CaptureReceiver => m_captureReceiver;
    public FxParticles? FreezingPrefab => m_freezingPrefab;
    public FxProvocation? Provocation => m_provocationPrefab;
    public FxProvocation? ProvocationAlly => m_provocationAllyPrefab;
    public FxParticles? ObjectNY18SlowChargePrefab => m_objectNY18SlowChargePrefab;
    public SceneObject? PlagueSlowChargePrefab => m_plagueSlowChargePrefab;
    public SceneObject? EnergyField => m_energyFieldPrefab;
    public FxEnergyRecharge? EnergyRechargePrefab => m_energyRechargePrefab;
    public SceneObject? PanishmentStatus => m_punsihmentStatusPrefab;
    public FxShipShell? ShieldRegenPrefab => m_shieldRegenPrefab;
    public FxShipShell? ForceSystemPrefab => m_forceSystemPrefab;
    public FxVampire? LifeDrainPrefab => m_lifeDrainPrefab;
    public FxParticles? LifeDrainSourcePrefab => m_lifeDrainSourcePrefab;
    public FxVoidRay? VoidRayPrefab => m_fxVoidRayPrefab;
    public FxVoidRay? AxePassivePrefab => m_axePassivePrefab;
    public SceneObject? TemplarPerkPrefab => m_templarPerkPrefab;
    public SceneObject? TemplarAePerkPrefab => m_templarAePerkPrefab;
    public FxScaleByCondition? TemplarPerkIdlePrefab => m_templarPerkIdlePrefab;
    public FxScaleByCondition? TemplarAePerkIdlePrefab => m_templarAePerkIdlePrefab;
    public FxShipShell? LynxIgniteShellPrefab => m_lynxIgniteShellPrefab;
    public SceneObject? LynxIgnitePassivePrefab => m_lynxIgnitePassivePrefab;
    public SceneObject? CutterVirusShellPrefab => m_cutterVirusShellPrefab;
    public SceneObject? CutterVirusPassivePrefab => m_cutterVirusPassivePrefab;
    public FxZhenIgnite? ZhenIgnitePassivePrefab => m_zhenIgnitePassivePrefab;
    public FxKrisVirus? KrisVirusPassivePrefab => m_krisVirusPassivePrefab;
    public SceneObject? KrisDeadPrefab => m_krisDeadPrefab;
    public SceneObject? KrisDeadWavePrefab => m_krisDeadWavePrefab;
    public SceneObject? StilettoPoisonPrefab => m_stilettoPoisonPrefab;
    public SceneObject? GrizzlyPassivePrefab => m_grizzlyPassivePrefab;
    public SceneObject? ExecutorPassivePrefab => m_executorPassivePrefab;
    public SceneObject? ExecutorPhantomSpawnPrefab => m_executorPhantomSpawnPrefab;
    public SceneObject? FrakirPassivePrefab => m_frakirPassivePrefab;
    public SceneObject? InvisibilityExitSoundPrefab => m_invisibilityExitSoundPrefab;
    public Material? InvisibilityMaterial => m_invisibilityMaterial;
    public Material? FreezeMaterial => m_freezeMaterial;
    public Material? DamageOnActiveCastMaterial => m_damageOnActiveCastMaterial;
    public Material? RageMaterial => m_rageMaterial;
    public Material? FrakirPhantomMaterial => m_frakirPhantomMaterial;

    /// <summary>What marks a ship for as long as it holds a kind that has no look of its own.</summary>
    public SceneObject? GetSign(ConditionType kind)
    {
        // Goes through the entries in list order: if the first and the third both hold the kind,
        // the first wins.
        foreach (var sign in m_conditionSigns)
        {
            // An entry that matches but has no template also ends the search, and the caller gets
            // null just as if nothing had matched.
            if (sign.kinds.Contains(kind))
                return sign.template;
        }
        // No entry lists the kind, so the ship gets no sign.
        return null;
    }

    /// <summary>One look for kinds that mean much the same to a player.</summary>
    public sealed class ConditionSign
    {
        /// <summary>
        /// Shared by all kinds in the list below; the caller is not told which entry matched.
        /// </summary>
        public SceneObject? template;
        /// <summary>
        /// Starts empty, and an entry with no kinds is never chosen.
        /// </summary>
        public List<ConditionType> kinds = [];
    }
}
