/*
 * Holds the cooldown, reward, direction and strength settings of one dreadnought, found by id
 * through DreadnoughtStorage. The speed is not part of the record, because it is shared by way of
 * the storage's constants.
 */
namespace Game.Data;

/// <summary>A dreadnought that patrols a route of the star map.</summary>
public sealed class DreadnoughtData : IStorageData
{
    [Member(1)] private int m_id = -1;
    [Member(3)] private int m_cooldown = 600;
    [Member(4)] private ItemBundleData m_reward = new();
    [Member(5)] private bool m_reverse;
    [Member(6)] private bool m_canRespawn;
    [Member(7)] private float m_powerCoeff = 1;

    public int Id => m_id;
    public int Cooldown => m_cooldown;
    public ItemBundleData Reward => m_reward;
    public bool Reverse => m_reverse;
    public bool Respawn => m_canRespawn;
    public float PowerCoeff => m_powerCoeff;
    /// <summary>
    /// Name and Desc are empty for every dreadnought, so no text for display can come from here.
    /// </summary>
    public string Name => "";
    public string Desc => "";

    public static DreadnoughtData? Get(int id) => DreadnoughtStorage.Instance.Get(id);

    public static bool Exist(int id) => DreadnoughtStorage.Instance.Contains(id);
}
