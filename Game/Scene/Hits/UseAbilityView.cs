namespace Game.Scene;

/// <summary>Holds an active ability until its ship is in the casting pose, and again until it has left it.</summary>
public sealed class UseAbilityView(UseAbility logic) : IView<UseAbilityState>
{
    public ShipView? CasterView => logic.Caster.Body;

    public TransitionStatus Update(UseAbilityState state, float deltaTime) => state switch
    {
        UseAbilityState.BeginToRun when !OnBeginToRun() => TransitionStatus.InProgress,
        UseAbilityState.RunToEnd when !OnRunToEnd() => TransitionStatus.InProgress,
        _ => TransitionStatus.Done,
    };

    /// <summary>One model is known to stray from its cell, so a caster goes to that cell instead.</summary>
    private static Vector3? GetPlace(Ship target)
    {
        if (!target.Body && target.Cell?.Current.Unit is Ship successor)
            target = successor;

        return target.Body is { } view && view.Behaviour.name != SkipAnimationState.MODEL_NAME ? view.WorldPosition
            : target.Cell?.Anchor?.position;
    }

    private bool OnBeginToRun()
    {
        if (logic.IsAdditionalAbility || logic.Ability.Type != AbilityType.Active || logic.AnySequence is not { } first)
            return true;

        if (CasterView is not { } view)
            return false;

        if (!view.AnimatedAbility || logic.Caster.ActiveAbility?.Data?.AnimationSet?.UseAbilityImmediately == true)
            return true;

        if (view.State != ShipViewState.CastingAbility)
            return false;

        if (first.View is UseActionSequenceView { CursorTarget: { } target } && GetPlace(target) is { } place)
            view.SetGlobalPosition(place);
        return true;
    }

    private bool OnRunToEnd() =>
        !logic.IsAdditionalAbility
        && !(logic.Ability.Type == AbilityType.Active && CasterView is { AnimatedAbility: true, State: ShipViewState.CastingAbility });
}
