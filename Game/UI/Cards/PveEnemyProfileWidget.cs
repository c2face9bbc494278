namespace Game.UI;

/// <summary>The line of a computer opponent, who is known by the first ship.</summary>
public sealed class PveEnemyProfileWidget : Form
{
    [Serialize] private Sprite m_shipIcon = null!;
    [Serialize] private UILabel m_name = null!;

    public void UpdateContent(IReadOnlyList<Player> enemies)
    {
        if (enemies.SelectMany(side => side.Units).FirstOrDefault() is not { } leader)
            return;

        m_name.text = leader.Data.Name;
        m_shipIcon.ShowIcon(leader.Data.Icon);
    }
}
