// Shell: the saved members, and the server's boss with its cycles.
namespace Game.Modes;

/// <summary>The player's part in the fight against the clan's boss.</summary>
public sealed class ClanBossState
{
    public int CurrrentBossId { get; set; }
    public ArmyInfo? Army { get; set; }
    public int OpenDecks { get; set; } = 1;
    public bool IsValidData => Army is not null;

    public int GetDeckCount() => IsValidData ? OpenDecks : 1;

    public bool Start() => false;
}
