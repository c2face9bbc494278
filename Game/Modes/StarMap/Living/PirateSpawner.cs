/*
 * Puts pirate ships on the map once their entity may appear. Begin makes sure the player record
 * holds a state for this Id, hides the template, waits frame by frame for the quest tutorial and
 * then spawns through SpawnEntries, handing Attack to each placed ship. CheckState refuses an Id
 * without a PirateState, so the record has to be added before it is asked.
 */
namespace Game.Modes;

/// <summary>Spawns pirates whose fleets are made to match the player's.</summary>
public sealed class PirateSpawner : PirateSpawnerBase<PirateSpawner>, ISpawnCountRestricted, ISpaceObjectCounter
{
    public const string PirateShipPrefab = "ship_r4_l_phoenix_to spawn";

    private static readonly Type[] s_shops = [typeof(VIPStore), typeof(VipStoreSkinPurchaseWindow), typeof(VipStoreShipPurchaseWindow)];

    public string SpawnRestrictionCategoryName => nameof(PirateData);
    public bool SpawnRestrictionEnabled => SpecificData is { AffectOnMaxSpawnedCount: true };
    public CounterType CounterSource => CounterType.Pirate;
    public int CounterId => Id;
    protected override IEnumerable<Type> Shelters => base.Shelters.Concat(s_shops);

    protected override bool CheckState() =>
        SpaceEntitySpawnState.CanAppear(Id)
        && SpaceEntityStates.Instance.Get(Id) is PirateState && SpaceEntitySpawnState.GetConfigForInstance(Id) != null
        && TutorialLogic.Current.IsCompleted(TutorialType.Quest);

    protected override IEnumerator Begin()
    {
        SpaceEntityStates entities = SpaceEntityStates.Instance;
        // Added only when missing, so a saved pirate keeps its cooldown. An entry of another kind
        // under this Id stays as it is, and CheckState then turns the pirate down.
        if (entities.Get(Id) == null)
            entities.List.Add(new PirateState { Id = Id });
        HideTemplate();

        // Newcomers meet none. The lesson may end on this map.
        while (!TutorialLogic.Current.IsCompleted(TutorialType.Quest))
            yield return null;
        if (CheckState())
            yield return SpawnEntries(this, ship => Place(ship, Attack, PirateShipPrefab));
    }
}
