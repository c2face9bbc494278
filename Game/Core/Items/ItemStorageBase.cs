namespace Game.Core;

/// <summary>The table of one item kind; the kind decides its range of ids.</summary>
public abstract class ItemStorageBase<T> : StorageBase<T> where T : ItemData
{
    private static readonly int s_idOffset = ItemStorage.KindOf(typeof(T)) * ItemStorage.KIND_STRIDE;

    public override int IdOffset => s_idOffset;
}
