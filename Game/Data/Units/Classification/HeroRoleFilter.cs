namespace Game.Data;

/// <summary>Selects units by role.</summary>
public sealed class HeroRoleFilter
{
    [Serialize] private int m_roleMask = -1;

    private readonly List<HeroRole> m_roles = [];

    public bool AnyRole => m_roleMask < 0;
    public int MaskAsInt => m_roleMask;

    public static HeroRoleFilter Create(int mask) => new() { m_roleMask = mask };

    /// <summary>The selected roles, in a list that the next call fills again.</summary>
    public IReadOnlyList<HeroRole> GetRoles() => EntityMask.Select(m_roleMask, HeroStorage.Const.Roles, m_roles);

    public bool MatchRole(UnitDataBase? unit) =>
        unit != null && (AnyRole || EntityMask.Admits(m_roleMask, HeroStorage.Const.Roles, unit.Role));

    public List<Cell> Apply(IReadOnlyList<Cell> targets) => EntityMask.Filter(targets, MatchRole);

    public HeroRoleFilter Clone() => Create(m_roleMask);
}
