namespace Builder;

/// <summary>Units name a role, a tier and a faction; destroyers keep clear of the heroes.</summary>
public sealed class ClassificationCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        // A mob that copies a hero is classified like that hero.
        foreach (UnitDataBase unit in Checked.Units.Where(unit => unit is not MobData { ReferencedHero: not null }))
        {
            if (unit.RoleId == 0 || unit.TierId == 0 || unit.FactionId == 0)
                build.Error(unit, "m_roleId, m_tierId and m_factionId must be set: 0 names nothing");
        }

        foreach (DestroyerData destroyer in DestroyerStorage.Instance.Items)
        {
            if (HeroData.Exist(destroyer.Id))
                build.Error(destroyer, $"a hero has the id {destroyer.Id} too");
            if (destroyer.Rank != destroyer.DefaultRank)
                build.Error(destroyer, $"m_rank {destroyer.Rank} differs from m_defaultRank {destroyer.DefaultRank}");
        }
    }
}
