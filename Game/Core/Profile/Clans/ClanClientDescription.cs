namespace Game.Core;

/// <summary>A clan in a list.</summary>
public class ClanClientDescription : ClanDescriptionBase
{
    [Member(1)] public int MemberCount { get; set; }

    /// <summary>How many members the clan can take.</summary>
    [Member(2)] public int Size { get; set; }

    [Member(3)] public double Score { get; set; }
}
