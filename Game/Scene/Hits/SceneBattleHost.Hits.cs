/*
 * Supplies the scene's views for battle logic: the rules pass in an ability, sequence or
 * condition, and get back the object that shows it. Conditions are matched by type, the first
 * fitting arm wins, and kinds not listed go to the base class. Effects without an ability of their
 * own are passed to RuleEffects.
 */
namespace Game.Scene;

// The scene's answers about abilities, conditions and aiming.
public sealed partial class SceneBattleHost
{
    /// <summary>
    /// Kept for the host's lifetime, since it remembers which shields are showing; a new one per
    /// call would spawn them twice.
    /// </summary>
    private readonly RuleEffects m_ruleEffects = new();

    public override IView<UseAbilityState> CreateView(UseAbility use) => new UseAbilityView(use);

    /// <summary>
    /// HitCheck casts a run's view to this very type, so returning another would break it.
    /// </summary>
    public override IUseActionSequenceView CreateView(UseActionSequence sequence) => new UseActionSequenceView(sequence);

    public override ConditionManagerVirtualView CreateView(ConditionManager conditions) => new ConditionManagerView(conditions);

    // Derived kinds stand before their bases.
    public override ConditionBaseVirtualView CreateView(ConditionBase condition) => condition switch
    {
        HellkernShield shield => new HellkernShieldView(shield),
        BearShield shield => new BearShieldView(shield),
        BearCritDebuff debuff => new BearCritDebuffView(debuff),
        VoidRay ray => new VoidRayView(ray),
        AxePassiveRay ray => new AxePassiveView(ray),
        LifeDrain drain => new LifeDrainView(drain),
        PlagueLifeDrain drain => new LifeDrainView(drain),
        KrisVirus virus => new KrisVirusView(virus),
        ZhenVirus virus => new ZhenVirusView(virus),
        CutterVirus virus => new CutterVirusView(virus),
        LynxVirus virus => new LynxIgniteView(virus),
        StilettoVirus virus => new ShipConditionView(virus, BattleSettings.Instance.StilettoPoisonPrefab, virus.Target),
        TemplarPerk perk => new TemplarPerkView(perk),
        GrizzlyBuff buff => new GrizzlyBuffView(buff),
        PlagueSlowCharge slow => new PlagueSlowChargeView(slow),
        ObjectNY18SlowCharge slow => new ObjectNY18SlowChargeView(slow),
        _ => base.CreateView(condition),
    };

    /// <summary>
    /// Clones the template from the settings, or gives no cursor if that is missing.
    /// </summary>
    public override IBattleCursor? CreateCursor(Player player) =>
        BattleSettings.Instance.CursorManager.Alive() is { } template ? EngineObject.Clone(template) : null;

    public override void ShowEffect(Unit unit, BattleEffect effect) => m_ruleEffects.Show(unit, effect);
}
