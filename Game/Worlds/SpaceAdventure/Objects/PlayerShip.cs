/*
 * Turns the loaded ship model into the ship of an adventure. AwaitModel waits for the model,
 * subscribes to the adventure's state and only then registers with the map, which calls back into
 * InitializeInternal to apply the selected ship's design. From then on the state's events drive
 * the damage texts and the destruction, until OnDisabled unsubscribes.
 */
namespace Game.Worlds;

/// <summary>
/// The player's ship in a space adventure. The map loads its model, which comes from the battle; this takes off what only battles need, and
/// gives the ship what the event says about it.
/// </summary>
public sealed class PlayerShip : WorldObjectBase
{
    /// <summary>Stands for z while y runs along the ship, because it is pitched by 90 degrees.</summary>
    [Serialize] private BoxCollider m_boxCollider = null!;

    [Serialize] private SceneObject? m_destroyEffect;
    [Serialize] private Transform m_shipHighlight = null!;
    [Serialize] private CombatTextSpawner? m_combatTextSpawner;
    [Serialize] private SharedHighlightMaterial m_sharedHighlightMaterial = null!;

    private NodeMapShip? m_nodeMapShip;
    private SpaceAdventureState? m_currentState;

    /// <summary>
    /// Registering at start would run InitializeInternal at once, perhaps before the model exists;
    /// AwaitModel registers instead.
    /// </summary>
    protected override bool RegisterOnStart => false;

    protected override void OnStarted() => StartRoutine(AwaitModel());

    protected override void InitializeInternal(SpaceAdventureConfig config)
    {
        // The model is certain to be there because AwaitModel registers this object only after it
        // has found both the ship and its view.
        NodeMapShip ship = m_nodeMapShip!;
        ShipView view = m_nodeMapShip!.View!;
        SpaceAdventureConfig.AdventureShip design = WorldMap!.SelectedShip;
        StripBattleParts(view);
        // Only x and y come from the design; z keeps the value set in the scene.
        m_boxCollider.size = new Vector3(design.ShipColliderSizeX, design.ShipColliderSizeY, m_boxCollider.size.z);
        m_boxCollider.center = design.ShipColliderOffsetV2Value;
        ship.Acceleration = design.ShipParamAcceleration;
        ship.DeaccelerationCoeff = design.ShipParamDeacceleration;
        ship.AngleLerpStrength = design.ShipParamAngleLerpStrength;
        ship.BreakingDistance = design.ShipParamBreakingDistance;
        ship.MaxSpeed = design.ShipParamMaxSpeed;
        ship.DisablePointer = true;
        ShowHighlight(design, view);
        // Multiplies the present scale, so initialising the same view twice would apply the factor
        // twice.
        view.transform.localScale *= design.ShipViewSizeMultiplier;
        view.SetEnginesActive(true);
    }

    protected override void OnDisabled()
    {
        // A handler left on the state would still be called for a ship that is switched off.
        m_currentState?.OnAdventureEnd -= OnAdventureEnd;
        m_currentState?.OnHealthChanged -= OnHealthChanged;
    }

    private static void StripBattleParts(ShipView view)
    {
        foreach (Component part in view.All<Component>(inactive: true))
        {
            if (part is ColliderEventListener or Collider or CombatTextSpawner or FxOutline)
                Destroy(part);
        }
    }

    private IEnumerator AwaitModel()
    {
        // Looks again each frame. A lookup that succeeds is still followed by a frame's wait
        // before the condition is tested.
        while (!m_nodeMapShip || !m_nodeMapShip.View)
        {
            m_nodeMapShip = Get<NodeMapShip>();
            yield return null;
        }

        m_currentState = WorldMap?.CurrentState;
        m_currentState?.OnAdventureEnd += OnAdventureEnd;
        m_currentState?.OnHealthChanged += OnHealthChanged;
        GetOrAdd<AnimationPause>().TryInitialize();
        // Comes last because the map initialises the ship inside this call.
        WorldMap?.RegisterObject(this);
    }

    private void ShowHighlight(SpaceAdventureConfig.AdventureShip design, ShipView view)
    {
        m_shipHighlight.localPosition = design.HighlightOffsetValue;
        m_shipHighlight.localScale = design.HighlightSizeValue;
        // With a player record this is the player's own hero, or null if he lacks it; without a
        // record a hero is created for the ship. Null leads to the design's plain highlight
        // colour, a hero to the colour for its skin.
        HeroInstance? hero = PlayerData.WorkingCopy is { } player
            ? player.HeroCollection.TryGet(design.ShipId)
            : HeroInstance.Create(design.ShipId, 1);
        m_sharedHighlightMaterial.Initialize(hero == null ? design.HighlightColorValue : design.GetHighlightColorValue(hero.SkinIndex));
        m_shipHighlight.SetParent(view.Behaviour.transform);
    }

    private void OnHealthChanged(SpaceShipHealthInfo health)
    {
        // Changes of zero and changes that end at full health show no text: with a maximum of 100,
        // one that leaves 80 is shown, one that leaves 100 is not.
        if (health.Delta != 0 && health.CurrentHealth != health.MaxHealth)
            m_combatTextSpawner.Alive()?.Push(WorldMap?.TextSettings.MineDamage, Figures.Grouped(health.Delta));
    }

    private void OnAdventureEnd(SpaceAdventureEndTrigger trigger)
    {
        if (trigger != SpaceAdventureEndTrigger.ShipDestroyed)
            return;

        // Only the model is hidden; this object stays active.
        m_nodeMapShip?.View.Alive()?.obj.SetActive(false);
        Fx.Spawn(m_destroyEffect, transform.position);
        SoundManager.Instance.PlaySoundOneShot(SoundType.SpaceAdventure_ShipExplosion);
    }
}
