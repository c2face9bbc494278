/*
 * Holds the equipment table and the limits of the rank scale, and maps a part's rank to the look
 * of its frame. The sprite and colour lookups are reached through Const and share one clamped
 * index.
 */
namespace Game.Core;

/// <summary>The table of module equipment.</summary>
[StoragePath("data/items/equipment_data")]
public sealed class EquipmentStorage : ItemStorageBase<EquipmentData>
{
    public const int MIN_RANK = 1;
    public const int MAX_RANK = 5;

    [Member(1)] private Constants m_constants = new();

    public static EquipmentStorage Instance => (EquipmentStorage)GetInstance<EquipmentStorage>()!;
    public static Constants Const => Instance.m_constants;

    public override StorageType StorageType => StorageType.Items_Equipment;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>How each rank of equipment is framed.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>
        /// One sprite for each rank, lowest first; a higher MAX_RANK needs another entry here, or
        /// the top rank indexes past the end.
        /// </summary>
        private static readonly string[] s_backgrounds = ["frame-base_ico", "rare-1", "rare-2", "rare-3", "rare-4"];

        private List<Color> m_rankToFrameColor = [];

        public Color GetFrameColor(int rank) => m_rankToFrameColor[IndexOf(rank)];

        public string GetBackgroundSprite(int rank) => s_backgrounds[IndexOf(rank)];

        /// <summary>
        /// Rank 3 gives index 2, "rare-2"; rank 0 is raised to 1 and gives 0, rank 9 is lowered to
        /// 5 and gives 4.
        /// </summary>
        private static int IndexOf(int rank) => Math.Clamp(rank, MIN_RANK, MAX_RANK) - MIN_RANK;
    }
}
