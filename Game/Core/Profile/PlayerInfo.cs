namespace Game.Core;

/// <summary>What the server tells about another player: name, looks and fleets.</summary>
public class PlayerInfo : ICallbacks
{
    public PlayerInfo()
    {
    }

    public PlayerInfo(
        int clientId, string? name, AvatarData? avatarData, long lastActiveTime, HeroInstanceDeck? deck, List<HeroInstanceDeck>? decks,
        int level, int vipLevel, string? namePrefix, int titleId, Crew? crew, FrameData? frameData)
    {
        ClientId = clientId;
        Name = name;
        NamePrefix = namePrefix;
        TitleId = titleId;
        AvatarData = avatarData;
        FrameData = frameData;
        Level = level;
        VipLevel = vipLevel;
        LastActiveTime = lastActiveTime;
        Deck = deck;
        Decks = decks;
        Crew = crew;
    }

    [Member(1)] public int ClientId { get; set; }

    /// <summary>Null for a deleted player.</summary>
    [Member(2)] public string? Name { get; set; }

    /// <summary>The avatar's name in the old format.</summary>
    [Member(3)] public string? Avatar { get; set; }

    [Member(4)] public HeroInstanceDeck? Deck { get; set; }
    [Member(5)] public int Level { get; set; }
    [Member(6)] public int VipLevel { get; set; }

    /// <summary>The fleets for battles with several of them.</summary>
    [Member(7)] public List<HeroInstanceDeck>? Decks { get; set; }

    /// <summary>Shown before the name when there is no title.</summary>
    [Member(8)] public string? NamePrefix { get; set; }

    [Member(9)] public int TitleId { get; set; }
    [Member(10)] public Crew? Crew { get; set; }

    /// <summary>In UTC ticks.</summary>
    [Member(11)] public long LastActiveTime { get; set; }

    [Member(12)] public FrameData? FrameData { get; set; }
    [Member(13)] public AvatarData? AvatarData { get; set; }

    public string FormattedName => Names.GetNameFormatted(ClientId, Name, TitleId, NamePrefix);

    /// <summary>Takes over another record's members; fleets, crew and looks are shared with it.</summary>
    public void Clone(PlayerInfo other)
    {
        ClientId = other.ClientId;
        Name = other.Name;
        NamePrefix = other.NamePrefix;
        TitleId = other.TitleId;
        Level = other.Level;
        VipLevel = other.VipLevel;
        LastActiveTime = other.LastActiveTime;
        Deck = other.Deck;
        Decks = other.Decks;
        Crew = other.Crew;
        FrameData = other.FrameData;
        AvatarData = other.AvatarData;
    }

    // Ships are sent without their crew, whose bonuses count for an opponent too.
    void ICallbacks.AfterDeserialize()
    {
        HeroInstanceDeck?[] fleets = [Deck, .. Decks ?? []];
        foreach (HeroInstance hero in fleets.SelectMany(fleet => fleet?.HeroesAsList ?? []))
            hero.Crew = Crew;
    }
}
