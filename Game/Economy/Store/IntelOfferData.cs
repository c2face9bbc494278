// Shell: turning the recommendations into the contents of offers.
namespace Game.Economy;

/// <summary>What the server recommends to offer this player.</summary>
public sealed class IntelOfferData
{
    [Member(1), Key("res")] public List<int> OrderedResources { get; set; } = [];
    [Member(2), Key("ships")] public List<IntelOfferShip> Ships { get; set; } = [];

    /// <summary>A second recommendation, by blueprint ids.</summary>
    [Member(3), Key("ships_nn")] public List<IntelOfferShip> ShipsNN { get; set; } = [];
}

/// <summary>A recommended ship.</summary>
public sealed class IntelOfferShip
{
    [Member(1), Key("id")] public int ShipId { get; set; }
    [Member(2), Key("priority")] public float Priority { get; set; }
}
