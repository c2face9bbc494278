namespace Game.Worlds;

/// <summary>Has an effect of which some copies should be ready before the first is needed.</summary>
public interface IWorldEffectPoolPrewarm
{
    SceneObject? PooledEffect { get; }

    int PrewarmPoolSize { get; }
}

/// <summary>An effect that goes back to its pool when it is over.</summary>
public interface IPooledEffect
{
    void SetPoolId(string id);

    void TakenFromPool();
}

/// <summary>Wants to know the map on which it lies.</summary>
public interface IWorldMapReference
{
    void SetWorldMap(SpaceAdventureWorldMap worldMap);
}
