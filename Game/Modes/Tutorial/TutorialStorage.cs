// Shell: scripts, level caps and the tutorial's gifts.
namespace Game.Modes;

/// <summary>The design data of the tutorials.</summary>
public sealed class TutorialStorage : Asset
{
    private const string PATH = "data/tutorial_data.asset";

    [Serialize] private List<TutorialData> m_items = [];

    /// <summary>An empty one where the game's data has none.</summary>
    public static TutorialStorage Instance => field = field.Alive() ??
        (DataLoader.AssetExist(BundleType.GameData, PATH) ? DataLoader.LoadAsset<TutorialStorage>(BundleType.GameData, PATH) : null) ?? new();

    /// <summary>The borrowed fleet that fights the first mission in place of the player's.</summary>
    [Serialize] public ArmyInfo FirstMissionArmy { get; set; } = new();

    [Serialize] public ArmyInfo SecondMissionArmy { get; set; } = new();

    /// <summary>What the chests of the lesson drop, one after the other.</summary>
    [Serialize] public List<int> FirstChestItemIds { get; set; } = [ItemStorage.INVALID_ID];

    [Serialize] public List<int> SecondChestItemIds { get; set; } = [ItemStorage.INVALID_ID];

    public TutorialData? Get(TutorialType type) => m_items.Find(data => data.Type == type);
}

/// <summary>One tutorial.</summary>
public sealed class TutorialData
{
    [Serialize] public TutorialType Type { get; set; }

    /// <summary>The mission that must be won before it begins.</summary>
    [Serialize] public int UnlockMissionId { get; set; } = -1;

    /// <summary>The player grows no further before it is completed; -1 sets no limit.</summary>
    [Serialize] public int MaxPlayerLevel { get; set; } = -1;

    public static TutorialData? Get(TutorialType type) => TutorialStorage.Instance.Get(type);
}
