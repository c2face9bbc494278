/*
 * Holds the title table and one set of constants for it, which code reads through Const and
 * GetConstants exposes as the general interface. The static Get and Exist of PlayerTitleData
 * search this table through Instance.
 */
namespace Game.Core;

/// <summary>The table of player titles.</summary>
[StoragePath("data/items/player_title_data")]
public sealed class PlayerTitleStorage : ItemStorageBase<PlayerTitleData>
{
    [Member(1)] private Constants m_constants = new();

    public static PlayerTitleStorage Instance => (PlayerTitleStorage)GetInstance<PlayerTitleStorage>()!;
    public static Constants Const => Instance.m_constants;

    public override StorageType StorageType => StorageType.Items_PlayerTitle;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>What all titles share.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>
        /// Eight hexadecimal digits, like PlayerTitleData.Color.
        /// </summary>
        [Member(1)] public string FrameDefaultColor { get; set; } = "000ccbff";
    }
}
