namespace Game.Core;

public enum GameServerStatusTypes { Ok = 0, Busy = 1, Maintenance = 2 }

/// <summary>An entry of the master server's list of game servers. The members are named as in that list's JSON.</summary>
public sealed class GameServerInfo
{
    /// <summary>What each server calls itself. It says something only on the computer on which that runs.</summary>
    public const string LOCAL_ID = "local";

    public string ID { get; set; } = "";
    public string Address { get; set; } = "";
    public GameServerStatusTypes Status { get; set; }
    public string PurchaseProcessingURI { get; set; } = "";
    public string StatusCheckURI { get; set; } = "";
    public bool IsNew { get; set; }
    public bool IsMaintenance { get; set; }

    /// <summary>The server's <see cref="GameContent.TablesSum"/>. One of another make has none.</summary>
    public string TablesSum { get; set; } = "";

    /// <summary>What tells the server apart for this player.</summary>
    public string GetKnownId() =>
        ID == LOCAL_ID && Uri.TryCreate($"http://{Address}/", UriKind.Absolute, out Uri? url) && !url.IsLoopback ? Address : ID;

    public void UpdateStatus() =>
        Status = IsMaintenance ? GameServerStatusTypes.Maintenance : IsNew ? GameServerStatusTypes.Ok : GameServerStatusTypes.Busy;
}
