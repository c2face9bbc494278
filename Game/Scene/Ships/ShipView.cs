/*
 * Builds a ship's exhausts on waking and its battle equipment when Mode first goes from None to
 * Battle. Ship must be set before Mode, because the shield, the charge point, the choice of death
 * and the skin all read it. From then on OnFrame ends plain casts, lets the ship drift and gives
 * subclasses their turn, while OnHit and the pointer's events come from outside. OnDestroyed gives
 * back what the view holds: slowed time, exhausts and the pooled shield.
 */
namespace Game.Scene;

/// <summary>Where a ship is shown.</summary>
public enum ShipViewMode { None = 0, Battle = 1, Hangar = 2, Map = 3 }

/// <summary>
/// The root of every ship model, in battle, in the hangar and on the map. This file holds its look and its reactions to hits and
/// to the pointer; casting, motion, death and previews have a file each.
/// </summary>
public partial class ShipView : ColliderOwner
{
    /// <summary>
    /// The shield is fetched and returned under this one key, so both calls must go on using it.
    /// </summary>
    private const string SHIELD_POOL_ID = "ship_shield";
    private const float MIN_SHIELD_SIZE = 0.01f;

    /// <summary>These show a shell of their own, which takes the place of the shield's ripple.</summary>
    private static readonly ConditionType[] s_shells =
    [
        ConditionType.Invulnerability, ConditionType.AbsorbShield, ConditionType.ObjectNY18Shield,
        ConditionType.ValentineShield, ConditionType.ZealotShield, ConditionType.TeutonicShield,
    ];

    [Serialize] private ShipBehaviour m_behaviour = null!;
    [Serialize] private SceneObject? m_skinEffects;
    [Serialize] private float m_shieldSize = 4;
    /// <summary>
    /// Picks the template and names the pool at once: 4 gives "ship_engine_4". The boosts do the
    /// same with their own id.
    /// </summary>
    [Serialize] private int m_engineId = 4;
    [Serialize] private int m_boostId = 6;
    [Serialize] private Vector3 m_chargeEffectPos;
    /// <summary>
    /// Added to the world position as it is, so the bar's offset does not turn or grow with the
    /// ship.
    /// </summary>
    [Serialize] private Vector3 m_hpAgressorPos = new(0.8014643f, -0.5942614f, -1.1f);
    [Serialize] private Vector3 m_hpDefenderPos = new(1.46f, -0.74f, -1.23f);

    private ExhaustSet? m_engines;
    private ExhaustSet? m_boosts;
    private FxEnergyShield? m_energyShield;
    /// <summary>
    /// Remembers that a drag was accepted, so that the panel hears of an end only after a
    /// beginning.
    /// </summary>
    private bool m_isDragged;

    /// <summary>
    /// AnimatedAbility is worked out here once, so a later change of the unit's ability data shows
    /// only after Ship is set again.
    /// </summary>
    public Ship? Ship
    {
        get;
        set
        {
            field = value;
            AnimatedAbility = value?.ActiveAbility?.Data?.AnimationSet != null;
        }
    }

    public ShipViewMode Mode
    {
        get;
        set
        {
            // The field still holds the old mode until the end of the setter, which makes this
            // test possible. A ship that goes from Hangar to Battle does not pass it and gets no
            // shield or charge point.
            if (field == ShipViewMode.None && value == ShipViewMode.Battle)
                EnterBattle();
            if (value == ShipViewMode.Map)
                Listener?.ProfileId = CollisionSettings.Instance.CampaignShipProfile;

            // Without a ship the comparison with null is false, so the hull counts as unskinned.
            bool isSkinned = value == ShipViewMode.Hangar && Ship?.Instance.SkinIndex > 0;
            SetCubeMapEnabled(isSkinned);
            m_skinEffects.Alive()?.SetActive(isSkinned);
            field = value;
        }
    }

    /// <summary>Set while the player aims: valid targets are lit, all others dimmed.</summary>
    public bool ValidCursorTarget
    {
        get;
        set
        {
            field = value;
            m_behaviour.Highlight?.Set(value ? ShipHighlight.Type.Light : ShipHighlight.Type.Dark);
        }
    }

    public ShipBehaviour Behaviour => m_behaviour;
    public CombatTextSpawner? CombatText { get; private set; }
    public Transform? ChargePoint { get; private set; }
    public bool BoostsActive => m_boosts?.IsActive ?? false;

    /// <summary>The shield's diameter in the model's own units.</summary>
    public float ShieldSize => m_shieldSize / m_behaviour.transform.localScale.y;

    public Vector3 WorldPosition => transform.position;
    public Vector3 HpBarAgressorPosition => WorldPosition + m_hpAgressorPos;
    public Vector3 HpBarDefenderPosition => WorldPosition + m_hpDefenderPos;

