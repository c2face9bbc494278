namespace Game.Core;

/// <summary>A game server with the address of its web interface. The list of <see cref="GameServerInfo"/> has taken its place.</summary>
public sealed class ZozevidSeverInfo
{
    public string ID { get; set; } = "";
    public string Address { get; set; } = "";
    public string RestAPIAddress { get; set; } = "";
}
