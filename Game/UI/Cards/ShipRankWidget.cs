namespace Game.UI;

/// <summary>
/// A ship's stars. Each level of its rank upgrade lays a fifth of a star in a second colour over them, and later a third.
/// </summary>
public sealed class ShipRankWidget : Form
{
    private const int LEVELS_PER_STAR = 5;

    [Serialize] private List<Sprite> m_fullStars = [];
    [Serialize] private string m_upgradeSprite = "";
    [Serialize] private Color m_secondColor = Color.white;
    [Serialize] private Color m_thirdColor = Color.white;

    // Made when first needed. A copied card brings them along.
    [Serialize] private List<Sprite> m_fullStars2 = [];
    [Serialize] private List<Sprite> m_fullStars3 = [];

    public void SetRank(IUnitInstance ship) => SetRank(ship.RankEx, (ship as UnitInstanceBase)?.RankUpgradeLevel ?? 1);

    public void SetRank(float rank, int rankUpgradeLevel)
    {
        float extra = (float)(rankUpgradeLevel - 1) / LEVELS_PER_STAR;
        Light(m_fullStars, rank);
        Light(Grow(m_fullStars2, extra, m_secondColor, 1), extra);
        Light(Grow(m_fullStars3, extra - m_fullStars.Count, m_thirdColor, 2), extra - m_fullStars.Count);
    }

    private static void Light(List<Sprite> stars, float amount)
    {
        for (int i = 0; i < stars.Count; i++)
        {
            stars[i].kind = SpriteKind.Filled;
            stars[i].fill = FillKind.Radial360;
            stars[i].fillAmount = Math.Clamp(amount - i, 0, 1);
        }
    }

    private List<Sprite> Grow(List<Sprite> stars, float amount, Color color, int depth)
    {
        while (stars.Count < Math.Min(amount, m_fullStars.Count))
        {
            Sprite under = m_fullStars[stars.Count];
            Sprite star = new SceneObject("upgrade", under.transform) { layer = under.obj.layer }.Add<Sprite>();
            star.spriteName = m_upgradeSprite;
            star.color = color;
            star.depth = depth;
            (star.width, star.height) = (under.width, under.height);
            stars.Add(star);
        }

        return stars;
    }
}