    private bool TakesGestures => Mode == ShipViewMode.Battle && Ship is { IsDead: false } && !UiCamera.pointerOverUi;

    /// <summary>
    /// Null outside battle, without a player, or when the player's cursor is not a living
    /// CursorManager; callers test for that instead of asking for the mode.
    /// </summary>
    public CursorManager? GetCursor() => Mode == ShipViewMode.Battle ? (Ship?.Player?.Cursor as CursorManager).Alive() : null;

    public void SetEnginesActive(bool isActive) => m_engines?.IsActive = isActive;

    public void SetBoostsActive(bool isActive) => m_boosts?.IsActive = isActive;

    /// <param name="followHierarchy">Whether the exhaust grows with the objects above it.</param>
    public void SetEngineScaleMode(bool followHierarchy)
    {
        m_boosts?.SetScaleMode(followHierarchy);
        m_engines?.SetScaleMode(followHierarchy);
    }

    public void DoDodgeAnimation() => m_behaviour.Dodge();

    /// <summary>
    /// Colours the target by whether the aiming ship is on its side. A dimmed ship stays dim, and
    /// OnCursorExit puts a lit one back to Light.
    /// </summary>
    public void OnCursorEnter(ShipView owner)
    {
        if (ValidCursorTarget)
            m_behaviour.Highlight?.Set(owner.Ship?.Side == Ship?.Side ? ShipHighlight.Type.Ally : ShipHighlight.Type.Enemy);
    }

    public void OnCursorExit(ShipView owner)
    {
        if (ValidCursorTarget)
            m_behaviour.Highlight?.Set(ShipHighlight.Type.Light);
    }

    /// <summary>Reacts to a hit that has been accepted.</summary>
    public void OnHit(ColliderOwner? other)
    {
        if (!other || !other.Collider || Ship is not { } ship)
            return;

        // A harmless touch makes no sound or flash, but the conditions' view below still hears of
        // it.
        if (other.Type != ColliderType.NoDamage)
            ShowImpact(ship, other);

        if (other is FxMelee && !ship.HasTag(UnitTags.Type.IgnorePlasmaArc))
            m_behaviour.ReactToMeleeDamage();

        (ship.Conditions.View as ConditionManagerView)?.OnHit(other);
    }

    public void AttachEffect(string effectName)
    {
        if (DataLoader.LoadAbilityEffect(effectName) is not { } template)
            return;

        // An effect without a LifeTime would stay on the hull for good, so it is reported and not
        // created.
        if (template.Get<LifeTime>())
            BattleSettings.CreateEffect(template, m_behaviour.transform);
        else
            KzLog.Error($"{effectName} has no lifetime! FIX IT. Effect has been destroyed");
    }

    /// <summary>Takes the sizes that depend on the hull's shape.</summary>
    internal void Fit(float shieldSize, Vector3 chargePoint, Vector3 hpAgressorPos, Vector3 hpDefenderPos)
    {
        // The shield and the charge point take their size and place once, in EnterBattle, so a
        // later call does not change those already made.
        m_shieldSize = shieldSize;
        m_chargeEffectPos = chargePoint;
        m_hpAgressorPos = hpAgressorPos;
        m_hpDefenderPos = hpDefenderPos;
    }

    protected override void OnAwake()
    {
        // The fittings come first, so that the sizes they may set are in place before battle
        // equipment is built from them.
        Get<HullFittings>()?.Apply(this);
        if (CombatTextSpawner.GlobalEnabled)
        {
            CombatText = GetOrAdd<CombatTextSpawner>();
            CombatText.Owner = this;
        }

        m_skinEffects.Alive()?.SetActive(false);
        BattleSettings settings = BattleSettings.Instance;
        m_engines = new ExhaustSet($"ship_engine_{m_engineId}", settings.GetEngine(m_engineId), m_behaviour.Engines, isActive: true);
        m_boosts = new ExhaustSet($"ship_boost_{m_boostId}", settings.GetBoost(m_boostId), m_behaviour.Boosts, isActive: false);
        PrepareMoves();
        ResetIdleCooldown();
    }

    protected override void OnStart() => m_behaviour.Shell.Alive()?.obj.SetActive(true);

    protected override void OnFrame()
    {
        // Runs before UpdateIdle, so that a ship whose plain cast ends here is Idle again for the
        // drift in the same frame.
        EndPlainCast();
        UpdateIdle();
        OnUpdate();
    }

    protected override void OnDestroyed()
    {
        // A ship destroyed while it charges would otherwise leave the battle in slow motion.
        ReleaseTime();
        m_engines?.Dispose();
        m_boosts?.Dispose();
        // The shield is on loan from the pool, so it goes back instead of perishing with the hull.
        StaticPool.Instance.Return(SHIELD_POOL_ID, m_energyShield.Alive()?.obj);
        m_energyShield = null;
        Ship = null;
        CombatText = null;
    }

