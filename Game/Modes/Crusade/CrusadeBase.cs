// Shell: the saved members, stages, enemies, rewards, and picking ships to ban.
namespace Game.Modes;

/// <summary>One run of a crusade.</summary>
public class CrusadeBase
{
    /// <summary>The next stage to fight, counted from 0.</summary>
    [Member(1), Key("stage")] public int CurrentStage { get; set; }

    [Member(14), Key("eventData")] public CrusadeEventData EventData { get; set; } = new();

    /// <summary>How often the ships to ban have been picked anew for a price.</summary>
    [Member(16), Key("repickCount")] public int BanRepickCount { get; set; }

    public virtual HeroDeckType HeroDeckType => HeroDeckType.Crusade;
    public List<UnitInfo> PlayerUnits { get; set; } = [];
    public List<int> ShipsToBan { get; set; } = [];
    public PlayerInfo? Enemy { get; set; }
    public string LabelWave { get; set; } = "";
    public bool CanRepickShipsToBan => false;

    /// <summary>How far the run has come, as the choice of the crusades shows it.</summary>
    public virtual string LabelSelectCrusadeWindowWave => "";

    /// <summary>The map on which the run takes place.</summary>
    public virtual string CrusadeSceneName => "crusade_map_static";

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

    /// <summary>Looks for the next opponent, unless there is one or none is needed.</summary>
    public void Request()
    {
    }
}
