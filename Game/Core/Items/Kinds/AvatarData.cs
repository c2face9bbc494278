namespace Game.Core;

/// <summary>A picture for the player's profile.</summary>
public sealed class AvatarData : ItemData
{
    [Member(1)] public bool AvailableForSale { get; set; }

    /// <summary>Whether everybody may use it without owning it.</summary>
    [Member(2)] public bool IsDefaultAvatar { get; set; }

    [Member(3)] public int RarityIndex { get; set; }
    [Member(4)] public bool HideUntilReceived { get; set; }

    public override string Name => TextStorage.Items_Avatar.Item(Id).Name;
    public override string Desc => TextStorage.Items_Avatar.Item(Id).Desc;
    public string WhereToGetDesc => TextStorage.Items_Avatar.Item(Id).WhereToGetDesc;
}
