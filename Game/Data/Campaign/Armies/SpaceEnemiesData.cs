/*
 * Describes one enemy fleet by its waves, avatar, dialog and strength. Records are found by id in
 * SpaceEnemiesStorage, and the same id leads to their name and description in the text storage.
 * The boss search is ArmyData's and starts at the last wave, so with bosses at wave indices 0 and
 * 2 it returns the one at 2.
 */
namespace Game.Data;

/// <summary>An enemy fleet of the star map.</summary>
public sealed class SpaceEnemiesData : IStorageData, ISpaceEnemiesModifiers
{
    [Member(1)] private int m_id = -1;
    /// <summary>
    /// A new record starts with one default wave, not with an empty list.
    /// </summary>
    [Member(2)] private List<ArmyInfo> m_armies = [new()];
    [Member(3)] private AvatarData m_avatar = new();
    [Member(4)] private bool m_forAutoTest;
    [Member(5)] private int m_difficultyModifier = 1;
    [Member(6)] private float m_attackModifier = 1;
    [Member(7)] private float m_healthAndShieldModifier = 1;
    [Member(9)] private bool m_isTrader;
    [Member(10)] private string m_uniqueName = "";
    [Member(11)] private string m_dialog = "";
    [Member(12)] private int m_powerScore = 1;

    public int Id => m_id;
    public IReadOnlyList<ArmyInfo> Armies => m_armies;
    public AvatarData Avatar => m_avatar;
    public bool ForAutoTest => m_forAutoTest;
    public int DifficultyModifier => m_difficultyModifier;
    public float AttackModifier => m_attackModifier;
    public float HealthAndShieldModifier => m_healthAndShieldModifier;
    public bool IsTrader => m_isTrader;
    public string UniqueName => m_uniqueName;
    public string Dialog => m_dialog;
    public int PowerScore => m_powerScore;
    /// <summary>
    /// Setting the name changes the text entry for this id and no field of the record.
    /// </summary>
    public string Name { get => TextStorage.SpaceEnemies.Item(m_id).Name; set => TextStorage.SpaceEnemies.Item(m_id).Name = value; }
    public string Desc => TextStorage.SpaceEnemies.Item(m_id).Desc;

    public static SpaceEnemiesData? Get(int id) => SpaceEnemiesStorage.Instance.Get(id);

    public static bool Exist(int id) => SpaceEnemiesStorage.Instance.Contains(id);

    /// <inheritdoc cref="ArmyData.GetBoss"/>
    public UnitDataBase? GetBoss(out int armyIndex, out int unitIndex) => ArmyData.FindBoss(m_armies, out armyIndex, out unitIndex);
}
