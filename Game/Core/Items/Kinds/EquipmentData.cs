namespace Game.Core;

/// <summary>A part that fills one of a module's three slots.</summary>
public sealed class EquipmentData : ItemData
{
    /// <summary>The lowest module level that can take this part.</summary>
    [Member(1)] public int RequiredLevel { get; set; } = 1;

    [Member(2)] public int Rank { get; set; } = 1;

    public override string Name
    {
        get => TextStorage.Items_Equipment.Item(Id).Name;
        set => TextStorage.Items_Equipment.Item(Id).Name = value;
    }

    public override string Desc
    {
        get => TextStorage.Items_Equipment.Item(Id).Desc;
        set => TextStorage.Items_Equipment.Item(Id).Desc = value;
    }

    public static new EquipmentData? Get(int id) => EquipmentStorage.Instance.Get(id);

    public static new bool Exist(int id) => EquipmentStorage.Instance.Contains(id);
}
