namespace Game.Data;

/// <summary>Whether a challenge fights an army record or a mission.</summary>
public enum ChallengeEnemy { Army = 0, Mission = 1 }

/// <summary>The fifteen difficulties of a challenge.</summary>
public enum ChallengeDifficulty
{
    Difficulty1 = 0,
    Difficulty2 = 1,
    Difficulty3 = 2,
    Difficulty4 = 3,
    Difficulty5 = 4,
    Difficulty6 = 5,
    Difficulty7 = 6,
    Difficulty8 = 7,
    Difficulty9 = 8,
    Difficulty10 = 9,
    Difficulty11 = 10,
    Difficulty12 = 11,
    Difficulty13 = 12,
    Difficulty14 = 13,
    Difficulty15 = 14,
}
