namespace Game.Data;

/// <summary>The upgrades of the destroyer itself and those it grants to the fleet.</summary>
public sealed class DestroyerParams : IGameParams
{
    [Serialize, Member(1)] private DestroyerUpgradeData m_destroyerUpgradeData = new();
    [Serialize, Member(2)] private DestroyerShipsUpgradeData m_destroyerShipsUpgradeData = new();

    public string Name => "Destroyer";
    public DestroyerUpgradeData DestroyerUpgradeData => m_destroyerUpgradeData;
    public DestroyerShipsUpgradeData DestroyerShipsUpgradeData => m_destroyerShipsUpgradeData;
}
