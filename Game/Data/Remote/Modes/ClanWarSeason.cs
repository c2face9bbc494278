namespace Game.Data;

/// <summary>A season of the clan war.</summary>
public sealed class ClanWarSeason
{
    [Member(1), Key("t")] public int StartUnixTime { get; set; }
}
