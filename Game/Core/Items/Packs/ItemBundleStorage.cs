namespace Game.Core;

/// <summary>The table of bundles.</summary>
[StoragePath("data/items/bundle_data")]
public sealed class ItemBundleStorage : ItemStorageBase<ItemBundleData>
{
    [Member(1)] private Constants m_constants = new();

    public static ItemBundleStorage Instance => (ItemBundleStorage)GetInstance<ItemBundleStorage>()!;
    public static Constants Const => Instance.m_constants;

    public override StorageType StorageType => StorageType.Items_Bundle;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>What all bundles share.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>Whether the count rolled for a nested bundle multiplies its content.</summary>
        public enum BundleRollMode { RollCountTimes = 0, IgnoreCount = 1 }

        [Member(1)] public BundleRollMode RollMode { get; set; }
    }
}
