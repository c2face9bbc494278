namespace Game.UI;

/// <summary>The line of a human opponent.</summary>
public sealed class PvpEnemyProfileWidget : ProfileWidget
{
    public void UpdateContent(PvpEnemyProfileInfo info) => ShowPlayer(info.PlayerInfo);
}
