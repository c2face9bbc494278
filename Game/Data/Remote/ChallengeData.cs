// Shell: the stored members: enemies, rewards and schedule.
namespace Game.Data;

/// <summary>A challenge as the server configures it.</summary>
public sealed class ChallengeData
{
    [Flags]
    public enum EMode { ChallengeSmallSlot = 0, ChallengeBigSlot = 2, IsHidden = 4, ShipGraveyard = 8 }

    public EMode Mode { get; set; }
}
