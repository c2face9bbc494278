namespace Game.Modes;

/// <summary>The design data of the tutorials.</summary>
public sealed class TutorialStorage : Asset
{
    private const string PATH = "data/tutorial_data.asset";

    [Serialize] private List<TutorialData> m_items = [];
    [Serialize] private List<int> m_herotIdsForQuest = [HeroCollection.INVALID_ID];

    /// <summary>An empty one where the game's data has none.</summary>
    public static TutorialStorage Instance => field = field.Alive() ??
        (DataLoader.AssetExist(BundleType.GameData, PATH) ? DataLoader.LoadAsset<TutorialStorage>(BundleType.GameData, PATH) : null)
        ?? new();

    /// <summary>Off, no lesson runs, and none holds anything back.</summary>
    [Serialize] public bool Enabled { get; set; } = true;

    /// <summary>The borrowed fleet that fights the first mission in place of the player's.</summary>
    [Serialize] public ArmyInfo FirstMissionArmy { get; set; } = new();

    [Serialize] public ArmyInfo SecondMissionArmy { get; set; } = new();

    /// <summary>No reader: the first battle finds its scene through its mission.</summary>
    [Serialize] public int FirstBattleSceneId { get; set; } = -1;

    /// <summary>What the chests of the lesson drop, one after the other.</summary>
    [Serialize] public List<int> FirstChestItemIds { get; set; } = [ItemStorage.INVALID_ID];

    [Serialize] public List<int> SecondChestItemIds { get; set; } = [ItemStorage.INVALID_ID];

    /// <summary>The fleet of a player who has not changed it yet.</summary>
    [Serialize] public ArmyInfo DefaultDeck { get; set; } = new();

    /// <summary>A type that the table leaves out has an entry all the same. It has no script, so it ends as soon as it starts.</summary>
    public TutorialData? Get(TutorialType type)
    {
        // PERF: asked in each frame of a battle, so this loop allocates nothing.
        foreach (TutorialData data in m_items)
        {
            if (data.Type == type && type != TutorialType.None)
                return data;
        }

        if (type == TutorialType.None || !Enum.IsDefined(type))
            return null;

        var added = new TutorialData { Type = type };
        m_items.Add(added);
        return added;
    }

    /// <summary>Gives whoever skips the lesson what its chests drop, the fourth ship among it.</summary>
    public void GrantFirstChests(Inventory bag)
    {
        foreach (int id in FirstChestItemIds)
        {
            if (ItemData.Get(id) is ItemBundleData bundle)
                bundle.RollDrop().ForEach(pack => bag.Add(pack));
            else
                bag.Add(new ItemPack(id, 1));
        }
    }

    public HeroData? GetRandomHeroForQuest() => HeroData.Get(
        m_herotIdsForQuest.Count == 0 ? HeroCollection.INVALID_ID : m_herotIdsForQuest[Random.Shared.Next(m_herotIdsForQuest.Count)]);
}

/// <summary>One tutorial.</summary>
public sealed class TutorialData
{
    [Serialize] public TutorialType Type { get; set; }

    /// <summary>A label for whoever edits the table.</summary>
    [Serialize] public string DevName { get; set; } = "";

    /// <summary>The mission that must be won before it begins.</summary>
    [Serialize] public int UnlockMissionId { get; set; } = -1;

    /// <summary>The name of its template in <c>Content/builtin/prefabs/tutorial</c>.</summary>
    [Serialize] public string ScriptName { get; set; } = "";

    /// <summary>Off, it is completed instead of started.</summary>
    [Serialize] public bool Enabled { get; set; } = true;

    /// <summary>The player grows no further before it is completed; -1 sets no limit.</summary>
    [Serialize] public int MaxPlayerLevel { get; set; } = -1;

    public static TutorialData? Get(TutorialType type) => TutorialStorage.Instance.Get(type);
}
