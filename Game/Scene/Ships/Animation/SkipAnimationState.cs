namespace Game.Scene;

/// <summary>Cuts the long ability clip of one model short when its round is over.</summary>
public sealed class SkipAnimationState : StateBehaviour
{
    public const string MODEL_NAME = "race3_s_t4_prem_uniq";

    public override void OnEnter(Animator animator, StateInfo state)
    {
        if (state.name != AbilityAnimationSet.STATE_NAME_MIDDLE || animator.name != MODEL_NAME)
            return;

        if (animator.InParents<ShipView>()?.Ship is { IsDead: false, Player.BattleInstance.Round.State: not RoundState.Run })
            animator.Play(AbilityAnimationSet.STATE_NAME_END);
    }
}
