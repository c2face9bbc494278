namespace Game.Scene;

/// <summary>Keeps all particles of its object running in real time, through slow motion and pauses.</summary>
public sealed class TimeScaleIndependentParticle : Component
{
    protected override void OnWake() => All<ParticleSystem>(inactive: true).ForEach(system => system.unscaled = true);
}
