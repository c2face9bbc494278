/*
 * Reports a finished challenge by difficulty and mode; the mode is worked out once, at
 * construction, and the challenge itself isn't kept.
 */
namespace Game.Foundation;

/// <summary>A challenge is won or raided.</summary>
public sealed class ChallengeCompletedEvent(ChallengeData challenge, ChallengeDifficulty difficulty) : GameEventBase
{
    public ChallengeDifficulty Difficulty { get; } = difficulty;

    public Challenge.Mode Mode { get; } = Challenge.GetMode(challenge);
}
