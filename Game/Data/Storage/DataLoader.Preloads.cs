namespace Game.Data;

// What a battle loads before it starts, so that it doesn't stall on a load in its middle.
public static partial class DataLoader
{
    public static void PreloadAbilityEffect(IAbilityData? abilityData)
    {
        foreach (string effect in EffectsOf(abilityData))
            LoadAbilityEffect(effect);
    }

    /// <summary>Loads the effects of each unit's current auto and active ability, and of its passives.</summary>
    public static void PreloadAbilities(IEnumerable<Unit?> units)
    {
        foreach (Unit unit in units.OfType<Unit>())
        {
            foreach (AbilityBase? ability in (AbilityBase?[])[unit.AutoAbility, unit.ActiveAbility, .. unit.PassiveAbilities])
                PreloadAbilityEffect(ability?.IData);
        }
    }

    /// <summary>Loads all templates side by side.</summary>
    public static void PreloadUnitsAsync(IEnumerable<Unit?> units, Action? onComplete) =>
        LoadTogether(TemplatesOf(units), LoadUnitAsync, _ => onComplete?.Invoke());

    /// <summary>Loads one template after the other.</summary>
    public static void PreloadUnitsAsyncSeq(IEnumerable<Unit?> units, Action? onComplete)
    {
        var templates = new Queue<string>(TemplatesOf(units));
        LoadNext(null);

        void LoadNext(EngineObject? loaded)
        {
            while (templates.TryDequeue(out string? template))
            {
                if (LoadUnitAsync(template, null, LoadNext))
                    return;
            }
            onComplete?.Invoke();
        }
    }

    public static void PreloadAbilityEffectAsync(IAbilityData? abilityData, Action<List<EngineObject?>>? onComplete) =>
        LoadTogether(EffectsOf(abilityData), LoadAbilityEffectAsync, onComplete);

    /// <summary>Loads the effects of all abilities of the units.</summary>
    public static void PreloadAbilitiesAsync(IEnumerable<Unit?> units, Action<List<EngineObject?>>? onComplete) => LoadTogether(
        units.OfType<Unit>()
            .SelectMany(unit => (AbilityBase[])[.. unit.AutoAbilities, .. unit.ActiveAbilities, .. unit.PassiveAbilities])
            .SelectMany(ability => EffectsOf(ability.IData)),
        LoadAbilityEffectAsync, onComplete);

    private static IEnumerable<string> TemplatesOf(IEnumerable<Unit?> units) =>
        units.OfType<Unit>().Select(unit => unit.Instance.GetCurrentPrefab());

    private static IEnumerable<string> EffectsOf(IAbilityData? ability) =>
        ability?.ActionSequences.SelectMany(sequence => sequence.Actions.Select(action => action.Effect).Prepend(sequence.Effect)) ?? [];

    /// <summary>Calls back with what the loads that started have brought, null for a failed one; at once when none started.</summary>
    private static void LoadTogether(
        IEnumerable<string> names, Func<string, Type?, Action<EngineObject?>, bool> start, Action<List<EngineObject?>>? onComplete)
    {
        List<EngineObject?> loaded = [];
        int started = 0;
        started = names.Count(name => start(name, null, asset =>
        {
            loaded.Add(asset);
            if (loaded.Count == started)
                onComplete?.Invoke(loaded);
        }));

        if (started == 0)
            onComplete?.Invoke(loaded);
    }
}
