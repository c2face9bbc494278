/*
 * Holds the spawn configs of star map entities and searches the list from the start on each call,
 * by config id or by entity id.
 */
namespace Game.Data;

/// <summary>When things such as pirates appear on the star map.</summary>
public sealed class SpaceEntitySpawnData
{
    [Member(0)] public int ConfigId { get; set; } = -1;
    [Member(1), Key("configs")] public List<SpaceEntityConfig> Configs { get; set; } = [];

    /// <summary>
    /// One id per config, in list order, so an entity with two configs appears twice.
    /// </summary>
    public List<int> GetEntitiesIdsToSpawn() => Configs.ConvertAll(config => config.EntityId);

    public SpaceEntityConfig? GetConfig(int id) => Configs.Find(config => config.Id == id);

    public List<SpaceEntityConfig> GetAvailableConfigsForEntity(int id) => Configs.FindAll(config => config.EntityId == id);
}
