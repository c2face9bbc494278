// Shell: the saved members, stages, enemies, rewards, and picking ships to ban.
namespace Game.Modes;

/// <summary>One run of a crusade.</summary>
public class CrusadeBase
{
    public virtual HeroDeckType HeroDeckType => HeroDeckType.Crusade;
    public List<UnitInfo> PlayerUnits { get; set; } = [];
    public List<int> ShipsToBan { get; set; } = [];
    public PlayerInfo? Enemy { get; set; }
    public string LabelWave { get; set; } = "";
    public bool CanRepickShipsToBan => false;

    public UnitInfo? GetPlayerUnit(int id) => PlayerUnits.Find(unit => unit.Id == id);

    public List<int> PickRandomShipsToBan() => [.. ShipsToBan];

    public void BanPickedShips()
    {
        PlayerUnits.RemoveAll(unit => ShipsToBan.Contains(unit.Id));
        PlayerUnits.AddRange(ShipsToBan.Select(id => new UnitInfo { Id = id, Health01 = 0, Shield01 = 0 }));
        ShipsToBan.Clear();
    }

    public void UpdateDeck()
    {
        foreach (UnitInfo lost in PlayerUnits.Where(unit => unit.Health01 <= 0))
            PlayerData.Current.HeroCollection.GetDeck(HeroDeckType)!.RemoveByHeroId(lost.Id);
    }

    public bool Start() => false;
}
