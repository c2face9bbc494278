/*
 * Holds the saved sections for the star map, its loot, mines and other space entities, along with
 * the player's current location. StopListening and OnRestart look through public instance
 * properties, so a section here is reached only if it stays public and its declared type
 * implements the matching interface.
 */
namespace Game.Core;

// Where the ship is on the star map, and what waits there.
public sealed partial class PlayerData
{
    [Member(28), Key("loot")] public LootStates Loot { get; set; } = new();
    [Member(30), Key("episodes")] public EpisodeStates Episodes { get; set; } = new();
    [Member(40), Key("dreadnoughts")] public DreadnoughtsState Dreadnoughts { get; set; } = new();
    /// <summary>
    /// A new record starts on the campaign's episode map.
    /// </summary>
    [Member(211), Key("currLocation")] public GameState CurrentLocation { get; set; } = GameState.Campaign_EpisodeMap;
    [Member(246), Key("mine_states")] public MineStates Mines { get; set; } = new();
    [Member(262), Key("space_loot_state")] public SpaceLootState SpaceLootState { get; set; } = new();
    [Member(404),
        Key("space_adventure_states_storage_updated")] public SpaceAdventureStateStorage SpaceAdventureStateStorage { get; set; } = new();
    [Member(450), Key("space_entity_spawn_state")] public SpaceEntitySpawnState SpaceEntitySpawnState { get; set; } = new();
    [Member(1021), Key("space_entities")] public SpaceEntityStates SpaceEntities { get; set; } = new();
}
