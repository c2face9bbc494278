/*
 * Ties avatar frames to their data path and storage type, while the generic base class holds the
 * items.
 */
namespace Game.Core;

/// <summary>The table of avatar frames.</summary>
[StoragePath("data/items/frame_data")]
public sealed class FrameStorage : ItemStorageBase<FrameData>
{
    public static FrameStorage Instance => (FrameStorage)GetInstance<FrameStorage>()!;

    public override StorageType StorageType => StorageType.Items_Frame;
}
