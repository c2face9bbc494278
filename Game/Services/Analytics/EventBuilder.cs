// Shell: the keys of an event are still to come, and with them the real types of the arguments.

namespace Game.Services;

/// <summary>Assembles an analytics event key by key.</summary>
public sealed class EventBuilder
{
    public static EventBuilder Create(string eventId) => new();

    public static EventBuilder CreateRaidFinished(
        object missionOrChallenge, Enum difficulty, Enum raidType, IEnumerable? toRemove, IEnumerable? toAdd, bool itemsAlreadyAddedToInventory) => new();

    public static EventBuilder CreateRewardCollected(Enum rewardType, IEnumerable? toAdd, bool itemsAlreadyAddedToInventory) => new();

    public EventBuilder SetValue(string key, object? value) => this;

    public Event GetEvent() => new();
}
