namespace Game.Modes;

/// <summary>A map object that counts towards the limit of spawned objects of its category.</summary>
public interface ISpawnCountRestricted
{
    string SpawnRestrictionCategoryName { get; }
    bool SpawnRestrictionEnabled { get; }
}
