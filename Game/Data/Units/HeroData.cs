/*
 * Describes one collectable ship: its blueprint currency, its four modules, its tags and the
 * percentages for offers. The record holds ids and plain values, while names and descriptions come
 * from TextStorage by Id and the blueprint from CurrencyData when it is asked for. Get and Exist
 * go to HeroStorage, which also supplies the default critical damage.
 */
namespace Game.Data;

/// <summary>A ship that players collect.</summary>
public sealed class HeroData : UnitDataBase, IStorageData
{
    [Member(2)] private int m_blueprintId = -1;
    /// <summary>
    /// The four module ids start at -1, which is ModuleStorage.INVALID_ID; ModuleStorage.Get
    /// answers that id with null.
    /// </summary>
    [Member(3)] private int m_autoModuleId = -1;
    [Member(4)] private int m_protectionModuleId = -1;
    [Member(5)] private int m_activeModuleId = -1;
    [Member(6)] private int m_passiveModuleId = -1;
    [Member(7)] private float m_shipCollectedScale = 1;
    [Member(8)] private bool m_matchmakingReady;
    [Member(9)] private List<int> m_tags = [];
    [Member(10)] private int m_uiPriority;
    [Member(11)] private int m_offerHealthPercent = 50;
    [Member(12)] private int m_offerDamagePercent = 50;
    [Member(13)] private int m_offerShieldPercent = 50;

    public override string Name => TextStorage.Heroes.Item(Id).Name;
    public override string Desc => TextStorage.Heroes.Item(Id).Desc;
    public int BlueprintId => m_blueprintId;
    public CurrencyData? Blueprint => m_blueprintId == -1 ? null : CurrencyData.Get(m_blueprintId);
    public int AutoModuleId => m_autoModuleId;
    public int ProtectionModuleId => m_protectionModuleId;
    public int ActiveModuleId => m_activeModuleId;
    public int PassiveModuleId => m_passiveModuleId;
    public float ShipCollectedScale => m_shipCollectedScale;

    /// <summary>Whether generated fleets may use this ship.</summary>
    public bool MatchmackingReady => m_matchmakingReady;

    /// <summary>Ids of <see cref="HeroTag"/> entities.</summary>
    public List<int> Tags => m_tags;

    public int UiPriority => m_uiPriority;
    public int OfferHealthPercent => m_offerHealthPercent;
    public int OfferDamagePercent => m_offerDamagePercent;
    public int OfferShieldPercent => m_offerShieldPercent;

    private protected override int DefaultCritDamage => HeroStorage.Const.CritDamage;

    public static new HeroData? Get(int id) => HeroStorage.Instance.Get(id);

    public static new bool Exist(int id) => HeroStorage.Instance.Contains(id);

    /// <summary>As a sentence lists them.</summary>
    public static string GetNames(IEnumerable<int> ids) => string.Join(", ", ids.Select(id => Get(id)?.Name));
}
