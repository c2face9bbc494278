/*
 * Keeps the star map fleets, together with the pools and rewards used for generated enemies.
 * SpaceEnemiesData.Get and Exist find the fleets through Instance, while Const leads to the pools.
 * Names, dialogs and icons are plain strings in separate lists, and each reward grade has its own
 * list of bundles.
 */
namespace Game.Data;

/// <summary>The enemy fleets of the star map.</summary>
[StoragePath("data/space_enemies_data")]
public sealed class SpaceEnemiesStorage : StorageBase<SpaceEnemiesData>
{
    [Member(1)] private Constants m_constants = new();

    public static SpaceEnemiesStorage Instance => (SpaceEnemiesStorage)GetInstance<SpaceEnemiesStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.SpaceEnemies;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>Pools for generated enemies, and the rewards of the five grades.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>
        /// Each pool starts empty, so code that draws from one has to check its count first.
        /// </summary>
        [Member(2)] private List<string> m_names = [];
        [Member(3)] private List<string> m_dialogs = [];
        [Member(4)] private List<string> m_icons = [];
        [Member(5)] private List<ItemBundleData> m_rewardsNormal = [];
        [Member(6)] private List<ItemBundleData> m_rewardsImproved = [];
        [Member(7)] private List<ItemBundleData> m_rewardsSuper = [];
        [Member(8)] private List<ItemBundleData> m_rewardsGreat = [];
        [Member(9)] private List<ItemBundleData> m_rewardsUnique = [];

        /// <summary>
        /// These properties hand out the lists themselves under a read-only type, not copies, so a
        /// later change to a list shows through a reference taken earlier.
        /// </summary>
        public IReadOnlyList<string> Names => m_names;
        public IReadOnlyList<string> Dialogs => m_dialogs;
        public IReadOnlyList<string> Icons => m_icons;
        public IReadOnlyList<ItemBundleData> RewardsNormal => m_rewardsNormal;
        public IReadOnlyList<ItemBundleData> RewardsImproved => m_rewardsImproved;
        public IReadOnlyList<ItemBundleData> RewardsSuper => m_rewardsSuper;
        public IReadOnlyList<ItemBundleData> RewardsGreat => m_rewardsGreat;
        public IReadOnlyList<ItemBundleData> RewardsUnique => m_rewardsUnique;
    }
}
