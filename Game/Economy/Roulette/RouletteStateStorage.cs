// Shell: finding and making the states.
namespace Game.Economy;

/// <summary>The player's prize wheels. Each kind of event has its own bounded list.</summary>
public sealed class RouletteStateStorage
{
    public static RouletteStateStorage Instance => PlayerData.Current.RouletteStateStorage;

    [Member(1), Key("roulette_states_daily_limited")] public RouletteStateLimitedList RouletteStatesDailyLimited { get; set; } = new();
    [Member(2), Key("roulette_states_limited")] public RouletteStateLimitedList RouletteStatesLimited { get; set; } = new();

    public static string BuildId(int eventId, int configId) => $"{eventId}_{configId}";

    public RouletteState? GetOrCreateState(int eventId, int configId) => RouletteStatesLimited.GetElement(BuildId(eventId, configId), false);

    public bool NotificationAvailable(GameplayEvent gameplayEvent) => false;

    public void Initialize()
    {
    }

    public void UpdateTimer()
    {
    }
}

/// <summary>The latest prize wheels.</summary>
public sealed class RouletteStateLimitedList : LimitedListWrapped<RouletteState>;
