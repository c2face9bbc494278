namespace Game.Core;

// Game modes that keep a section of their own.
public sealed partial class PlayerData
{
    [Member(8), Key("crusade")] public Crusade? Crusade { get; set; } = new();
    [Member(252), Key("clanBossState")] public ClanBossState ClanBossState { get; set; } = new();
}
