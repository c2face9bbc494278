namespace Server;

/// <summary>A player as others see him. Each reading makes a new record, but all share the same ships: clone one to change it.</summary>
public abstract class KnownPlayer(ServerState state, int clientId)
{
    protected ServerState State => state;

    public int ClientId => clientId;
    public abstract string Name { get; }
    public abstract int Level { get; }

    /// <summary>The strongest four ships.</summary>
    public abstract HeroInstanceDeck Deck { get; }

    public abstract Crew Crew { get; }

    /// <summary>What <see cref="Deck"/> is worth in a battle, the crew's help included.</summary>
    public virtual float Power => field > 0 ? field : field = Math.Max(HeroPower.GetPower(Deck), 0);

    /// <summary>With fleets and crew, as opponents are sent.</summary>
    public abstract PlayerInfo Info { get; }

    /// <summary>Without fleets and crew, as lists and letters need him.</summary>
    public virtual PlayerInfo Card
    {
        get
        {
            PlayerInfo card = Info;
            card.Deck = null;
            card.Decks = null;
            card.Crew = null;
            return card;
        }
    }

    public PlayerProfileInfo Profile
    {
        get
        {
            PlayerInfo card = Card;
            Predicate<int> owns = GetBelongings();
            return new PlayerProfileInfo
            {
                ClientId = ClientId,
                Name = Name,
                Level = Level,
                VipLevel = card.VipLevel,
                TitleId = card.TitleId,
                LastActiveTime = card.LastActiveTime,
                FrameData = card.FrameData,
                AvatarData = card.AvatarData,
                CurrentLevelExp = Experience,
                ProfileDefenseDeck = DefenceDeck,
                Crew = Crew,
                ClanInfo = state.Population.ClanOf(ClientId),
                AvatarsCollection = Usable(AvatarStorage.Instance.Items, avatar => avatar.IsDefaultAvatar),
                FramesCollection = Usable(FrameStorage.Instance.Items, frame => frame.IsDefaultFrame),
                TitlesCollection = Usable(PlayerTitleStorage.Instance.Items, _ => false),
            };

            List<int> Usable<T>(IEnumerable<T> items, Predicate<T> isFree) where T : ItemData =>
                [.. items.Where(item => isFree(item) || owns(item.Id)).Select(item => item.Id)];
        }
    }

    public abstract PlayerProfileStats Statistics { get; }

    /// <summary>Counted within the level.</summary>
    protected abstract int Experience { get; }

    /// <summary>Whom a challenger from the profile window meets.</summary>
    protected virtual HeroInstanceDeck DefenceDeck => Deck;

    /// <summary>Whether he has an avatar, a frame or a title.</summary>
    protected abstract Predicate<int> GetBelongings();
}
