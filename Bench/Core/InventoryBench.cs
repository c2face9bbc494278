/*
 * Times lookups and a crafting check on an inventory of 1,000 stacks, with a SortedList of the
 * same content as the yardstick. Run first adds the missing ids to the equipment table, so that
 * every stack has a design, and then fills both containers alike.
 */
namespace Bench;

public sealed class InventoryBench : IBenchmark
{
    private const int STACKS = 1000;
    private const int FIRST_ID = 21001;

    private int m_next;
    private long m_sum;

    public string Name => "Items: inventory";

    /// <summary>
    /// Every read moves on by 389, which shares no factor with 1,000, so all the stacks are visited
    /// before one repeats: 21390, 21779, 21168 and so on. The jumps keep neighbouring lookups
    /// apart.
    /// </summary>
    private int NextId => FIRST_ID + (m_next = (m_next + 389) % STACKS);

    public void Run(Report report)
    {
        GameContent.Load();
        Inventory.InitHandlers();
        new EquipmentStorage().Install([.. EquipmentStorage.Instance.Items, .. MoreEquipment()]);
        var inventory = new Inventory();
        var peer = new SortedList<int, int>();
        foreach (int id in Enumerable.Range(FIRST_ID, STACKS))
        {
            inventory.Add(new ItemPack(id, 100));
            peer.Add(id, 100);
        }

        int dearest = CraftStorage.Instance.Items[^1].ItemId;
        report.Measure("GetCount on 1,000 stacks", () => m_sum += inventory.GetCount(NextId), "0.2 µs, 0 B");
        report.Measure("SortedList<int, int> of the same", () => m_sum += peer[NextId]);
        report.Measure("CanCraft, three recipes deep", () => m_sum += inventory.CanCraft(dearest, 50) ? 1 : 0);

        // The packed table returns for the benchmarks that follow.
        EngineObject.DestroyNow(EquipmentStorage.Instance);
    }

    private static IEnumerable<EquipmentData> MoreEquipment() =>
        Enumerable.Range(FIRST_ID, STACKS).Where(id => !EquipmentData.Exist(id)).Select(id => new EquipmentData { Id = id });
}
