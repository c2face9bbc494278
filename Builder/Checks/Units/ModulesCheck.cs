/*
 * Looks up the four module ids of each hero and of the mobs' shared constants, one typed lookup
 * per kind, and then compares the rank count of the modules of all known types with their highest
 * rank.
 */
namespace Builder;

/// <summary>Heroes and mobs have four modules of the right kinds, and each module describes all its ranks.</summary>
public sealed class ModulesCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        // The first unit only gives the error an owner to point at. Without units nothing needs a
        // protection module, so an empty storage passes.
        if (Checked.Units.FirstOrDefault() is { } unit && ProtectionModuleStorage.Instance.Count == 0)
            build.Error(unit, "there is no protection module, and upgrades are counted from the first one");

        foreach (HeroData hero in HeroStorage.Instance.Items)
            CheckSet(build, hero, hero.AutoModuleId, hero.ActiveModuleId, hero.PassiveModuleId, hero.ProtectionModuleId);

        MobStorage.Constants mobs = MobStorage.Const;
        // Mobs take their modules from the constants, so one check covers them all, and content
        // without mobs skips it.
        if (MobStorage.Instance.Count > 0)
            CheckSet(build, mobs, mobs.AutoModuleId, mobs.ActiveModuleId, mobs.PassiveModuleId, mobs.ProtectionModuleId);

        IEnumerable<IStorageData> modules = ModuleStorage.KnownTypes.SelectMany(
            type => ModuleStorage.Instance.GetStorageByModuleType(type).Records);
        // Too few ranks are a fault; more than the highest rank pass.
        foreach (ModuleData module in modules.OfType<ModuleData>().Where(module => module.Ranks.Count < module.GetMaxRank()))
            build.Error(module, $"m_ranks has {module.Ranks.Count} of {module.GetMaxRank()} ranks");
    }

    private static void CheckSet(ContentBuild build, object owner, int auto, int active, int passive, int protection)
    {
        CheckOne<AutoModuleData>(build, owner, "auto", auto);
        CheckOne<ActiveModuleData>(build, owner, "active", active);
        CheckOne<PassiveModuleData>(build, owner, "passive", passive);
        CheckOne<ProtectionModuleData>(build, owner, "protection", protection);
    }

    private static void CheckOne<T>(ContentBuild build, object owner, string kind, int id) where T : ModuleData
    {
        if (ModuleStorage.Instance.Get<T>(id) == null)
            build.Error(owner, $"there is no {kind} module {id}");
    }
}
