namespace Game.Data;

/// <summary>A season of the ranking of clans. It begins where the one before it ends.</summary>
public sealed class ClanSeason
{
    [Member(1), Key("t")] public int EndUnixTime { get; set; }
}
