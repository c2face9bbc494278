/*
 * Makes sure that the save has a record for this id, hides the template and, if CheckState agrees,
 * has the base class copy it for each server entry that is due. While the quest lesson is
 * unfinished, it waits for the tutorial event and asks CheckState again. Each ship gets Attack as
 * its callback once it is placed.
 */
namespace Game.Worlds;

/// <summary>Spawns pirates whose fleets are made to match the player's.</summary>
public sealed class PirateSpawner : PirateSpawnerBase<PirateSpawner>, ISpawnCountRestricted, ISpaceObjectCounter
{
    public const string PirateShipPrefab = "ship_r4_l_phoenix_to spawn";

    public string SpawnRestrictionCategoryName => nameof(PirateData);
    public bool SpawnRestrictionEnabled => SpecificData is { AffectOnMaxSpawnedCount: true };
    public CounterType CounterSource => CounterType.Pirate;
    public int CounterId => Id;
    protected override string Model => PirateShipPrefab;

    protected override bool CheckState() =>
        SpaceEntitySpawnState.CanAppear(Id)
        && SpaceEntityStates.Instance.Get(Id) is PirateState && SpaceEntitySpawnState.GetConfigForInstance(Id) != null
        && TutorialLogic.Current.IsCompleted(TutorialType.Quest);

    protected override IEnumerator Begin()
    {
        SpaceEntityStates entities = SpaceEntityStates.Instance;
        // CheckState needs a PirateState under this id, so a missing record must be added before
        // it is asked.
        if (entities.Get(Id) == null)
            entities.List.Add(new PirateState { Id = Id });
        HideTemplate();

        if (CheckState())
            yield return SpawnAll();
        else if (!TutorialLogic.Current.IsCompleted(TutorialType.Quest))
            TutorialLogic.OnTutorialCompleted += OnLessonCompleted;
    }

    protected override void OnDestroy() => TutorialLogic.OnTutorialCompleted -= OnLessonCompleted;

    private IEnumerator SpawnAll() => SpawnEntries(this, ship => Place(ship, Attack));

    /// <summary>Newcomers meet no pirates until their lesson about quests is over, which may end on this map.</summary>
    private void OnLessonCompleted(TutorialType lesson)
    {
        if (lesson != TutorialType.Quest)
            return;

        // Unsubscribes before spawning, so a repeated event can't bring a second set of ships.
        TutorialLogic.OnTutorialCompleted -= OnLessonCompleted;
        if (CheckState())
            StartRoutine(SpawnAll());
    }
}
