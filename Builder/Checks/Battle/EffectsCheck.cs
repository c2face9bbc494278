/*
 * Tests effects in two passes. Run first goes through the sequences of each ability, looks up the
 * effect that a sequence names with Find, and lets FindFaults judge the prefab together with that
 * sequence's parameters, since the same effect can live long enough in one sequence and too
 * briefly in another. The second pass asks less of the effects that single actions name: they must
 * exist and have a LifeTime. FindFaults yields plain texts, to which Run adds the ability and the
 * effect's name.
 */
using SequenceParam = Game.Data.AbilityActionSequence.Param.Type;

namespace Builder;

/// <summary>The effects that abilities name exist, reach their targets while they live, and come to an end.</summary>
public sealed class EffectsCheck : IContentCheck
{
    /// <summary>From one back row to the other, with some room for a bent path.</summary>
    private const float LONGEST_WAY = 28;

    /// <summary>
    /// In seconds; the message in FindFaults spells out 0.1 by itself and must be changed along
    /// with it.
    /// </summary>
    private const float LEAST_INTERVAL = 0.1f;
    private const float MOST_SLOWNESS = 3;

    private static readonly ActionTarget[] s_many = [ActionTarget.All, ActionTarget.AllCells, ActionTarget.AllExceptCaster];

    public bool IsSlow => true;

    /// <summary>What is wrong with an effect as a sequence fires it.</summary>
    public static IEnumerable<string> FindFaults(SceneObject effect, AbilityActionSequence sequence)
    {
        // A parameter that the sequence lacks becomes null, and comparisons with null are false,
        // so the tests below pass over it.
        float? Param(SequenceParam key) => sequence.TryGetParam(key, out float value) ? value : null;

        // A LifeTime parameter in the sequence takes precedence over the seconds of the prefab,
        // but only where the prefab has the component.
        float? life = effect.Get<LifeTime>() is { } own ? Param(SequenceParam.LifeTime) ?? own.Seconds : null;
        float flight =
            effect.Get<IFxFlight>()?.GetFlightTime(LONGEST_WAY, (int)(Param(SequenceParam.Count) ?? 0), Param(SequenceParam.Speed)) ?? 0;
        if (life == null)
            yield return "has no LifeTime on its root";
        // With a life of 2 s, a flight of 2.5 s is reported and one of 2 s passes. A null life
        // compares as false, so a missing LifeTime isn't reported a second time here.
        if (life < flight)
            yield return FormattableString.Invariant($"lives {life:0.##} s, but its last shot needs {flight:0.##} s to cross the field");
        if (s_many.Contains(sequence.GetAutoTarget(null))
            && effect.components.Any(part => part is FxLaser or FxStealing or FxLighting or FxMachineGun3))
            yield return "needs a single automatic target";
        if (effect.Get<FxGun>()?.ShotInterval < LEAST_INTERVAL
            || (Param(SequenceParam.Repeat) > 1 && Param(SequenceParam.RepeatDelay) < LEAST_INTERVAL))
            yield return "fires shots less than 0.1 s apart";

        foreach (string fault in effect.All<Component>(inactive: true).Select(FindFault).OfType<string>())
            yield return fault;
    }

    public void Run(ContentBuild build)
    {
        foreach (IAbilityData ability in Checked.Abilities)
        {
            foreach (AbilityActionSequence sequence in ability.ActionSequences.Where(sequence => !string.IsNullOrEmpty(sequence.Effect)))
            {
                SceneObject? effect = Find(sequence.Effect);
                foreach (string fault in effect ? FindFaults(effect, sequence) : ["does not exist"])
                    build.Error(ability, $"the effect {sequence.Effect} {fault}");

                if (effect?.Get<FxShipMove>() is not null && ability is not AbilityData { AnimationSet: not null })
                    build.Error(ability, $"the effect {sequence.Effect} moves its ship, but the ability has no clip that brings it back");
            }
        }

        foreach ((object owner, AbilityAction action) in Checked.Actions)
        {
            // A missing effect and a missing component both give null here, hence the one message
            // for both.
            if (!string.IsNullOrEmpty(action.Effect) && !Find(action.Effect)?.Get<LifeTime>())
                build.Error(owner, $"the effect {action.Effect} does not exist, or has no LifeTime on its root");
        }
    }

    private static SceneObject? Find(string name) => Assets.Find<SceneObject>($"{DataLoader.AbilityEffectsPath}/{name}.prefab");

    /// <summary>
    /// The first arm that fits wins, so a part yields one fault at most: a salvo without a curve
    /// isn't also told about its launch clip.
    /// </summary>
    private static string? FindFault(Component part) => part switch
    {
        FxWall wall when UnitDataBase.Get(wall.MobId) is not MobData => $"is a wall whose mob {wall.MobId} does not exist",
        CatmullRomSpline { Slowness: > MOST_SLOWNESS } => "flies along a curve without an acceleration curve of its own",
        FxMissiles { MissilePrefab.Spline: null } => "is a salvo whose missile has no curve",
        FxMissiles { Animator.controller: { } launch } when !SwitchesOff(launch) =>
            "is a salvo whose launch clip never switches its animator off",
        FxMachineGun3 gun when Player.Positions.Any(position =>
            gun.GetMissilePrefab(position)?.InChildren<TrailRenderer>(inactive: true) is null) =>
            "is a barrage with a missile without a trail",
        FxLighting bolt when !Grows(bolt.HitPrefab) => "has a hit effect that no clip grows from scale 0",
        FxStealing theft when !theft.Legs.All(leg => Grows(leg.HitPrefab)) => "has a hit effect that no clip grows from scale 0",
        _ => null,
    };

    private static bool SwitchesOff(AnimatorController controller) => Writes(controller, "Animator.enabled");

    /// <summary>
    /// Without a hit effect there is nothing to grow, so null passes; a hit effect without an
    /// animator or controller fails.
    /// </summary>
    private static bool Grows(SceneObject? hit) => !hit || Writes(hit.Get<Animator>()?.controller, "scale");

    private static bool Writes(AnimatorController? controller, string member) =>
        controller?.clipNames.Any(name => controller[name]?.tracks.Any(track => track.member == member) == true) == true;
}
