namespace Game.Data;

/// <summary>Selects units by tier.</summary>
public sealed class HeroTierFilter
{
    [Serialize] private int m_tierMask = -1;

    private readonly List<HeroTier> m_tiers = [];

    public bool AnyTier => m_tierMask < 0;
    public int MaskAsInt => m_tierMask;

    public static HeroTierFilter Create(int mask) => new() { m_tierMask = mask };

    /// <summary>The selected tiers, in a list that the next call fills again.</summary>
    public IReadOnlyList<HeroTier> GetTiers() => EntityMask.Select(m_tierMask, HeroStorage.Const.Tiers, m_tiers);

    public bool MatchTier(UnitDataBase? unit) =>
        unit != null && (AnyTier || EntityMask.Admits(m_tierMask, HeroStorage.Const.Tiers, unit.Tier));

    public List<Cell> Apply(IReadOnlyList<Cell> targets) => EntityMask.Filter(targets, MatchTier);

    public HeroTierFilter Clone() => Create(m_tierMask);
}
