namespace Game.Economy;

/// <summary>
/// How much of each resource a player uses up in a day: <c>Content/builtin/config/dailyNeeds.table</c>. Only the server asks.
/// </summary>
public sealed class DailyNeeds : Asset
{
    private static DailyNeeds? s_instance;

    [Serialize] private List<ItemPack> m_needs = [];

    /// <summary>The first to ask must be the thread that assets belong to.</summary>
    public static DailyNeeds Instance =>
        s_instance != null ? s_instance : s_instance = Assets.BuiltIn<DailyNeeds>("config/dailyNeeds") ?? new DailyNeeds();

    public IReadOnlyList<ItemPack> Needs => m_needs;
}
