namespace Game.Scene;

/// <summary>The drones that tend a destroyer between two waves, in one of three dances.</summary>
public sealed class FxDestroyerRoundEnd : Component
{
    private static readonly string[] s_states = ["fx_esm_drones1", "fx_esm_drones2", "fx_esm_drones3"];

    [Serialize] private Animator m_animator = null!;

    protected override void OnStart() => m_animator.Play(s_states[Rng.Range(0, s_states.Length)]);
}
