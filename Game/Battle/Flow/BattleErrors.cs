namespace Game.Battle;

/// <summary>The two programming errors that the rules raise in many places.</summary>
public static class BattleErrors
{
    public static NotImplementedException UnknownCase<T>(T value) => new($"Case for {value} not implemented");

    public static ArgumentException InvalidState<T>(T state) => new($"Invalid state: {state}");
}
