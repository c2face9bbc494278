/*
 * Draws a mine as one of two panels, chosen by whether the player owns it. SetContent stores the
 * mine and UpdateContent redraws from it, also after a collection. Claiming goes through
 * MineResourceWindow.Collect, while an attack is only passed on to OnAttackClick for the card's
 * owner to handle.
 */
namespace Game.UI;

/// <summary>A mine on a card: to be attacked, or to be emptied.</summary>
public sealed class MineWidget : Form
{
    [Serialize] private SceneObject m_miningPanel = null!, m_attackPanel = null!;
    [Serialize] private ItemWidget m_miningItem = null!, m_attackItem = null!;
    [Serialize] private UIButton2 m_miningClaimButton = null!, m_miningClaimMaxButton = null!, m_attackButton = null!;
    [Serialize] private UILabel m_miningStatus = null!;

    public MineState? State { get; private set; }
    public Action<MineState>? OnAttackClick { get; set; }

    public void SetContent(MineState state)
    {
        State = state;
        UpdateContent();
    }

    public void UpdateContent()
    {
        if (State is not { MineData: { } data } mine)
            return;

        m_miningPanel.SetActive(mine.Owned);
        m_attackPanel.SetActive(!mine.Owned);
        (mine.Owned ? m_miningItem : m_attackItem).SetContent(data.ItemId, 0);
        // The two claim buttons take turns: the plain one shows until the mine is full, then the
        // other replaces it.
        m_miningClaimButton.obj.SetActive(!mine.IsResourceFull);
        m_miningClaimButton.isEnabled = mine.ResourceValue > 0;
        m_miningClaimMaxButton.obj.SetActive(mine.IsResourceFull);

        // Of a single thing, the time until it is there says more.
        m_miningStatus.text = data.Cap != 1 || mine.IsResourceFull
            ? TextStorage.GetText("EpisodesWindow_ItemCount", mine.ResourceValue, data.Cap)
            : TimeFormatter.GetTimerString(TimersInfo.SecondsLeftOnTimer(mine.ResourceTimerId) - 1);
    }

    protected override void OnInit()
    {
        // Both buttons share one action, and the card is redrawn only if something was really
        // collected.
        m_miningClaimButton.OnAction = m_miningClaimMaxButton.OnAction = () =>
        {
            if (State is { } mine && MineResourceWindow.Collect(mine))
                UpdateContent();
        };
        m_attackButton.OnAction = () =>
        {
            if (State is { } mine)
                OnAttackClick?.Invoke(mine);
        };
    }
}
