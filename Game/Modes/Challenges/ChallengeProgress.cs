namespace Game.Modes;

/// <summary>What the player has achieved in one challenge.</summary>
public sealed class ChallengeProgress
{
    [Member(1), Key("id")] public int Id { get; set; } = -1;
    [Member(4), Key("starsByDifficulty")] public Dictionary<ChallengeDifficulty, int> StarsByDifficulty { get; set; } = [];

    /// <summary>The victories left today, shared by all difficulties.</summary>
    [Member(5), Key("retries")] public int Retries { get; set; }

    /// <summary>Null when the configuration no longer has the challenge.</summary>
    public ChallengeData? Data => Challenge.Storage.Get(Id);

    /// <summary>Null for an id that the configuration lacks.</summary>
    public static ChallengeProgress? Create(int id) =>
        Challenge.Storage.Get(id) == null ? null : new ChallengeProgress { Id = id, Retries = Challenge.Storage.MaxRetries };

    public ChallengeDescription? GetDescription(ChallengeDifficulty difficulty) => Data?.GetDescription(difficulty);

    public int GetStarsByDifficulty(ChallengeDifficulty difficulty) => StarsByDifficulty.GetValueOrDefault(difficulty);

    public bool IsDifficultyCompleted(ChallengeDifficulty difficulty) => GetStarsByDifficulty(difficulty) > 0;

    public void OnDifficultComplete(ChallengeDifficulty difficulty, int stars)
    {
        if (Retries < 1)
            return;

        StarsByDifficulty[difficulty] = Math.Max(GetStarsByDifficulty(difficulty), stars);
        Retries--;
    }

    public void OnCompletionCooldown() => Retries = Challenge.Storage.MaxRetries;
}
