namespace Builder;

/// <summary>An animator ignores names that it doesn't know, so a state or parameter that a controller lacks would fail in silence.</summary>
public sealed class ShipControllerCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        var settings = BattleSettings.Instance;
        var controllers = Player.Positions
            .SelectMany(position => Enum.GetValues<BattleSide>().Select(side => settings.Animations.GetController(side, position)));
        foreach (var controller in controllers.OfType<AnimatorController>().Distinct())
        {
            foreach (string name in FindMissing(controller))
                build.Error(settings, $"the ship controller \"{controller.name}\" lacks \"{name}\"");
        }
    }

    public static IEnumerable<string> FindMissing(AnimatorController controller)
    {
        var states = Constants(typeof(IdleAnimationSet), typeof(ChargeAnimationSet), typeof(AbilityAnimationSet));
        return states.Except(controller.stateNames).Concat(Constants(typeof(ShipAnimatorStateMachine)).Except(controller.parameterNames));
    }

    private static IEnumerable<string> Constants(params Type[] types) =>
        types.SelectMany(type => type.GetFields()).Where(field => field.IsLiteral).Select(field => field.GetRawConstantValue()).OfType<string>();
}
