/*
 * Pairs each rank threshold with the frames and colours used to show it, and finds the entry that
 * applies to a given rank. The container scans its entries and hands back an id, not the entry
 * itself.
 */
namespace Game.Data;

/// <summary>The frames and colours in which a rank is shown.</summary>
public sealed class RankColor : Entity
{
    [Member(1)] private string m_name = "";
    [Member(2)] private int m_rank = 1;
    [Member(3)] private string m_frameBottom = "";
    [Member(4)] private string m_frameTop = "";
    [Member(5)] private int m_shipFrameId;
    [Serialize] private Color m_frameColor = Color.white;
    [Serialize] private Color m_frameTopColor = Color.white;
    [Serialize] private Color m_nameColor = Color.white;
    [Serialize] private Color m_shipFrameColor = Color.white;

    public override string Name => m_name;
    public int Rank => m_rank;
    public string FrameBottom => m_frameBottom;
    public string FrameTop => m_frameTop;
    public int ShipFrameNum => m_shipFrameId;
    public Color FrameBottomColor => m_frameColor;
    public Color FrameTopColor => m_frameTopColor;
    public Color NameColor => m_nameColor;
    public Color ShipFrameColor => m_shipFrameColor;
}

/// <summary>The rank colours. Each holds from its rank up to the next one's.</summary>
public sealed class RankColorContainer : EntityContainer<RankColor>
{
    public int GetRankColorIdByRank(int rank)
    {
        RankColor? best = null;
        foreach (RankColor color in Items)
        {
            // Keeps the highest threshold not above the rank, so the entries need no sorting. With
            // thresholds 1, 3 and 5, rank 4 picks 3. On equal thresholds the later entry wins.
            if (color.Rank <= rank && (best == null || color.Rank >= best.Rank))
                best = color;
        }

        // A rank below all thresholds, or an empty container, yields the invalid id.
        return best?.Id ?? Entity.s_invalidId;
    }
}
