/*
 * Chooses, makes, shows and hides the objects, shell materials and flicker that stand for a
 * condition on a ship. OnAdd calls Show for an entry that may be seen, and OnRemove calls Hide
 * once no visible entry of that look is left. Show reuses the object kept in m_effects or has
 * Create make one, and Activate switches it on; Hide plays the shell's closing animation and
 * leaves the object to Deactivate. Stun, invisibility and capture need more than an object, so
 * both methods end with steps for them.
 */
namespace Game.Scene;

// What each kind of condition puts on its ship, and how it takes that off again.
public sealed partial class ConditionManagerView
{
    private const float LEAST_SHIELD_SIZE = 0.01f;
    private const float FLICKER_DELAY = 0.4f, FLICKER_STEP = 0.05f;
    private const int FLICKER_PASSES = 4;

    /// <summary>
    /// Built once and shared by the flickers: 0, 0.05, 0.1 and 0.15 s for passes 0 to 3, which is
    /// what slows the blinking down.
    /// </summary>
    private static readonly Wait[] s_flickerPauses =
        [.. Enumerable.Range(0, FLICKER_PASSES).Select(pass => Wait.Seconds(pass * FLICKER_STEP))];

    private FxLink? m_capture;
    private Routine? m_flicker;
    private bool m_isFreezingShowing;

    private static BattleSettings Settings => BattleSettings.Instance;

    /// <summary>
    /// Some arms yield a component and others an object, so Show turns the result into its object
    /// before storing it. A null result stores nothing, and the look is tried again at the next
    /// Show. Kinds without an arm of their own take their sign from the settings.
    /// </summary>
    private static EngineObject? Create(ConditionType look, ShipView view, ConditionIn entry) => look switch
    {
        ConditionType.Invulnerability => CreateBubble(Settings.InvulnerabilityPrefab, view),
        ConditionType.TeutonicShield => CreateBubble(Settings.TeutonicShieldPrefab, view),
        ConditionType.ValentineShield => CreateBubble(Settings.ValentineShieldPrefab, view),
        ConditionType.DamageToHeal => CreateBubble(Settings.DamageToHealPrefab, view),
        ConditionType.HonorDamageToHeal => CreateBubble(Settings.DamageToHealPrefab_Honor, view),
        ConditionType.AbsorbShield => CreateBubble(Settings.AbsorbShield, view, view.transform.localScale.y),
        ConditionType.ReflectionShield => Scale(Fx.SpawnUnder(Settings.ReflectionShieldPrefab, view.Model), entry.Target.Data.Scale),
        ConditionType.Phoenix => Scale(Fx.Attach(Settings.PhoenixShieldPrefab, view.Model), entry.Target.Data.EffectScale),
        ConditionType.CutterVirus =>
            Scale(Fx.SpawnUnder(Settings.CutterVirusShellPrefab, view.Model.parent), entry.Target.HasTag(UnitTags.Type.PolarBear) ? 2 : 1),
        ConditionType.ShieldRegen => Fx.Attach(Settings.ShieldRegenPrefab, view.Model),
        ConditionType.LynxVirus => Fx.Attach(Settings.LynxIgniteShellPrefab, view.Model),
        ConditionType.ActiveSpeedBuff => Fx.Attach(Settings.ForceSystemPrefab, view.Model),
        ConditionType.EnergyField => Fx.Attach(Settings.EnergyField, view.Model),
        ConditionType.Punishment => Fx.Attach(Settings.PanishmentStatus, view.Model),
        ConditionType.RaptorShield => Fx.Attach(Settings.RaptorShieldPrefab, view.Model),
        ConditionType.Capture => Fx.Attach(Settings.CaptureReceiver, view.Model),
        ConditionType.DamageDebuff => Fx.Attach(Settings.FreezingPrefab, view.Model),
        ConditionType.EnergyRecharge => Fx.SpawnUnder(Settings.EnergyRechargePrefab, view.Model),
        ConditionType.Provocation => FxProvocation.Attach(view, entry.Caster.Side != entry.Target.Side),
        ConditionType.MissileDefence => FxMissileDefence.Attach(view),
        _ => Fx.Attach(BattleSettings.GetSign(look), view.Model),
    };

    /// <summary>The material of a look that dresses the ship's shell, and the first words of its two states.</summary>
    private static (Material? Material, string State)? GetShellLook(ConditionType look) => look switch
    {
        ConditionType.Rage => (Settings.RageMaterial, "rage"),
        ConditionType.DamageDebuff => (Settings.FreezeMaterial, "freezing"),
        ConditionType.Invisibility => (Settings.InvisibilityMaterial, "invisibility"),
        ConditionType.DamageOnActiveCast => (Settings.DamageOnActiveCastMaterial, "damage_on_active_cast"),
        _ => null,
    };

    private static FxInvulnerability? CreateBubble(FxInvulnerability? template, ShipView view, float factor = 1)
    {
        // A ship whose shield size is 0.01 or less gets no bubble, and the null passes through to
        // Show, which then has nothing to activate.
        FxInvulnerability? bubble = view.ShieldSize > LEAST_SHIELD_SIZE ? Fx.SpawnUnder(template, view.Model) : null;
        bubble?.SetSize(view.ShieldSize * factor);
        return bubble;
    }

    private static SceneObject? Scale(SceneObject? effect, float factor)
    {
        // Multiplies the size the effect already has: one of 1.5 with a factor of 2 becomes 3.
        // Apply it once per new object, or the growth adds up.
        effect?.transform.localScale *= factor;
        return effect;
    }

