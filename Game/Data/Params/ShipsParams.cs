namespace Game.Data;

/// <summary>The colours of ship ranks and the two upgrade tracks of the factory.</summary>
public sealed class ShipsParams : IGameParams
{
    [Serialize, Member(1)] private RankColorContainer m_rankColors = new();
    [Serialize, Member(2)] private UnitUpgradeData m_upgradeData = new(UnitUpgradeData.Mode.Monocrystal);
    [Serialize, Member(3)] private UnitUpgradeData m_rankUpgradeData = new(UnitUpgradeData.Mode.Blueprints);

    public string Name => "Ships";
    public RankColorContainer RankColors => m_rankColors;
    public UnitUpgradeData UpgradeData => m_upgradeData;
    public UnitUpgradeData RankUpgradeData => m_rankUpgradeData;
}
