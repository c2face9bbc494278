namespace Game.Data;

/// <summary>Why space loot was gathered.</summary>
public enum SpaceLootRewardType { Default = 0, BonusVipLevel = 1 }

/// <summary>The packs of one <see cref="SpaceLootRewardType"/>.</summary>
public sealed class ItemsGroup
{
    [Member(0), Key("group_type")] public SpaceLootRewardType RewardType { get; set; }
    [Member(1), Key("items_list")] public List<SecureItemPack> Items { get; set; } = [];
}
