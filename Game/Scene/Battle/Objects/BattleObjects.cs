namespace Game.Scene;

/// <summary>Loads and warms up what the ships of all waves need before a battle begins, so that during it only copies are made.</summary>
public sealed class BattleObjects : Component
{
    /// <summary>Stands in for a model that cannot be loaded, since a ship without a view cannot cast.</summary>
    public const string FALLBACK_SHIP = "ship_r1_l_t2";

    private static BattleObjects? s_instance;

    /// <summary>By the name that was asked for. Templates lie outside every scene, so they serve as they are.</summary>
    private readonly Dictionary<string, SceneObject?> m_ships = [];
    private int m_pendingLoads;

    public static BattleObjects Instance =>
        s_instance ? s_instance : s_instance = new SceneObject(nameof(BattleObjects)).Add<BattleObjects>();

    public static SceneObject? InstantiateAbilityEffectEffect(string? name) =>
        BattleSettings.CreateEffect(DataLoader.LoadAbilityEffect(name), null, battleEffect: true, saveScale: true);

    public static T? InstantiateSound<T>(string? name) where T : Component =>
        BattleSettings.CreateEffect((DataLoader.LoadSoundPrefab(name, typeof(SceneObject)) as SceneObject)?.Get<T>(), null,
            battleEffect: true);

    public Routine PrepareC(IEnumerable<Player> agressors, IEnumerable<Player> defenders) =>
        StartRoutine(Prepare([.. agressors.Concat(defenders).SelectMany(team => team.Units)]));

    public SceneObject? InstantiateUnit(string name, Transform? parent = null) =>
        BattleSettings.CreateEffect(GetShip(name), parent, saveScale: true);

    /// <summary>Gives a ship its model, ready for battle.</summary>
    public ShipView? Launch(Ship ship, Transform? parent, AnimatorController? controller)
    {
        if (InstantiateUnit(ship.Instance.GetCurrentPrefab(), parent)?.Get<ShipView>() is not { } view)
            return null;

        view.Behaviour.Scale = ship.ModelScale * ship.Data.Scale;
        ship.View = view;
        view.Mode = ShipViewMode.Battle;
        view.Behaviour.Animator?.controller = controller;
        view.Behaviour.InitBehaviour(ship);
        return view;
    }

    /// <summary>Whether the unit's model, or its stand-in, has been looked for.</summary>
    public bool IsPrepared(Unit unit) => m_ships.ContainsKey(unit.Instance.GetCurrentPrefab());

    private SceneObject? GetShip(string name)
    {
        if (m_ships.TryGetValue(name, out SceneObject? known) && (known is null || known.exists))
            return known;

        bool isPacked = DataLoader.AssetExist(BundleType.Ships, $"prefabs/ships/{name}.prefab");
        if (isPacked && DataLoader.LoadUnit(name) is { } template && template.Get<ShipView>() is { Behaviour.ShipRenderer: not null })
            return m_ships[name] = template;

        KzLog.Error($"The ship template '{name}' is missing or damaged");
        return m_ships[name] = name == FALLBACK_SHIP ? null : GetShip(FALLBACK_SHIP);
    }

    private IEnumerator Prepare(List<Unit> units)
    {
        m_pendingLoads++;
        DataLoader.PreloadAbilitiesAsync(units, effects =>
        {
            effects.ForEach(effect => AssetGPUPreloader.Preload(effect as SceneObject));
            m_pendingLoads--;
        });

        IEnumerable<(string, string)> charges = units.SelectMany(unit => unit.Data.AbilityChargeSettings
            .Select(settings => (Effect: settings.ChargeAbilityEffect, Sound: settings.ChargeSoundEffect))
            .Append((unit.Data.ChargeAbilityEffect, unit.Data.ChargeSoundEffect)));
        foreach ((string effect, string sound) in charges.Distinct())
        {
            Load(DataLoader.LoadAbilityEffectAsync, effect);
            Load(DataLoader.LoadSoundPrefabAsync, sound);
        }

        // Baking the glyphs and compiling for shields, conditions and explosions would otherwise hold up the first hit.
        if (!App.headless)
            AssetGPUPreloader.PreloadMaterials(BitmapFont.Numbers?.GetPageMaterial(), BattleSettings.Instance);

        // One a frame, so that the screen that covers all this keeps moving.
        foreach (Unit unit in units.Where(unit => !IsPrepared(unit)))
        {
            AssetGPUPreloader.Preload(GetShip(unit.Instance.GetCurrentPrefab()));
            yield return null;
        }

        yield return Wait.While(() => m_pendingLoads > 0);
    }

    private void Load(Func<string?, Type, Action<EngineObject?>?, bool> load, string name)
    {
        m_pendingLoads++;
        bool hasBegun = load(name, typeof(SceneObject), loaded =>
        {
            m_pendingLoads--;
            AssetGPUPreloader.Preload((loaded as SceneObject)?.Get<PreloadList>());
        });
        if (!hasBegun)
            m_pendingLoads--;
    }
}
