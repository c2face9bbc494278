namespace Game.Data;

/// <summary>The shop that sells blueprints of ships.</summary>
public sealed class BlueprintsStoreData : StoreData
{
    [Member(1), Key("currExRate")] public int CurrencyExchangeRate { get; set; } = 1;
    [Member(2), Key("playerMinLvl")] public int PlayerMinLevel { get; set; } = 50;
}
