/*
 * Names the tags that a unit can carry and gives the generic Tags base a way to be copied.
 */
namespace Game.Data;

/// <summary>The special behaviours of a unit that battle and scene test for.</summary>
public sealed class UnitTags : Tags<UnitTags.Type>
{
    /// <summary>
    /// The values are plain numbers, not bit flags, so a unit has several tags by listing them.
    /// They are written out with gaps, so a new tag can go between two others, say 25 between
    /// Minion and Boss, without shifting any value.
    /// </summary>
    public enum Type
    {
        None = 0,
        Common = 10,
        Minion = 20,
        Boss = 30,
        Inverter = 40,
        Frigate = 110,
        Fighter = 120,
        Interseptor = 130,
        Alien = 140,
        Mk1 = 210,
        Mk2 = 220,
        Mk3 = 230,
        Mk4 = 240,
        ShipGraveyard = 250,
        PlasmaWeapon = 310,
        RocketWeapon = 320,
        ShieldIsHealth = 400,
        IgnoreFxGravity = 410,
        IgnorePlasmaArc = 420,
        NoChargeAnim = 430,
        TitanDeathAnim = 440,
        Snow = 441,
        Titan = 442,
        Inquisitor = 443,
        PhantomSpawner = 444,
        Phantom = 445,
        BlackSwarm = 446,
        Kite = 447,
        Destroyer = 448,
        WakizashiAe = 449,
        HalloweenBoss = 450,
        Frakir = 451,
        TemplarAe = 452,
        PolarBear = 453,
        DestroyerMob = 454,
        RoninAe = 455,
        EnableCritChanceStack = 456,
        IgnoreValentineShield = 457,
        ChargeChangeResist = 458,
        EnableDamageBuffStack = 459,
        CanSurviveDeadlyDamage = 460,
        UseEffectsFromAbility = 461,
        UseCustomEffect = 462,
        EnableChargeSpeedBuffStack = 463,
        EnableDamageResistBuffStack = 464,
        EnableIgniteBuffStack = 470,
        CanResistPassiveBlock = 480,
    }

    /// <summary>
    /// The values go into a new collection, so adding or removing a tag on the copy leaves this
    /// object unchanged.
    /// </summary>
    public UnitTags Clone() => new() { m_values = [.. m_values] };
}
