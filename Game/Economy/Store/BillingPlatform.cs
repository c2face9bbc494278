namespace Game.Economy;

/// <summary>The service that has handled a payment. Sent as numbers.</summary>
public enum BillingPlatform
{
    GooglePlay = 0,
    AppleAppStore = 1,
    ZedivoEditor = 2,
    AppGallery = 3,
    VKontakte = 4,
    Facebook = 5,
    Odnoklassniki = 6,
    YandexGames = 7,
    Xsolla = 8,
    XsollaStandalone = 9,
    Telegram = 10,
    PelgarStandalone = 11,
    Gateline = 12,
}
