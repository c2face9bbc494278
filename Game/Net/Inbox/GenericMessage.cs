namespace Game.Net;

/// <summary>A mail with texts of its own, items, a subscription and VIP experience.</summary>
public class GenericMessage : MailDataBase
{
    [Member(1), Key("from")] public LocalizedString From { get; set; } = new();
    [Member(2), Key("subj")] public LocalizedString Subject { get; set; } = new();
    [Member(3), Key("content")] public LocalizedString Content { get; set; } = new();

    /// <summary>When not empty, the start of the text keys that replace the three texts.</summary>
    [Member(4), Key("locPrefix")] public string LocPrefix { get; set; } = "";

    [Member(5), Key("items")] public List<SecureItemPack>? Items { get; set; } = [];
    [Member(6), Key("subItem")] public SecureItemPack? SubscriptionItem { get; set; } = new();
    [Member(7), Key("subDays")] public int SubscriptionDays { get; set; } = 7;
    [Member(8), Key("vipExp")] public int VipExp { get; set; }

    public bool HasLocPrefix => !string.IsNullOrEmpty(LocPrefix);
    public bool HasSubscription => SubscriptionItem is { ItemData: not null, Count: >= 1 } && SubscriptionDays > 0;
    public override bool HasRewards => Items?.Count > 0 || HasSubscription;
    public override List<SecureItemPack>? Rewards => Items;

    public override bool Process()
    {
        bool wasClaimed = HasClaimed;
        if (!base.Process() || wasClaimed)
            return false;

        PlayerData player = PlayerData.Current;
        GiftClaim.Pay(Items ?? []);
        if (HasSubscription)
            player.Subscriptions.AddSubscription(new SubscriptionPurchaseContext { Items = [SubscriptionItem!], Days = SubscriptionDays });
        if (VipExp > 0)
            player.AddVIPExperience(VipExp);
        return true;
    }

    /// <summary>Copies what the mail says and gives, but not who sent it, when, or whether it was read.</summary>
    public GenericMessage Clone() => new()
    {
        From = From.Clone(),
        Subject = Subject.Clone(),
        Content = Content.Clone(),
        LocPrefix = LocPrefix,
        Items = Items?.ConvertAll(pack => pack.Clone()),
        SubscriptionItem = SubscriptionItem?.Clone(),
        SubscriptionDays = SubscriptionDays,
        VipExp = VipExp,
    };
}
