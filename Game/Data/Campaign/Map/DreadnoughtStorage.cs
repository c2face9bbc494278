/*
 * Keeps the dreadnought records for lookup by id, and beside them the one speed that applies to
 * them in common, which callers reach through Const.
 */
namespace Game.Data;

/// <summary>The dreadnoughts of the star map.</summary>
[StoragePath("data/dreadnought_data")]
public sealed class DreadnoughtStorage : StorageBase<DreadnoughtData>
{
    [Member(1)] private Constants m_constants = new();

    public static DreadnoughtStorage Instance => (DreadnoughtStorage)GetInstance<DreadnoughtStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => StorageType.Dreadnoughts;

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>What all dreadnoughts share.</summary>
    public sealed class Constants : IStorageConstants
    {
        /// <summary>
        /// The 8 holds unless the loaded constants bring another value.
        /// </summary>
        [Member(1)] private float m_speed = 8;

        public float Speed => m_speed;
    }
}
