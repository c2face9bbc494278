/*
 * Turns a click on one of three tiles into a switch of the lobby's mode, and hands each tile its
 * required level whenever the window is shown.
 */
namespace Game.UI;

/// <summary>The three trials as tiles of the lobby. Nothing leads here so far.</summary>
public sealed class TrialsWindow : Window
{
    [Serialize] private LobbySlot m_challenge = null!, m_shipGraveyard = null!, m_crusade = null!;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        // The slot's type is read at the click, not when the handler is set.
        foreach (LobbySlot slot in new[] { m_challenge, m_shipGraveyard, m_crusade })
            GetEventListener(slot).onClick = _ => LobbyWindow.SwitchToModeImmediate(slot.Type);
    }

    protected override void OnShow()
    {
        PlayerParams levels = GameParamsStorage.Player;
        m_challenge.SetLock(levels.ChallengesPlayerLevel);
        m_shipGraveyard.SetLock(levels.ShipGraveyardPlayerLevel);
        m_crusade.SetLock(levels.CrusadePlayerLevel);
    }

    [Sample] private static void Typical(TrialsWindow window) => PlayerData.Current.Level = 14;
}
