/*
 * Tests each skin against the currency it is made of, its hero's entries, its place among the
 * hero's skins and the stats it raises.
 */
namespace Builder;

/// <summary>A skin can be made, worn and felt.</summary>
public sealed class SkinsCheck : IContentCheck
{
    public void Run(ContentBuild build)
    {
        foreach (HeroSkinData skin in HeroSkinStorage.Instance.Items)
        {
            if (!CurrencyData.Exist(skin.SkinBlueprintId))
                build.Error(skin, $"there is no currency {skin.SkinBlueprintId} to make the skin of");
            // SkinIndex counts from 1, so one equal to the number of entries still fits. A skin
            // without a hero skips this test.
            if (skin.HeroData is { } hero && skin.SkinIndex > hero.Skins.Count)
                build.Error(skin, $"hero {hero.Id} has {hero.Skins.Count} entries in m_skins, too few for skin {skin.SkinIndex}");
            // Skin 2 must be element 1. With skins 1 and 3 only, skin 3 looks at element 2, finds
            // nothing and is reported.
            if (HeroSkinStorage.GetByHeroId(skin.HeroId).ElementAtOrDefault(skin.SkinIndex - 1) != skin)
                build.Error(skin, $"the skins of hero {skin.HeroId} must stand in the order of their SkinIndex, from 1");
            foreach (SkinBuffValue bonus in skin.BonusStats.Where(bonus => bonus.Param is UnitParam.Health or UnitParam.Shield))
                build.Error(skin, $"a bonus to {bonus.Param} never applies; write Max{bonus.Param}");
        }
    }
}
