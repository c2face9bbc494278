// Shell: the exchange and its daily limit.
namespace Game.Economy;

/// <summary>How often the player has bought silver for gold today.</summary>
public sealed class ExchangerState
{
    public static ExchangerState Instance => PlayerData.Current.ExchangerState;

    [Member(1), Key("counter")] public int Counter { get; set; }

    public bool CanExchange() => false;

    public void UpdateTimer()
    {
    }
}
