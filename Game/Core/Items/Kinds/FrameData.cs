namespace Game.Core;

/// <summary>A frame round the player's avatar.</summary>
public sealed class FrameData : ItemData
{
    [Member(1)] public bool AvailableForSale { get; set; }

    /// <summary>Whether everybody may use it without owning it.</summary>
    [Member(2)] public bool IsDefaultFrame { get; set; }

    [Member(3)] public int RarityIndex { get; set; }
    [Member(4)] public bool HideUntilReceived { get; set; }

    public override string Name => TextStorage.Items_Frame.Item(Id).Name;
    public override string Desc => TextStorage.Items_Frame.Item(Id).Desc;
    public string WhereToGetDesc => TextStorage.Items_Frame.Item(Id).WhereToGetDesc;
}
