/*
 * Describes a ticket by the ship it stands for and the levels and ranks stored with it. Name and
 * description are looked up by the ticket's own id, while the icon is borrowed from the ship.
 */
namespace Game.Core;

/// <summary>Turns into a ship when it is gained, or into blueprints if the player has that ship.</summary>
public sealed class HeroTicketData : ItemData
{
    [Member(1)] public int HeroId { get; set; } = -1;
    [Member(2)] public int Level { get; set; } = 1;
    [Member(3)] public int Rank { get; set; } = 1;
    [Member(4)] public int ModuleLevel { get; set; } = 1;
    [Member(5)] public int ModuleRank { get; set; } = 1;
    [Member(6)] public int UpgradeLevel { get; set; } = 1;
    [Member(7)] public int RankUpgradeLevel { get; set; } = 1;

    public HeroData? HeroData => HeroData.Get(HeroId);

    public override string Name => TextStorage.Items_HeroTicket.Item(Id).Name;
    public override string Desc => TextStorage.Items_HeroTicket.Item(Id).Desc;
    /// <summary>
    /// Empty when HeroId finds no ship, so callers get a string in either case.
    /// </summary>
    public override string Icon => HeroData?.Icon ?? "";

    public static new HeroTicketData? Get(int id) => HeroTicketStorage.Instance.Get(id);

    public static new bool Exist(int id) => HeroTicketStorage.Instance.Contains(id);
}