    protected virtual void OnUpdate() { }

    protected override void OnMouseClick()
    {
        if (!TakesGestures || Ship?.Player?.BattleState != BattleInstanceState.RoundActive
            || !GameFeatures.IsEnabled(GameFeatures.Type.ShipTooltip))
            return;

        if (Ship.Data.Class == UnitClass.Destroyer)
            UIHelper.ShowDestroyerTooltip(Ship);
        else
            UIHelper.ShowShipTooltip(Ship);
    }

    protected override void OnMouseDragBegin()
    {
        // Only ships in the Agressor's cells start a drag; on the others the gesture does nothing.
        if (!TakesGestures || Ship?.Cell is not { Side: BattleSide.Agressor } cell)
            return;

        m_isDragged = true;
        ArenaMain.Current?.Hud?.AbilityPanel.OnBeginDrag(cell.Position, 0);
    }

    // Also over the interface: an aim that never ends would leave the battle in slow motion.
    protected override void OnMouseDragEnd()
    {
        if (m_isDragged && Ship?.Cell is { } cell)
            ArenaMain.Current?.Hud?.AbilityPanel.OnEndDrag(cell.Position, 0);

        m_isDragged = false;
    }

    private void EnterBattle()
    {
        CreateEnergyShield();
        CreateChargePoint();
        ChooseDeath();
    }

    private void CreateEnergyShield()
    {
        // Without a shield object m_energyShield stays null, and ShowImpact then treats each hit
        // as one on the bare hull.
        if (m_shieldSize <= MIN_SHIELD_SIZE || Ship?.HasTag(UnitTags.Type.ShieldIsHealth) == true)
            return;

        if (StaticPool.Instance.GetInstance(SHIELD_POOL_ID, BattleSettings.Instance.ShieldPrefab.Alive()?.obj, true) is not { } shield)
            return;

        // With an m_shieldSize of 4, a model whose localScale.y is 2 and a Behaviour.Scale of 1.5,
        // the size passed is 4 / 2 * 1.5 = 3.
        shield.transform.AttachTo(m_behaviour.transform, ShieldSize * m_behaviour.Scale);
        m_energyShield = shield.Get<FxEnergyShield>();
    }

    private void CreateChargePoint()
    {
        ChargePoint = new SceneObject("charge_point", m_behaviour.transform).transform;
        // An EffectScale of 3 on a Scale of 2 gives 1.5. Missing data or a Scale of zero or less
        // gives 1, which also avoids dividing by zero.
        ChargePoint.localScale = Vector3.one * (Ship?.Data is { Scale: > 0 } data ? data.EffectScale / data.Scale : 1);
        ChargePoint.localPosition = m_chargeEffectPos;
    }

    private void SetCubeMapEnabled(bool isEnabled)
    {
        Material? hull = m_behaviour.ShipRenderer.material;
        hull?.Keyword("CUBEMAP_ON", isEnabled);

        // Without any reflection a hull looks like cardboard, so it is switched off only where the material asks for that.
        if (isEnabled)
            hull?.Keyword("CUBEMAP_OFF", false);
    }

    private void ShowImpact(Ship ship, ColliderOwner other)
    {
        // One active shell is enough to end the method, so such a ship shows neither ripple nor
        // flash and plays no impact sound from here.
        foreach (ConditionType shell in s_shells)
        {
            if (ship.Conditions.Has(shell))
                return;
        }

        if (ship.NormalizedShield <= 0 || !m_energyShield)
        {
            PlaySound(SoundPrefabType.BattleHullHit, WorldPosition);
            m_behaviour.Flash();
            return;
        }

        // Points the way the shot travels. A rocket may arrive at any angle to its own nose, so
        // the line from it to the ship is used instead.
        Vector3 direction =
            (other.Type == ColliderType.Rocket ? WorldPosition - other.transform.position : other.transform.forward).normalized;
        // Both the sound and the ripple belong on the side the shot came from. For a shot along +z
        // at a ship in the origin with size 4, the sound is at (0, 0, -4) and the shield gets (0,
        // 0, -1).
        PlaySound(SoundPrefabType.BattleShieldHit, WorldPosition - m_shieldSize * direction);
        m_energyShield.Hit(-direction);
    }

    private static void PlaySound(SoundPrefabType type, Vector3 position)
    {
        // A sound that is missing or would not play now is dropped before anything is spawned.
        if (LoadSound(type) is { WillPlay: true } sound)
            Fx.Spawn(sound, position);
    }

    private static AudioSourceEx? LoadSound(SoundPrefabType type) => SoundStorage.Instance.GetPrefabData(type)?.LoadEx();
}
