namespace Game.UI;

// How the game stands with its server. Being offline keeps nobody from fighting, so it is told here and not in a window.
public sealed partial class LobbyWindow
{
    [Serialize] private UILabel m_connection = null!, m_offlineReason = null!;
    [Serialize] private SceneObject m_offlineNotice = null!;
    [Serialize] private UIButton2 m_repeatButton = null!;

    private (ConnectionState State, string? Message) m_shownConnection;

    protected override void OnWindowUpdate()
    {
        if (m_shownConnection != (Connection.State, Connection.Message))
            ShowConnection();
    }

    private void ShowConnection()
    {
        (ConnectionState state, string? message) = m_shownConnection = (Connection.State, Connection.Message);
        m_connection.text = state switch
        {
            ConnectionState.Starting => TextStorage.GetText("Connection_Starting"),
            ConnectionState.LoggedIn => TextStorage.GetText("Connection_LoggedIn", PlayerSession.ClientId),
            _ => TextStorage.GetText("Connection_Offline"),
        };
        m_offlineNotice.SetActive(message != null);
        m_offlineReason.text = Names.Escape(message ?? "");
    }
}
