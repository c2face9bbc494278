/*
 * Runs a firing range on which one effect is cast over and over for inspection. Show loads the
 * template and passes it to Fire if it has a LifeTime, or else to EffectStage. Fire opens the
 * range, adds this component to it and wraps the sequence from FindSequence in a trial ability,
 * which it casts in a loop. Meanwhile the component draws colliders and reported hits when they
 * are switched on.
 */
namespace Game.Scene;

/// <summary>Fires one effect again and again at four targets. Key C shows the colliders and the cells that were reported.</summary>
public sealed class EffectGallery : Component
{
    private const float PAUSE = 0.7f;

    private FiringRange m_range = null!;
    private bool m_showsColliders;

    /// <summary><c>--effect NAME</c>. What is no effect of an ability is shown alone on a dark stage.</summary>
    [DevSwitch("effect")]
    public static IEnumerator Show(string[] arguments)
    {
        SceneObject? template = Assets.Find<SceneObject>($"{DataLoader.AbilityEffectsPath}/{arguments.FirstOrDefault()}.prefab");
        return template && template.Get<LifeTime>() ? Fire(template) : EffectStage.Show(arguments);
    }

    protected override void OnEnable() => Dev.overlay += DrawOverlay;

    /// <summary>
    /// Must mirror OnEnable, or the event would go on calling a component that is switched off.
    /// </summary>
    protected override void OnDisable() => Dev.overlay -= DrawOverlay;

    protected override void OnLateFrame()
    {
        // The exclusive or flips the flag only in a frame in which the key goes down.
        m_showsColliders ^= Backend.input.Down(Key.C);
        if (!m_showsColliders)
            return;

        // Colliders that belong to a ship are green, the others yellow.
        foreach (Collider collider in Physics.all.Where(collider => collider.Get<ColliderEventListener>()))
            DrawBox(collider.bounds, collider.InParents<ShipView>() ? Color.green : Color.yellow);
    }

    private static IEnumerator Fire(SceneObject template)
    {
        var range = FiringRange.Open(HeroStorage.Instance.Items.First().Id);
        range.Add<EffectGallery>().m_range = range;
        var ability = new TrialAbility(FindSequence(template));
        yield return Wait.While(() => !range.IsReady);
        do
        {
            // Each round starts with empty records and restored units, so the hits shown come from
            // the latest cast and damage does not add up.
            range.Hits.Clear();
            range.Runs.Clear();
            foreach (Unit unit in range.Battle.Battlefield.GetAllUnits())
            {
                unit.SetHealth01(1);
                unit.SetShield01(1);
            }

            TrialCast.Fire(range.GetShip(BattleSide.Agressor, BattlePos.Right), ability);
            // The next cast waits until the battle has no action running, and then for the pause.
            yield return Wait.While(() => range.Battle.ActionCount > 0);
            yield return Wait.Seconds(PAUSE);
        }
        while (!App.headless);

        // Reached only in a headless run, which casts once and prints its hits; otherwise the loop
        // goes on.
        range.Hits.ForEach(hit => Console.WriteLine(hit));
    }

    /// <summary>The first sequence of an ability that has this effect.</summary>
    internal static AbilityActionSequence? FindUse(string effect) => AbilityStorage.Instance.Items
        .Concat<IAbilityData>(PassiveAbilityStorage.Instance.Items).SelectMany(data => data.ActionSequences)
        .FirstOrDefault(sequence => sequence.Effect == effect);

    /// <summary>As the first ability that has this effect fires it, or else as suits its weapon.</summary>
    internal static AbilityActionSequence FindSequence(SceneObject template)
    {
        string name = template.name;
        if (FindUse(name) is { } used)
            return used;

        // These effects start at the target and hit all cells, instead of leaving from the caster.
        if (template.Get<FxGravity>() || template.Get<FxExplosion>() || template.Get<FxLaserLauncher>())
            return TrialAbility.Sequence(name, SequenceHitType.HitAll, target: ActionTarget.AllCells, start: AbilityEffectPos.Target);

        // Any component except FxMelee counts as a shot and starts at Charge; FxMelee, or no
        // component, starts at Center.
        bool isShot = CursorShapes.GetEffect(TrialAbility.Sequence(name)) is Component and not FxMelee;
        return TrialAbility.Sequence(name, start: isShot ? AbilityEffectPos.Charge : AbilityEffectPos.Center);
    }

    private static void DrawBox(Bounds box, Color color)
    {
        // Bits 0, 1 and 2 choose the far end on x, y and z: corner 5 is binary 101, so it has the
        // largest x and z and the smallest y.
        Vector3 Corner(int bits) => box.min + Vector3.Scale(box.size, new Vector3(bits & 1, bits >> 1 & 1, bits >> 2));

        for (int corner = 0; corner < 8; corner++)
        {
            for (int axis = 1; axis < 8; axis *= 2)
            {
                // Drawing only from the end whose bit is clear gives each of the 12 edges once,
                // not twice.
                if ((corner & axis) == 0)
                    Draw.Line(Corner(corner), Corner(corner | axis), color);
            }
        }
    }

    private void DrawOverlay()
    {
        if (m_showsColliders)
            m_range.Hits.ForEach(hit => Dev.Text($"{hit}"));
    }
}
