/*
 * Binds avatar records to their data file; the base class starts their ids at 80000.
 */
namespace Game.Core;

/// <summary>The table of avatars.</summary>
[StoragePath("data/items/avatar_data")]
public sealed class AvatarStorage : ItemStorageBase<AvatarData>
{
    public static AvatarStorage Instance => (AvatarStorage)GetInstance<AvatarStorage>()!;

    public override StorageType StorageType => StorageType.Items_Avatar;
}
