/*
 * Holds the descriptive half of a profile in a form that can be serialized. For the local player
 * the constructor copies the record, takes the name tag and clan from shared session state, and
 * lets the Fill methods work out the usable avatars, frames and titles and the defence deck. For
 * another player the members come from deserialization, after which AfterDeserialize hands the
 * crew to the ships of the deck. A missing frame or avatar is replaced on reading by the default
 * for ClientId.
 */
namespace Game.Core;

/// <summary>Who a player is, for the profile window: built from the own record, or sent by the server for another player.</summary>
public sealed class PlayerProfileInfo : ICallbacks
{
    public PlayerProfileInfo()
    {
    }

    public PlayerProfileInfo(PlayerData playerData)
    {
        Name = playerData.Name;
        Avatar = playerData.Avatar;
        // The name tag, like the clan below, comes from the running session and not from the
        // record passed in, so this constructor fits only the local player's record.
        NamePrefix = PlayerSession.NameTag;
        TitleId = playerData.EquippedTitleId;
        Level = playerData.Level;
        VipLevel = playerData.VIPLevel;
        CurrentLevelExp = playerData.Experience;
        FrameData = playerData.FrameData;
        AvatarData = playerData.AvatarData;
        ClanInfo = ClanDescriptionObserverTask.Clan;
        FillAvatars(playerData);
        FillFrames(playerData);
        FillTitles(playerData);
        FillDefenseDeck(playerData);
    }

    [Member(0)] public int ClientId { get; set; }
    [Member(1)] public string? Name { get; set; }

    /// <summary>The avatar's name in the old format.</summary>
    [Member(2)] public string? Avatar { get; set; }

    [Member(3)] public int Level { get; set; }
    [Member(4)] public int VipLevel { get; set; }
    [Member(5)] public string? NamePrefix { get; set; }
    [Member(6)] public int TitleId { get; set; }

    /// <summary>In UTC ticks.</summary>
    [Member(7)] public long LastActiveTime { get; set; }

    /// <summary>
    /// The default is chosen on the first read and then kept, so ClientId must be set before that;
    /// changing it later does not change the frame.
    /// </summary>
    [Member(8)] public FrameData? FrameData { get => field ??= Frames.GetDefaultFrame(ClientId); set; }
    [Member(9)] public AvatarData? AvatarData { get => field ??= Avatars.GetDefaultAvatar(ClientId); set; }
    [Member(10)] public HeroInstanceDeck ProfileDefenseDeck { get; set; } = new();

    /// <summary>Null for a player without a clan.</summary>
    [Member(11)] public ClanDescriptionBase? ClanInfo { get; set; }

    [Member(12)] public int CurrentLevelExp { get; set; }
    [Member(13)] public List<int> AvatarsCollection { get; set; } = [];
    [Member(14)] public List<int> FramesCollection { get; set; } = [];
    [Member(15)] public List<int> TitlesCollection { get; set; } = [];

    /// <summary>Another player's. The own ships know theirs.</summary>
    [Member(16)] public Crew? Crew { get; set; }

    public static int ClansMemberCapacity => GeneralData.Current.Clans.MaxSize;

    public bool IsLocalPlayer => PlayerSession.ClientId == ClientId;
    public bool PlayerInClan => ClanInfo != null;

    /// <summary>
    /// Runs Validate on the same collection that it returns; a null record gives null.
    /// </summary>
    public static HeroCollection? GetValidPlayerCollection(PlayerData? playerData)
    {
        playerData?.HeroCollection.Validate();
        return playerData?.HeroCollection;
    }

    public void FillAvatars(PlayerData playerData) =>
        AvatarsCollection = GetUsable<AvatarData>(playerData, avatar => avatar.IsDefaultAvatar);

    public void FillFrames(PlayerData playerData) => FramesCollection = GetUsable<FrameData>(playerData, frame => frame.IsDefaultFrame);

    /// <summary>
    /// No title is free, so the list has only those with a count above 0 in the inventory.
    /// </summary>
    public void FillTitles(PlayerData playerData) => TitlesCollection = GetUsable<PlayerTitleData>(playerData, _ => false);

    /// <summary>
    /// The crew is stored once for the whole deck, so each ship gets its reference here, when both
    /// have been read.
    /// </summary>
    void ICallbacks.AfterDeserialize() => ProfileDefenseDeck.HeroesAsList.ForEach(ship => ship.Crew = Crew);

    private static List<int> GetUsable<T>(PlayerData playerData, Predicate<T> isFree) where T : ItemData =>
        [.. ItemStorage.Instance.GetItems<T>().Where(item => isFree(item) || playerData.Inventory.GetCount(item.Id) > 0)
            .Select(item => item.Id)];

    /// <summary>A fleet that is empty, unless the player has made it so, is filled with the first ships.</summary>
    private void FillDefenseDeck(PlayerData playerData)
    {
        HeroCollection ships = GetValidPlayerCollection(playerData)!;
        HeroDeck deck = ships.PlayerProfileDefenseDeck;
        if (deck.IsEmpty() && !playerData.ProfileBattleState.ProfileDefenseFleetDirty)
        {
            // With fewer ships than DeckSize, Take yields those there are, and the deck stays
            // partly filled.
            foreach (HeroInstance hero in ships.Heroes.Take(HeroDeckBase.DeckSize))
                deck.Add(hero.Id, sort: false);
        }

        // Must come last, so that the instances include ships added just above.
        ProfileDefenseDeck = ships.GetInstanceDeck(deck);
    }
}
