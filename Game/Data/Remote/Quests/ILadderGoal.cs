namespace Game.Data;

/// <summary>One of several goals over the same count, each higher than the last.</summary>
public interface ILadderGoal
{
    int Id { get; }
    int Count { get; }

    /// <summary>The player's level from which on it can be reached.</summary>
    int MinLevel { get; }
}
