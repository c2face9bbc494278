namespace Game.UI;

/// <summary>Marks of a ship's module rank. Several ranks share a colour; the marks count them.</summary>
public sealed class ShipModuleRankWidget : Form
{
    [Serialize] private List<Widget> m_sprites = [];

    public void SetContent(IUnitInstance? ship)
    {
        if (GameParamsStorage.Ships.RankColors.Get((ship as HeroInstance)?.RankColorId ?? 0) is not { } rank)
            return;

        for (int i = 0; i < m_sprites.Count; i++)
        {
            m_sprites[i].obj.SetActive(rank.ShipFrameNum >= i);
            m_sprites[i].color = rank.FrameBottomColor;
        }
    }
}
