/*
 * Fills the card of one opponent and passes taps on: the battle button calls OnBattleClick, the
 * view button opens GrandArenaEnemyDeckWindow. SetContent has to run before a tap, as both
 * handlers read Player at that moment, and so a card filled again acts for its new opponent.
 * GetPower also serves that window, so both show the same sum.
 */
namespace Game.UI;

/// <summary>An opponent of the grand arena, in the colour of his league. A tap shows his fleets.</summary>
public sealed class GrandArenaEnemyWidget : Form
{
    [Serialize] private UILabel m_name = null!, m_level = null!, m_rank = null!, m_power = null!, m_scores = null!, m_scoresReward = null!;
    [Serialize] private Sprite m_avatar = null!, m_avatarFrame = null!;
    [Serialize] private UIButton2 m_battleButton = null!;
    [Serialize] private SceneObject m_viewButton = null!;
    [Serialize] private List<Widget> m_frames = [];

    public PlayerLeaderboardInfo? Player { get; private set; }

    /// <summary>Is told the opponent's client id.</summary>
    public Action<int>? OnBattleClick { get; set; }

    /// <summary>What his fleets are worth together, as far as his league fights with them.</summary>
    public static int GetPower(PlayerLeaderboardInfo player) =>
        player.Decks?.Take(GrandArenaState.GetNumberOfDecksByRank(player.Rank)).Sum(HeroPower.GetIntPowerForUI) ?? 0;

    public void SetContent(PlayerLeaderboardInfo player)
    {
        Player = player;
        m_power.text = Figures.Grouped(GetPower(player));
        m_name.text = player.FormattedName;
        UIHelper.AddGMMenuTooltip(this, m_name, player);
        Avatars.SetAvatar(m_avatar, m_avatarFrame, player);
        m_level.SetTextById("GrandArenaWindow_EnemyLevel", player.Level);
        m_rank.text = Figures.Grouped(player.Rank + 1);
        m_scoresReward.text = Figures.Text($"+{player.ScoresDelta}");
        m_scores.text = Figures.Text($"{player.Scores}[Symbol_GrandArenaPoints]");
        // A colour that can't be parsed leaves the frames as they are.
        if (Color.TryParse(GrandArenaState.ArenaConfig.GetData(player.Rank).FrameColor, out Color color))
            m_frames.ForEach(frame => frame.color = color);
    }

    protected override void OnInit()
    {
        m_battleButton.OnAction = () => OnBattleClick?.Invoke(Player!.ClientId);
        // The window may have been used over the choice of the fleets before, so the flag is set
        // back explicitly.
        GetEventListener(m_viewButton).onClick = _ => WindowStack.Instance?.Push<GrandArenaEnemyDeckWindow>(window =>
        {
            window.Player = Player;
            window.IsOpenedFromDeck = false;
        });
    }
}
