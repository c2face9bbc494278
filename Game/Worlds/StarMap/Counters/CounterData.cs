namespace Game.Worlds;

/// <summary>What one counter over the map shows.</summary>
public readonly record struct CounterData(
    string SpriteName, string CounterName, int CurrentCount, int SecondsTillNextSpawn, CounterType CounterType, string EpisodeSceneName);
