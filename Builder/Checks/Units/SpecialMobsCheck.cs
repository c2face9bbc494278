/*
 * Looks up the mobs behind the phantom and titan constants and reports an id that names none,
 * unless the content has no mobs at all.
 */
namespace Builder;

/// <summary>The mobs that code asks for by a constant exist.</summary>
public sealed class SpecialMobsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        if (MobStorage.Instance.Count == 0)
            return;

        if (!MobData.Exist(HeroStorage.Const.PhantomMobId))
            build.Error(HeroStorage.Const, $"m_phantomMobId {HeroStorage.Const.PhantomMobId} names no mob");
        if (!MobData.Exist(MobStorage.Const.TitanId))
            build.Error(MobStorage.Const, $"m_titanId {MobStorage.Const.TitanId} names no mob");
    }
}
