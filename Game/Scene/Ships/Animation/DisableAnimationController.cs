namespace Game.Scene;

/// <summary>Disables its animator in a state that has nothing to play. A ship's shell hides itself then.</summary>
public sealed class DisableAnimationController : StateBehaviour
{
    // A behaviour hears of all states of its controller, so the end is told by having no clip.
    public override void OnEnter(Animator animator, StateInfo state)
    {
        if (state.length == 0)
            animator.enabled = false;
    }
}
