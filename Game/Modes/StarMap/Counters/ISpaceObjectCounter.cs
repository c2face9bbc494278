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

/// <summary>Knows from the player record which objects of one type are there.</summary>
public interface ISpaceObjectCounterInfoSource
{
    /// <summary>Whether an object is there now. Asking may settle it, so ask only to act on the answer.</summary>
    bool HasSpawned(int id);

    /// <summary>0 when no wait is known.</summary>
    int GetSecondsLeftTillNextSpawn(int id);
}
