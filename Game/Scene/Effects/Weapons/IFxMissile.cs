namespace Game.Scene;

/// <summary>What a missile reports.</summary>
/// <param name="OnHit">Its body touched a ship; it flies on unless it is told to explode.</param>
/// <param name="OnExplode">A ship or a wall stood in its blast.</param>
/// <param name="OnPass">It flew through a wall that does not block.</param>
public readonly record struct MissileCallbacks(Action<Unit, FxMissile>? OnHit, Action<Unit, FxMissile>? OnExplode, Action<Unit>? OnPass);

/// <summary>One missile, or a salvo of them.</summary>
public interface IFxMissile
{
    void Action(Unit instigator, Vector3 endPoint, MissileCallbacks callbacks);

    void SetDefaultParams();

    void SetSpeed(float value);

    void SetExplosionRadius(float value);

    void SetCount(int count);
}
