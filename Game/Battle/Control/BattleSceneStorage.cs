namespace Game.Battle;

/// <summary>The settings of the missions, and the scene that each kind of setting opens.</summary>
[StoragePath("data/battle_scene_data")]
public sealed class BattleSceneStorage : StorageBase<BattleSceneData>
{
    [Serialize] private Constants m_constants = new();

    public static BattleSceneStorage Instance => (BattleSceneStorage)GetInstance<BattleSceneStorage>()!;
    public static Constants Const => Instance.m_constants;
    public override StorageType StorageType => (StorageType)(-1);

    public override IStorageConstants GetConstants() => m_constants;

    /// <summary>The names of the scenes.</summary>
    public sealed class Constants : IStorageConstants
    {
        public static readonly IReadOnlyList<BattleSceneType> BattleSceneTypes = Enum.GetValues<BattleSceneType>();

        [Serialize] private List<BattleSceneName> m_battleSceneNames = [];

        /// <summary>Empty for a type without an entry.</summary>
        public string GetBattleSceneName(BattleSceneType type) => m_battleSceneNames.Find(entry => entry.type == type)?.name ?? "";
    }

    /// <summary>The scene of one type.</summary>
    public sealed class BattleSceneName
    {
        public BattleSceneType type;
        public string name = "";
    }
}
