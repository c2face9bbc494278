// Shell: polling, and asking again after a failure.
namespace Game.Economy;

/// <summary>Keeps the recommendations for offers up to date.</summary>
public sealed class IntelOffersObserverTask
{
    static IntelOffersObserverTask() => App.reset += () => Data = null;

    public static IntelOfferData? Data { get; private set; }

    public static void RequestUpdate() => IntelOffersServiceProxy.RemoteInstance.GetData((data, _) => Data = data ?? Data);
}
