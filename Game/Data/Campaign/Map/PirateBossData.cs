/*
 * Describes a pirate leader by its reward, a cooldown that defaults to 86400 and a count that
 * defaults to 10.
 */
namespace Game.Data;

/// <summary>A pirate leader on the star map.</summary>
public sealed class PirateBossData : SpaceEntitySpecificData
{
    [Member(1)] private ItemBundleData m_reward = new();
    [Member(2)] private int m_cooldown = 86400;
    [Member(3)] private int m_count = 10;

    public ItemBundleData Reward => m_reward;
    public int Cooldown => m_cooldown;
    public int Count => m_count;
}
