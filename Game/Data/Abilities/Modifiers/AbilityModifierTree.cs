/*
 * Links one ability to the tree of modifiers it can take. The nodes are stored as a byte array:
 * BeforeWrite fills it from the node list, and AfterRead rebuilds the list from it. Contains and
 * Nodes see only the list, so they depend on AfterRead having run on a loaded tree.
 */
namespace Game.Data;

/// <summary>The modifiers that one ability can take, and in which order.</summary>
public sealed class AbilityModifierTree : IStorageData
{
    [Member(1)] private int m_id = -1;
    [Member(2)] private AbilityType m_abilityType = AbilityType.Active;
    [Member(3)] private int m_abilityId = -1;
    [Serialize] private byte[]? m_serializedNodes;
    [Serialize] private List<AbilityModifierNode> m_nodes = []; // as the sources write it; the asset holds the bytes

    public int Id => m_id;
    public AbilityType AbilityType => m_abilityType;
    public int AbilityId => m_abilityId;
    public IReadOnlyList<AbilityModifierNode> Nodes => m_nodes;
    public string Name => AbilityData?.Name ?? "None";

    /// <summary>
    /// Auto and active abilities share one table, while passive ones have their own, so the type
    /// decides where the id is looked up. Another type gives null, and Name then falls back to
    /// "None".
    /// </summary>
    public IAbilityData? AbilityData => m_abilityType switch
    {
        AbilityType.Auto or AbilityType.Active => Data.AbilityData.Get(m_abilityId),
        AbilityType.Passive => PassiveAbilityData.Get(m_abilityId),
        _ => null,
    };

    public static AbilityModifierTree? Get(int id) => AbilityModifierTreeStorage.Instance.Get(id);

    public static bool Exist(int id) => AbilityModifierTreeStorage.Instance.Contains(id);

    public static AbilityModifierTree? GetForAbility(int abilityId) => AbilityModifierTreeStorage.GetForAbility(abilityId);

    public bool Contains(int modifierId) => m_nodes.Exists(node => node.Contains(modifierId));

    public void BeforeWrite() => m_serializedNodes = Rududa.Serialize(m_nodes);

    public void AfterRead()
    {
        // Without bytes, the list that was read directly stays in place.
        if (m_serializedNodes is not { Length: > 0 })
            return;

        try
        {
            m_nodes = Rududa.Deserialize<List<AbilityModifierNode>>(m_serializedNodes) ?? [];
        }
        catch (Exception error)
        {
            KzLog.Error($"Modifier tree {m_id} can't be read and offers nothing: {error.Message}");
            m_nodes = [];
        }
    }
}
