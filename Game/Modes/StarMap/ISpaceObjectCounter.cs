namespace Game.Modes;

/// <summary>What is counted on the star map.</summary>
public enum CounterType { Unknown = 0, Loot = 1, Pirate = 2, Dreadnought = 3 }

/// <summary>A map object that a counter stands for.</summary>
public interface ISpaceObjectCounter
{
    CounterType CounterSource { get; }

    /// <summary>The id within its source.</summary>
    int CounterId { get; }
}
