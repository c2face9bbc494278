/*
 * Compares two sets of component type names that begin with "Fx": those on the sample effects and
 * those on effects fired by heroes, mobs and destroyers. Sample effects are left out of the fired
 * set, because a ship that fires a sample doesn't prove that a real effect uses the kind.
 */
namespace Tests;

/// <summary>A weapon that no ship carries might as well not have been built.</summary>
[Category("Content")]
public sealed class ArsenalTests : RealContentTest
{
    private const string SAMPLE = "kit_";

    [Test]
    public void EveryKindOfWeaponIsFiredBySomeShip()
    {
        IEnumerable<UnitDataBase> ships = HeroStorage.Instance.Items.Concat<UnitDataBase>(MobStorage.Instance.Items)
            .Concat(DestroyerStorage.Instance.Items);
        // OfType drops effects that load as null, so they add no kinds.
        var fired = ships.SelectMany(GetAbilities).SelectMany(ability => ability.ActionSequences)
            .Select(sequence => sequence.Effect).Where(effect => !effect.StartsWith(SAMPLE, StringComparison.Ordinal)).Distinct()
            .Select(DataLoader.LoadAbilityEffect).OfType<SceneObject>().SelectMany(GetKinds).ToHashSet();
        var built = Assets.Names(typeof(SceneObject)).Select(Path.GetFileNameWithoutExtension)
            .Where(name => name!.StartsWith(SAMPLE, StringComparison.Ordinal))
            .SelectMany(name => GetKinds(DataLoader.LoadAbilityEffect(name)!)).ToHashSet();

        // An empty set of samples would pass the next check without testing anything.
        Assert.That(built, Has.Count.GreaterThan(20));
        Assert.That(built.Except(fired), Is.Empty);
    }

    /// <summary>
    /// Active, automatic and passive abilities all count; those without data are dropped.
    /// </summary>
    private static IEnumerable<IAbilityData> GetAbilities(UnitDataBase ship) =>
        ship.AutoAbilities.Concat(ship.ActiveAbilities).Select(AbilityData.Get)
            .Concat<IAbilityData?>(ship.PassiveAbilities.Select(PassiveAbilityData.Get)).OfType<IAbilityData>();

    private static IEnumerable<string> GetKinds(SceneObject effect) =>
        effect.components.Select(part => part.GetType().Name).Where(kind => kind.StartsWith("Fx", StringComparison.Ordinal));
}
