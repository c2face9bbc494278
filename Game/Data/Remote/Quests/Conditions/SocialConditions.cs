namespace Game.Data;

/// <summary>Claimed daily rewards.</summary>
public sealed partial class AcceptSignInCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_login_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is SignInAcceptedEvent);
}

/// <summary>New friends. Nothing announces them, so it never counts.</summary>
public sealed class AddFriendCondition : BaseCondition
{
    public override string DefaultIcon => "";

    public override long CheckCondition(GameEventBase? e) => 0;
}

/// <summary>Gifts to friends.</summary>
public sealed partial class SendGiftsCondition : BaseCondition
{
    public override string DefaultIcon => "";

    public override long CheckCondition(GameEventBase? e) => Once(e is GiftSentEvent);
}

/// <summary>Accepted gifts that hold one of the listed items.</summary>
public sealed class ReceiveGiftFromPlayerCondition : BaseCondition
{
    /// <summary>Item ids such as "11456;11490".</summary>
    [Member(1), Key("items_ids_list")] public string? ItemsIds { get; set; }

    [Member(2), Key("receive_source")] public ReceiveSourceEnum ReceiveSource { get; set; }

    public override string DefaultIcon => @"questicones\quest_stars_icon";

    public override long CheckCondition(GameEventBase? e) => Once(
        e is GiftFromPlayerReceivedEvent gift && gift.Source == ReceiveSource &&
        IdList.Parse(ItemsIds).Any(id => gift.ReceivedItems.Exists(pack => pack.Id == id)));
}

/// <summary>Being in a clan, found out each time that its description arrives.</summary>
public sealed partial class JoinClanCondition : BaseCondition
{
    public override string DefaultIcon => "";

    public override long CheckCondition(GameEventBase? e) =>
        Once(e is ClanDescriptionUpdatedEvent { Desc: { } clan } && clan.ClanId != SharedConsts.INVALID_CLAN_ID);
}

/// <summary>Upgrades of the clan. Nothing announces them, so it never counts.</summary>
public sealed class UpgradeClanCondition : BaseCondition
{
    public override string DefaultIcon => "";

    public override long CheckCondition(GameEventBase? e) => Once(e is ClanUpgradedEvent);
}

/// <summary>Requests for blueprints in the clan.</summary>
public sealed partial class RequestBlueprintCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_cell_icon";

    public override long CheckCondition(GameEventBase? e) => Once(e is RequestedBlueprintEvent);
}

/// <summary>Having linked an account of the device's games network.</summary>
public sealed partial class AttachNetworkCondition : BaseCondition
{
    public override string DefaultIcon => @"questicones\quest_attach_google_play";

    public override long CheckCondition(GameEventBase? e) => Once(e is SocialDataUpdatedEvent { Data.IsNetworkAttached: true });
}
