/*
 * Draws the parts of the server list and reports clicks, but decides nothing itself.
 * GameServersScreen subscribes to OnClicked of the rows and tabs and tells them through
 * UpdateState what to show. A row leaves the name and light to its ServerLabel, which EntryScreen
 * also uses for the selected server.
 */
namespace Game.UI;

/// <summary>A server in the list.</summary>
public sealed class GameServerInfoItem : Component
{
    [Serialize] private UIButton2 button = null!;
    [Serialize] private SceneObject newIcon = null!;
    [Serialize] private ServerLabel m_server = null!;

    public event Action<GameServerInfoItem>? OnClicked;

    public GameServerInfo? ServerInfo { get; private set; }

    public void UpdateState(GameServerInfo serverInfo)
    {
        // Kept for the click: GameServersScreen.Choose reads the id from here.
        ServerInfo = serverInfo;
        newIcon.SetActive(serverInfo.Status == GameServerStatusTypes.Ok);
        m_server.UpdateState(serverInfo);
    }

    /// <summary>
    /// The event is read at the click, so handlers added after waking are called too.
    /// </summary>
    protected override void OnWake() => button.OnAction = () => OnClicked?.Invoke(this);
}

/// <summary>Ten servers of the list, chosen by a tab.</summary>
public sealed class GameServersGroupItem : Component
{
    [Serialize] private UIButton2 button = null!;
    [Serialize] private UILabel textLabel = null!;
    [Serialize] private SceneObject selectedState = null!;
    [Serialize] private Color defaultTextColor = Color.white, selectedTextColor = Color.white;

    public event Action<GameServersGroupItem>? OnClicked;

    public void UpdateState(bool isSelected)
    {
        selectedState.SetActive(isSelected);
        textLabel.color = isSelected ? selectedTextColor : defaultTextColor;
    }

    protected override void OnWake() => button.OnAction = () => OnClicked?.Invoke(this);
}

/// <summary>A server's name, and a light that says how full it is.</summary>
public sealed class ServerLabel : Component
{
    [Serialize] private Sprite stateIcon = null!;
    [Serialize] private UILabel serverNameLabel = null!;
    [Serialize] private Color m_okStateColor = Color.white, m_busyStateColor = Color.white, m_maintenanceStateColor = Color.white;

    public void UpdateState(GameServerInfo serverInfo)
    {
        // A status not named here leaves the light in its present colour.
        stateIcon.color = serverInfo.Status switch
        {
            GameServerStatusTypes.Ok => m_okStateColor,
            GameServerStatusTypes.Busy => m_busyStateColor,
            GameServerStatusTypes.Maintenance => m_maintenanceStateColor,
            _ => stateIcon.color,
        };
        string id = serverInfo.GetKnownId();
        string name = TextStorage.GetTextOrEmptyIfNotExist($"Start_Server_{id}");
        // A server without a text of its own gets the general one, filled with its id.
        serverNameLabel.text = name.Length > 0 ? name : Figures.Fill(TextStorage.GetTextOrEmptyIfNotExist("Start_Server"), id);
    }
}
