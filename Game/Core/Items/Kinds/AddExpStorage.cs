namespace Game.Core;

/// <summary>The table of ship experience items.</summary>
[StoragePath("data/items/add_exp_data")]
public sealed class AddExpStorage : ItemStorageBase<AddExpData>
{
    [Member(1)] private Constants m_constants = new();

    public static AddExpStorage Instance => (AddExpStorage)GetInstance<AddExpStorage>()!;
    public static Constants Const => Instance.m_constants;

    public override StorageType StorageType => StorageType.Items_AddExp;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>What the experience window needs besides the items.</summary>
    public sealed class Constants : IStorageConstants
    {
        private List<int> m_orderedList = [];
        private LinearTableFunction m_holdDelay = new("Time", "Delay");
        private LinearTableFunction m_autoUpgradeToSpeed = new("Levels", "Speed Coeff");

        /// <summary>The items' ids in display order.</summary>
        public IReadOnlyList<int> OrderedList => m_orderedList;

        /// <summary>The pause between two uses, by how long the button has been held.</summary>
        public LinearTableFunction HoldDelay => m_holdDelay;

        public LinearTableFunction AutoUpgradeToSpeed => m_autoUpgradeToSpeed;
    }
}
