/*
 * Shows the servers of ServerSelection through a fixed set of tabs and rows, which are reused
 * rather than created. Init has to run before each showing: it stores the callback, shows as many
 * tabs as are needed and selects the last of them. Select fills the rows, and Choose hides the
 * screen and reports the id.
 */
namespace Game.UI;

/// <summary>The list of game servers, in groups of ten.</summary>
public sealed class GameServersScreen : StartScreen
{
    private const int ServersPerGroup = 10;

    [Serialize] private UIButton2 closeButton = null!;
    [Serialize] private List<GameServersGroupItem> serverGroups = [];
    [Serialize] private List<GameServerInfoItem> serverItems = [];

    private Action<string?>? m_onClosed;
    private int m_selectedServersGroupIndex;

    private static List<GameServerInfo> Servers => ServerSelection.GameServers ?? [];

    /// <param name="onClosed">Told the id of the chosen server, or null.</param>
    public void Init(Action<string?>? onClosed)
    {
        m_onClosed = onClosed;
        // Rounded up: 23 servers give 32 / 10 = 3 groups, but never more than there are tabs.
        int count = Math.Min((Servers.Count + ServersPerGroup - 1) / ServersPerGroup, serverGroups.Count);
        for (int i = 0; i < serverGroups.Count; i++)
            serverGroups[i].obj.SetActive(i < count);
        if (count > 0)
            Select(serverGroups[count - 1]);
    }

    protected override void OnWake()
    {
        // The outer lambda supplies the action, the inner one reports null for no choice.
        ClosesOnBack(closeButton, () => () => m_onClosed?.Invoke(null));
        serverGroups.ForEach(group => group.OnClicked += Select);
        serverItems.ForEach(item => item.OnClicked += Choose);
    }

    private void Select(GameServersGroupItem selected)
    {
        m_selectedServersGroupIndex = Math.Max(serverGroups.IndexOf(selected), 0);
        serverGroups.ForEach(group => group.UpdateState(group == selected));
        for (int i = 0; i < serverItems.Count; i++)
        {
            // Row 3 of tab 2 shows server 23, counted from zero; past the end the result is null
            // and the row is hidden.
            GameServerInfo? server = Servers.ElementAtOrDefault(i + ServersPerGroup * m_selectedServersGroupIndex);
            serverItems[i].obj.SetActive(server != null);
            if (server != null)
                serverItems[i].UpdateState(server);
        }
    }

    private void Choose(GameServerInfoItem item)
    {
        SetState(false);
        m_onClosed?.Invoke(item.ServerInfo?.ID);
    }
}
