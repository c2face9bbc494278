/*
 * Keeps the owned destroyers in one saved list that is scanned by id. Both ways of adding end in
 * the overload that takes an instance, which refuses unknown and duplicate ids before it touches
 * the list. Validate drops entries without a design record and refills an empty list through that
 * same path, so listeners hear of the starting ship too.
 */
namespace Game.Core;

/// <summary>The destroyers that a player owns; after <see cref="Validate"/>, at least one.</summary>
public sealed class DestroyerCollection
{
    public const int INVALID_ID = -1;

    public event Action<DestroyerInstance>? OnDestroyerAdded;

    [Member(1), Key("destroyers")] public List<DestroyerInstance> Destroyers { get; set; } = [];

    public int Count => Destroyers.Count;
    public bool Empty => Count == 0;
    public DestroyerInstance? Default => Get(DestroyerStorage.Const.InitialDestroyerId);

    public DestroyerInstance? Get(int destroyerId) => Destroyers.Find(destroyer => destroyer.Id == destroyerId);

    public bool Contains(int destroyerId) => Get(destroyerId) != null;

    public DestroyerInstance Add(int destroyerId) => Add(DestroyerInstance.Create(destroyerId) ?? throw Unknown(destroyerId));

    public DestroyerInstance Add(DestroyerInstance destroyer)
    {
        if (destroyer.BaseData == null)
            throw Unknown(destroyer.Id);
        if (Contains(destroyer.Id))
            throw new ArgumentException($"Destroyer with id {destroyer.Id} already exists in the collection");

        Destroyers.Add(destroyer);
        // Comes after the list has changed, so a listener that looks the destroyer up finds it.
        Listeners.Tell(OnDestroyerAdded, destroyer);
        PlayerSession.PostScore(LeaderboardType.Power);
        return destroyer;
    }

    public void Validate()
    {
        // With no table loaded, BaseData would be null for each entry and the purge below would
        // empty the player's list.
        if (!DesignTables.CanJudge(DestroyerStorage.Instance, "destroyers"))
            return;

        Destroyers.RemoveAll(destroyer => destroyer?.BaseData == null);
        if (Empty)
            Add(DestroyerStorage.Const.InitialDestroyerId);
    }

    public float GetSummaryPower() => Empty ? 0 : HeroPower.GetPower(Destroyers);

    public int GetSummaryRank() => Destroyers.Sum(destroyer => destroyer.Rank);

    /// <summary>
    /// Each destroyer counts one less than its upgrade level: levels 1 and 4 give 0 + 3 = 3.
    /// </summary>
    public int GetSummaryUpgradeLevel() => Destroyers.Sum(destroyer => destroyer.UpgradeLevel - 1);

    public float GetDefaultPower() => Default?.Power ?? 0;

    private static ArgumentException Unknown(int id) => new($"Destroyer with id {id} not exist");
}
