namespace Game.Foundation;

/// <summary>A challenge is won or raided.</summary>
public sealed class ChallengeCompletedEvent(ChallengeData challenge, ChallengeDifficulty difficulty) : GameEventBase
{
    public ChallengeDifficulty Difficulty { get; } = difficulty;

    public Challenge.Mode Mode { get; } = challenge.Mode switch
    {
        ChallengeData.EMode.ChallengeSmallSlot or ChallengeData.EMode.ChallengeBigSlot => Challenge.Mode.Challenge,
        ChallengeData.EMode.ShipGraveyard => Challenge.Mode.ShipGraveyard,
        _ => Challenge.Mode.Null,
    };
}
