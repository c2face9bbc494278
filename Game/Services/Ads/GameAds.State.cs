namespace Game.Services;

public sealed partial class GameAds
{
    /// <summary>How often the player may still watch a kind of advertisement.</summary>
    public sealed class State
    {
        [Member(1), Key("type")] public Type Type { get; set; }
        [Member(2), Key("tryCount")] public int TryCount { get; set; }
    }
}
