/*
 * Links an animator's states to tasks that other code can wait for. On start the component hands
 * its handlers to the state behaviour in the animator, which calls them on entering "Idle" and
 * "End". The end also switches off the particles, a moment after its trigger has fired.
 */
namespace Game.Scene;

/// <summary>An animation that starts, idles until it is stopped, and ends; its phases can be waited for as tasks.</summary>
public class TransitionEffect : Component
{
    private const string LOADED_PARAMETER = "IsLoaded";
    private const float PARTICLES_DELAY = 0.1f;

    [Serialize] private Animator m_animator = null!;
    [Serialize] private List<ParticleSystem> m_ps = [];

    public TriggerTask OnEnterIdleTrigger { get; } = new();
    public TriggerTask OnEnterEndTrigger { get; } = new();

    public void Stop() => m_animator.Trigger(LOADED_PARAMETER);

    protected override void OnStart()
    {
        // Without this behaviour in the animator, neither trigger is fired from here.
        if (m_animator.Behaviour<TransitionAnimatorStateMachine>() is not { } machine)
            return;

        machine.OnEnterIdle = OnEnterIdleTrigger.Fire;
        machine.OnEnterEnd = () => StartRoutine(End());
    }

    private IEnumerator End()
    {
        OnEnterEndTrigger.Fire();
        yield return Wait.Seconds(PARTICLES_DELAY);
        // Only the emission stops; particles already in the air live out their time.
        m_ps.ForEach(particles => particles.emitting = false);
    }
}

/// <summary>Reports the phases of a <see cref="TransitionEffect"/>.</summary>
public sealed class TransitionAnimatorStateMachine : StateBehaviour
{
    public Action? OnEnterIdle { get; set; }
    public Action? OnEnterEnd { get; set; }

    public override void OnEnter(Animator animator, StateInfo state) =>
        (state.name switch { "Idle" => OnEnterIdle, "End" => OnEnterEnd, _ => null })?.Invoke();
}
