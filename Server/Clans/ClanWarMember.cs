namespace Server;

/// <summary>What a member has done in one stage of the clan war.</summary>
/// <param name="EnemyId">The clan that his clan fights.</param>
/// <param name="PlannedKills">What a simulated member will have won at the end; 0 for a real one.</param>
public sealed record ClanWarMember(int Stage, int ClientId, int ClanId, int EnemyId, int PlannedKills)
{
    public int Kills { get; init; }
    public int Supply { get; init; }
    public int Spent { get; init; }
}
