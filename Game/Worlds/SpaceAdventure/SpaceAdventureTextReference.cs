/*
 * Maps each kind of adventure text to its look: PlayerShip reads MineDamage for changes in health,
 * and the map calls GetPickup when something is collected.
 */
using CollectableType = Game.Data.SpaceAdventureConfig.SpaceAdventureCollectableData.CollectableType;

namespace Game.Worlds;

/// <summary>The looks of the texts that rise over the ship in a space adventure.</summary>
public sealed class SpaceAdventureTextReference : Asset
{
    [Serialize] private CombatTextConfig m_mineDamage = new();
    [Serialize] private CombatTextConfig m_coinPickup = new();
    [Serialize] private CombatTextConfig m_stonePickup = new();
    [Serialize] private CombatTextConfig m_rarePickup = new();
    [Serialize] private CombatTextConfig m_veryRarePickup = new();
    [Serialize] private CombatTextConfig m_defaultPickup = new();

    public CombatTextConfig MineDamage => m_mineDamage;

    /// <summary>
    /// A type without an arm of its own gets the default look, so a value added to the enum later
    /// neither throws nor leaves the text without a configuration.
    /// </summary>
    public CombatTextConfig GetPickup(CollectableType type) => type switch
    {
        CollectableType.RatingElement => m_coinPickup,
        CollectableType.SpinCurrency => m_stonePickup,
        CollectableType.RareResource => m_rarePickup,
        CollectableType.VeryRareResource => m_veryRarePickup,
        _ => m_defaultPickup,
    };
}
