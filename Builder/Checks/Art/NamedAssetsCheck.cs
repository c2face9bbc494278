/*
 * Gathers asset names from the tables and from the game's code, and reports those whose file is
 * not among the build's entries. NamedByTables and NamedByCode both pair a name with the
 * DataLoader method that would load it; Resolve turns that pair into a path, which Run looks up.
 * Table records are turned into places first, so that both sources can be reported alike.
 */
namespace Builder;

/// <summary>
/// Every template and clip exists that a unit names, or that the game's code spells out in a call that loads it.
/// The effects of abilities have a check of their own, and so has whatever a template or a typed field refers to.
/// </summary>
public sealed class NamedAssetsCheck : IContentCheck
{
    // It reads all the game's code.
    public bool IsSlow => true;

    public void Run(ContentBuild build)
    {
        // Case is ignored, so a name that differs from its file only in case passes.
        var packed = new HashSet<string>(build.Entries.Select(entry => entry.Path), StringComparer.OrdinalIgnoreCase);
        IEnumerable<(Place Place, string Loader, string Name)> named = NamedByTables()
            .Select(use => (Place: build.Tables.PlaceOf(use.Record), use.Loader, use.Name)).Concat(NamedByCode());
        // An empty name stands for no asset and is skipped.
        foreach ((Place place, string loader, string name) in named.Where(use => use.Name.Length > 0))
        {
            (string what, string path) = Resolve(loader, name);
            if (!packed.Contains(path))
                build.Report.Error(place, $"there is no {what} \"{name}\"");
        }
    }

    /// <summary>
    /// The last arm takes whatever is not listed above, which now is LoadShipAnimation alone. A
    /// loader added to either source needs its own arm, or its names would be sought among the
    /// clips.
    /// </summary>
    private static (string What, string Path) Resolve(string loader, string name) => loader switch
    {
        nameof(DataLoader.LoadUnit) => ("ship template", $"assets/{DataLoader.ShipsPath}/{name}.prefab"),
        nameof(DataLoader.LoadAbilityEffect) => ("effect", $"assets/{DataLoader.AbilityEffectsPath}/{name}.prefab"),
        nameof(DataLoader.LoadSoundPrefab) => ("sound template", $"assets/{DataLoader.SoundEffectsPath}/{name}.prefab"),
        _ => ("ship clip", $"assets/{DataLoader.ShipAnimationsPath}/{name}.anim"),
    };

    private static IEnumerable<(object Record, string Loader, string Name)> NamedByTables()
    {
        // Mobs that refer to a hero are left out.
        foreach (UnitDataBase unit in Checked.Units.Where(unit => unit is not MobData { ReferencedHero: not null }))
        {
            foreach (string model in unit.Skins.Select(skin => skin.Prefab).Prepend(unit.Prefab))
                yield return (unit, nameof(DataLoader.LoadUnit), model);
            // The unit's own effect comes first, then one for each charge setting: two settings
            // give three names.
            foreach (string effect in unit.AbilityChargeSettings.Select(charge => charge.ChargeAbilityEffect)
                .Prepend(unit.ChargeAbilityEffect))
                yield return (unit, nameof(DataLoader.LoadAbilityEffect), effect);
            foreach (string sound in unit.AbilityChargeSettings.Select(charge => charge.ChargeSoundEffect).Prepend(unit.ChargeSoundEffect))
                yield return (unit, nameof(DataLoader.LoadSoundPrefab), sound);
        }

        // Three kinds of animation set are brought to one shape, each with its clips, so that an
        // error can point to the set that names the clip.
        IEnumerable<(object Set, string[] Clips)> sets =
        [
            .. HeroStorage.Const.ChargeAnims.Items.Select(set => (set, new[] { set.Begin, set.Middle, set.End })),
            .. HeroStorage.Const.IdleAnims.Items.Select(
                set => (set, new[] { set.DefaultIdle, set.Idle1, set.Idle2, set.Idle3, set.Idle4 })),
            .. AbilityStorage.Const.AnimationSets.Items.Select(set => (set, new[] { set.Begin, set.Middle, set.End })),
        ];
        foreach ((object set, string clip) in sets.SelectMany(set => set.Clips, (set, clip) => (set.Set, clip)))
            yield return (set, nameof(DataLoader.LoadShipAnimation), clip);
    }

    /// <summary>
    /// Each text found in a call counts as a name of its own, so a call with two texts gives two
    /// entries at the same place.
    /// </summary>
    private static IEnumerable<(Place Place, string Loader, string Name)> NamedByCode() =>
        from loader in new[]
        {
            nameof(DataLoader.LoadUnit), nameof(DataLoader.LoadAbilityEffect), nameof(DataLoader.LoadSoundPrefab),
            nameof(DataLoader.LoadShipAnimation),
        }
        from use in CodeIndex.Of(nameof(Game)).UsesOf(typeof(DataLoader), loader)
        from name in use.Texts
        select (use.Place, loader, name);
}
