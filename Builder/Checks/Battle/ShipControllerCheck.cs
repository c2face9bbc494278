/*
 * Compares animator controllers with the names that the code uses. Run collects the controllers
 * that the battle settings give for each side and position, and has FindMissing list what each of
 * them lacks. Then it looks at the shell's controller, if there is one, for closing states whose
 * clip leaves the animator running. Faults are placed at the first line of the controller's
 * source.
 */
namespace Builder;

/// <summary>
/// An animator ignores names that it doesn't know, so a state or parameter that a controller lacks would fail in silence.
/// </summary>
public sealed class ShipControllerCheck : IContentCheck
{
    private const string SHELL = "ship_shell";

    public void Run(ContentBuild build)
    {
        BattleSettings settings = BattleSettings.Instance;
        // One controller can serve several positions or sides; Distinct below keeps its faults
        // from being reported repeatedly, and OfType drops the nulls.
        IEnumerable<AnimatorController?> controllers = Player.Positions
            .SelectMany(position => Enum.GetValues<BattleSide>().Select(side => settings.Animations.GetController(side, position)));
        foreach (AnimatorController controller in controllers.OfType<AnimatorController>().Distinct())
        {
            foreach (string name in FindMissing(controller))
                build.Report.Error(PlaceOf(controller), $"the ship controller \"{controller.name}\" lacks \"{name}\"");
        }

        // A shell is shown for as long as its animator runs.
        if (Assets.Find<AnimatorController>(SHELL) is { } shell)
        {
            foreach (string state in shell.stateNames.Where(state => state.EndsWith("_remove", StringComparison.Ordinal)
                && !SwitchesOff(shell, state)))
                build.Report.Error(PlaceOf(shell), $"the state \"{state}\" ends a look, but its clip never switches the animator off");
        }

        // Controllers are matched to their entries by name, and First throws if no entry fits.
        Place PlaceOf(AnimatorController controller) =>
            build.Entries.First(entry => entry.Kind == AssetKind.Controller && entry.Source.Name == controller.name).Source.At(1);
    }

    public static IEnumerable<string> FindMissing(AnimatorController controller)
    {
        IEnumerable<string> states = Constants(typeof(IdleAnimationSet), typeof(ChargeAnimationSet), typeof(AbilityAnimationSet));
        return states.Except(controller.stateNames).Concat(Constants(typeof(ShipAnimatorStateMachine)).Except(controller.parameterNames));
    }

    private static bool SwitchesOff(AnimatorController controller, string state) =>
        controller.ClipOf(state)?.tracks.Any(track => track.member == "Animator.enabled") == true;

    /// <summary>
    /// Reads the public string constants by reflection, so a constant added to one of the given
    /// classes is demanded of the controllers without a change here.
    /// </summary>
    private static IEnumerable<string> Constants(params Type[] types) =>
        types.SelectMany(type => type.GetFields()).Where(field => field.IsLiteral).Select(field => field.GetRawConstantValue())
            .OfType<string>();
}
