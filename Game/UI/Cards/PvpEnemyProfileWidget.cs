namespace Game.UI;

/// <summary>The line of a human opponent.</summary>
public sealed class PvpEnemyProfileWidget : ProfileWidget
{
    public void UpdateContent(PvpEnemyProfileInfo info)
    {
        if (info.PlayerInfo is { } enemy)
            ShowPerson(enemy.FormattedName, enemy.AvatarData, enemy.FrameData, enemy.Level, enemy.VipLevel);
    }
}
