/*
 * Offers the old and the new layout and stores the answer in the player's data. Both answers and
 * the close button report what was done and then hide the window, and hiding it runs OnHideAction
 * for whoever opened it.
 */
namespace Game.UI;

/// <summary>Asks once which of the two layouts of the HUD the player wants.</summary>
public sealed class ChooseBattleHudUIWindow : Window
{
    [Serialize] private UIButton2 m_acceptOldUI = null!;
    [Serialize] private UIButton2 m_acceptNewUI = null!;
    [Serialize] private UIButton2 m_closeButton = null!;

    public Action? OnHideAction { get; set; }

    public void AcceptAction(bool newBattleHudUIState)
    {
        Report(newBattleHudUIState ? "set_new" : "set_old");
        // Closing leaves the setting untouched, and without player data the answer is reported but
        // not stored.
        PlayerData.WorkingCopy?.BattleHudUI.NewBattleHudUI = newBattleHudUIState;
        Hide();
    }

    protected override void OnInit()
    {
        m_acceptOldUI.OnAction = () => AcceptAction(false);
        m_acceptNewUI.OnAction = () => AcceptAction(true);
        m_closeButton.OnAction = () =>
        {
            Report("window_close");
            Hide();
        };
        // Bound to the button rather than to Hide, so that going back is reported as closing too.
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
    }

    protected override void OnShow() => Report("window_open");

    protected override void OnHide() => OnHideAction?.Invoke();

    /// <summary>
    /// The action serves one showing; it has to be set again for the next.
    /// </summary>
    protected override void OnAfterHide() => OnHideAction = null;

    private static void Report(string action)
    {
        EventManager.SendBattleHudUISettingsAction(action);
        EventManager.SendNewPlayerBattleHudUISettingsAction(action);
    }
}
