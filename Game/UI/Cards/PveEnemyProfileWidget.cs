namespace Game.UI;

/// <summary>The line of a computer opponent, who is known by the boss, or else by the first ship.</summary>
public sealed class PveEnemyProfileWidget : Form
{
    [Serialize] private Sprite m_shipIcon = null!;
    [Serialize] private float m_shipIconScale = 1;
    [Serialize] private float m_titanAdditionalIconScale = 0.5f;
    [Serialize] private UILabel m_name = null!;

    public void UpdateContent(IReadOnlyList<Player> enemies)
    {
        List<Unit> units = [.. enemies.SelectMany(side => side.Units)];
        if ((units.Find(unit => unit.HasTag(UnitTags.Type.Boss)) ?? units.FirstOrDefault())?.Data is not { } leader)
            return;

        m_name.text = leader.Name;
        m_shipIcon.ShowIcon(leader.Icon);

        // Titans are drawn larger than other ships, and facing the other way.
        bool isTitan = leader.TagsEnum.Has(UnitTags.Type.Titan);
        float scale = m_shipIconScale * (isTitan ? m_titanAdditionalIconScale : 1);
        m_shipIcon.transform.localScale = new Vector3(isTitan ? -scale : scale, scale, scale);
    }
}
