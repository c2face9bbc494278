namespace Game.Core;

/// <summary>A fleet of unit descriptions, as the server stores it.</summary>
public sealed class UnitInfoDeck(IEnumerable<UnitInfo> units)
{
    public UnitInfoDeck() : this([])
    {
    }

    [Member(1), Key("units")] public List<UnitInfo> Units { get; set; } = [.. units];
}
