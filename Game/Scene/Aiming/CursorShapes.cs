/*
 * Chooses the shape and size of an ability's cursor by the type of the object in its effect.
 * GetEffect finds that object, which the other public methods take as their effect argument;
 * GetRadius also takes the cursor type, so GetCursorType has to be asked before it. No result is
 * kept here, yet GetRadius briefly writes to a launcher template.
 */
namespace Game.Scene;

/// <summary>Which cursor an ability gets, and how large, by the weapon in its effect.</summary>
public static class CursorShapes
{
    public static readonly Vector2 DefaultWidthAndHeight = new(1, 5);

    // A ring a little smaller than the blast promises nothing that then fails.
    private const float RING_MARGIN = 0.1f;

    /// <summary>The first weapon of a sequence's effect, or that effect's bare object; null without an effect.</summary>
    public static EngineObject? GetEffect(AbilityActionSequence sequence)
    {
        if (string.IsNullOrEmpty(sequence.Effect) || DataLoader.LoadAbilityEffect(sequence.Effect) is not { } template)
            return null;

        // The order of the components decides, not the order of the types in this test. An effect
        // without such a weapon yields the template itself, so null means only that no effect was
        // loaded.
        return template.components.FirstOrDefault(
            component => IsLineOrPoint(component) || component is FxMissile or FxGrenadeLauncher or FxLaserLauncher or FxMachineGun3)
            ?? (EngineObject)template;
    }

    /// <summary>
    /// The first arm that fits wins, so Predefined hides the cursor even without an effect, and
    /// null is settled before the weapons are tested. A FxLaserLauncher gives AoeFirst with HitAll,
    /// but falls through to None with HitFirst.
    /// </summary>
    public static CursorType GetCursorType(CursorLockType lockType, SequenceHitType hitType,
        EngineObject? effect) => (hitType, effect) switch
    {
        _ when lockType == CursorLockType.Predefined => CursorType.Invisible,
        (_, null) => hitType == SequenceHitType.HitTarget ? CursorType.Point : CursorType.None,
        (SequenceHitType.NoHit, _) => CursorType.Point,
        (SequenceHitType.HitFirst, _) when IsLineOrPoint(effect) => CursorType.LineFirst,
        (SequenceHitType.HitAll, _) when IsLineOrPoint(effect) => CursorType.LineAll,
        (SequenceHitType.HitTarget, _) when IsLineOrPoint(effect) => CursorType.Point,
        (SequenceHitType.HitFirst or SequenceHitType.HitAll, FxMissile or FxGrenadeLauncher) => CursorType.AoeFirst,
        (SequenceHitType.HitAll, FxLaserLauncher) => CursorType.AoeFirst,
        (SequenceHitType.HitTarget, FxMissile or FxGrenadeLauncher or FxMachineGun3) => CursorType.AoePoint,
        (SequenceHitType.HitFirst or SequenceHitType.HitAll or SequenceHitType.HitTarget, _) => CursorType.None,
        _ => throw BattleErrors.UnknownCase(hitType),
    };

    /// <summary>
    /// NoHit gets 1 by 5 even if its weapon has a size of its own.
    /// </summary>
    public static Vector2 GetWidthAndHeight(AbilityActionSequence sequence, EngineObject? effect) =>
        sequence.HitType != SequenceHitType.NoHit && effect is IFxCursorAbility weapon ? weapon.GetWidthAndHeight() : DefaultWidthAndHeight;

    /// <summary>
    /// A Radius parameter overrides the weapon and is taken as it stands, without the margin, even
    /// if the effect is null. Otherwise a launcher's radius of 3 gives 2.9, while a missile's 3
    /// stays 3.
    /// </summary>
    public static float GetRadius(AbilityActionSequence sequence, EngineObject? effect, CursorType type, Unit caster) => effect switch
    {
        _ when sequence.TryGetParam(AbilityActionSequence.Param.Type.Radius, out float radius) => radius,
        FxMissile missile => missile.ExplosionRadius,
        FxGrenadeLauncher launcher => GetRadius(launcher, type, caster) - RING_MARGIN,
        FxLaserLauncher launcher when type == CursorType.AoeFirst => launcher.Radius - RING_MARGIN,
        _ => 1,
    };

    private static float GetRadius(FxGrenadeLauncher template, CursorType type, Unit caster)
    {
        // The radius must be read between these two assignments, while the caster is the
        // Instigator. Afterwards that is null, whatever it held before.
        template.Instigator = caster;
        float radius = type == CursorType.AoeFirst ? template.CursorRadius : template.Radius;
        template.Instigator = null;
        return radius;
    }

    private static bool IsLineOrPoint(EngineObject effect) =>
        effect is FxBullet or FxLaser or FxDeathRay or FxMelee or FxSingularityMissile or FxLighting or FxLightingSource or FxStealing
            or FxMachineGun or FxMissiles or FxMachineGun2;
}
