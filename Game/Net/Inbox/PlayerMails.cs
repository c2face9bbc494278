namespace Game.Net;

/// <summary>A mail of the server that only says something.</summary>
public sealed class TextMessage : MailDataBase
{
    [Member(3), Key("LocSubject")] public LocalizedString Subject { get; set; } = new();
    [Member(4), Key("LocContent")] public LocalizedString Content { get; set; } = new();
    [Member(5), Key("LocFrom")] public LocalizedString From { get; set; } = new();

    /// <summary>Who asks to join the player's clan, where the letter tells of that; otherwise 0.</summary>
    [Member(6), Key("clan_applicant")] public int ClanApplicantId { get; set; }

    public override bool AutoDeleteAfterClaim => true;
}

/// <summary>A letter from one player to another.</summary>
public sealed class PlayerMessage : MailDataBase
{
    [Member(3), Key("message")] public string Message { get; set; } = "";
    [Member(6), Key("name")] public string SenderName { get; set; } = "";

    public override bool SkipPrevNextSwitch => true;
}

/// <summary>A gift from a friend or a member of the clan.</summary>
public sealed class GiftMessage : MailDataBase
{
    public GiftMessage()
    {
    }

    public GiftMessage(PlayerInfo sender, ItemPack item)
    {
        PlayerInfo = sender;
        Items = [item];
    }

    [Member(1), Key("playerInfo")] public PlayerInfo? PlayerInfo { get; set; }
    [Member(2), Key("items")] public List<SecureItemPack>? Items { get; set; } = [];
    [Member(3), Key("clan")] public bool FromClanMember { get; set; }
    [Member(4), Key("is_valentine")] public bool IsValentine { get; set; }

    public override bool AutoDeleteAfterClaim => true;
    public override bool HasRewards => Items?.Count > 0;
    public override List<SecureItemPack>? Rewards => Items;
}

/// <summary>Somebody asks to be the player's friend.</summary>
public sealed class FriendInviteMessage : MailDataBase
{
    public FriendInviteMessage()
    {
    }

    public FriendInviteMessage(PlayerInfo sender) => PlayerInfo = sender;

    [Member(1), Key("playerInfo")] public PlayerInfo? PlayerInfo { get; set; }

    /// <summary>The client id of who asks.</summary>
    public int AskerId => PlayerInfo?.ClientId ?? SenderId;

    public override bool AutoDeleteAfterClaim => true;
}