    /// <summary>Blinks ever more slowly, and ends hidden or shown.</summary>
    private static IEnumerator Flicker(ShipBehaviour ship, bool endsHidden)
    {
        // The renderers are switched, not their objects: shell, guns and collider may hang below the hull.
        List<Renderer?> parts =
        [
            ship.ShipRenderer, ship.GlassRenderer, .. ship.ShipRenderers,
            .. ship.Engines.Select(engine => engine.Renderer), .. ship.Boosts.Select(boost => boost.Renderer),
        ];
        yield return Wait.Seconds(FLICKER_DELAY);
        for (int step = 0; step < FLICKER_PASSES * 3; step++)
        {
            // The first step of a pass needs no pause, because it repeats the state in which the
            // last pass ended.
            if (step % 3 > 0)
                yield return s_flickerPauses[step / 3];

            // Reads as (step % 3 == 1) == endsHidden. With endsHidden true a pass goes hidden,
            // shown, hidden; with false it goes shown, hidden, shown. The last step is 11, and 11
            // % 3 = 2, so the routine stops in the state asked for.
            bool shown = step % 3 == 1 == endsHidden;
            foreach (Renderer? part in parts)
                part.Alive()?.enabled = shown;
            foreach (Transform capacitor in ship.Root.Capacitors)
                Fx.SetActive(capacitor, shown);
        }
    }

    private void Show(ConditionType look, ShipView view, ConditionIn entry)
    {
        // Only the cold of a ship of the snow freezes; from any other the debuff has no look.
        if (look == ConditionType.DamageDebuff && entry.Caster?.HasTag(UnitTags.Type.Snow) == false)
            return;

        // Remembers that the frost was really put on, because Hide is told only the kind and
        // cannot ask who cast it.
        m_isFreezingShowing |= look == ConditionType.DamageDebuff;
        // GetEffect also gives null for an object that has been destroyed, so a dead entry is
        // replaced here instead of being activated.
        if (!GetEffect(look) && Create(look, view, entry) is { } created)
            m_effects[look] = Fx.ObjectOf(created);
        if (GetEffect(look) is { } effect)
            Activate(effect, view);
        // The opening animation plays only if the shell accepts the material; looks without a
        // shell material fail the pattern and skip both.
        if (GetShellLook(look) is var (material, state) && view.Behaviour.Shell.Alive() is { } shell && shell.SetMaterial(material))
            shell.PlayAnimation($"{state}_add");

        if (look == ConditionType.Stun)
            view.Behaviour.SetStun(true);
        else if (look == ConditionType.Invisibility)
            StartFlicker(view, true);
        else if (entry.Condition is Capture capture)
            ShowCaptureLink(capture.Caster, view);
    }

    private void Activate(SceneObject effect, ShipView view)
    {
        effect.SetActive(true);
        effect.Get<FxShipShell>()?.Action(view);
        effect.Get<FxProvocation>()?.Show();
        effect.Get<FxParticles>()?.SetActive(true);
        // Comes after the object is switched on, which puts out its lights; from then on the
        // component reads the stage from this owner frame by frame.
        effect.Get<FxEnergyRecharge>()?.Owner = m_logic.Owner;
    }

    private void Hide(ConditionType look, ShipView view)
    {
        // A debuff from a ship without the snow tag was never shown, so there is no frost to take
        // off and no closing animation to play.
        if (look == ConditionType.DamageDebuff && !m_isFreezingShowing)
            return;

        if (GetShellLook(look) is var (_, state))
            view.Behaviour.Shell.Alive()?.PlayAnimation($"{state}_remove");
        if (GetEffect(look) is { } effect)
            Deactivate(look, effect, view);

        switch (look)
        {
            case ConditionType.Stun:
                view.Behaviour.SetStun(false);
                break;
            case ConditionType.Invisibility:
                StartFlicker(view, false);
                Fx.Attach(Settings.InvisibilityExitSoundPrefab, view.Model);
                break;
            case ConditionType.Capture:
                Fx.Remove(m_capture);
                break;
            case ConditionType.DamageDebuff:
                m_isFreezingShowing = false;
                break;
        }
    }

    private void Deactivate(ConditionType look, SceneObject effect, ShipView view)
    {
        // The order of these tests decides how a look ends. A provocation mark plays its closing
        // animation and then switches itself off, and particles are only told to stop. Shells and
        // the two named looks are removed, and must leave m_effects too so that the next Show
        // makes them anew. Whatever remains is hidden and kept for reuse.
        if (effect.Get<FxProvocation>() is { } mark)
        {
            mark.Hide();
        }
        else if (effect.Get<FxParticles>() is { } particles)
        {
            particles.SetActive(false);
        }
        else if (effect.Get<FxShipShell>() || look is ConditionType.CutterVirus or ConditionType.RaptorShield)
        {
            Fx.Remove(effect);
            m_effects.Remove(look);
        }
        else
        {
            effect.SetActive(false);
        }

        if (look == ConditionType.Phoenix)
            Scale(Fx.Spawn(Settings.PhoenixExplosionPrefab, view.WorldPosition, view.transform.rotation), m_logic.Owner.Data.EffectScale);
    }

    /// <summary>Made anew for each capture, whose caster may be another.</summary>
    private void ShowCaptureLink(Unit caster, ShipView view)
    {
        // The field holds a single link, so the old one must go before the new one overwrites it,
        // or nothing could remove it later.
        Fx.Remove(m_capture);
        m_capture = Fx.Spawn(Settings.CapturePrefab);
        m_capture?.Action(caster, caster.Body?.ChargePoint, view.Model);
    }

    private void StartFlicker(ShipView view, bool endsHidden)
    {
        // Two flickers at once would fight over the same renderers, so a ship that reappears while
        // still fading out drops the first routine.
        view.StopRoutine(m_flicker);
        m_flicker = view.StartRoutine(Flicker(view.Behaviour, endsHidden));
    }
}
