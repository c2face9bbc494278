namespace Game.Core;

public enum SkinRareType { Epic = 0, Legend = 1 }

/// <summary>What a skin adds to one parameter of its ship.</summary>
public sealed class SkinBuffValue
{
    [Member(1)] public UnitParam Param { get; set; }
    [Member(2)] public float Value { get; set; }
}

/// <summary>Another look for a ship. Holding the item means owning the skin.</summary>
public sealed class HeroSkinData : ItemData
{
    public static IReadOnlyDictionary<SkinRareType, string> RareTypeToSpriteName { get; } = new Dictionary<SkinRareType, string>
    {
        [SkinRareType.Epic] = "HeroSkins/skin_icon_epic",
        [SkinRareType.Legend] = "HeroSkins/skin_icon_legend",
    };

    [Member(1)] public int HeroId { get; set; } = -1;

    /// <summary>The place in the ship's skin list, counted from 1; 0 is the ship's own look.</summary>
    [Member(2)] public int SkinIndex { get; set; } = 1;

    /// <summary>Whether the skin can be made from skin parts.</summary>
    [Member(3)] public bool Creatable { get; set; }

    [Member(4)] public int SkinBlueprintId { get; set; } = ItemStorage.INVALID_ID;
    [Member(5)] public int SkinRequiredBlueprints { get; set; } = 100;
    [Member(6)] public bool HasBonusStats { get; set; }
    [Member(7)] public List<SkinBuffValue> BonusStats { get; set; } = [];
    [Member(8)] public SkinRareType SkinRareTypeValue { get; set; }
    [Member(9)] public bool HideUntilReceived { get; set; }

    public HeroData? HeroData => HeroData.Get(HeroId);

    public override string Name => TextStorage.Items_HeroSkin.Item(Id).Name;
    public override string Desc => TextStorage.Items_HeroSkin.Item(Id).Desc;

    /// <summary>The same without the ship's name, for where that stands beside it.</summary>
    public string SkinName => TextStorage.Items_HeroSkin.Item(Id).SkinName;

    public string SkinDescription => TextStorage.Items_HeroSkin.Item(Id).SkinDescription;

    public override string Icon => base.Icon.Length > 0 ? base.Icon : HeroData?.GetIcon(SkinIndex) ?? "";

    public static new HeroSkinData? Get(int id) => HeroSkinStorage.Instance.Get(id);

    public static new bool Exist(int id) => HeroSkinStorage.Instance.Contains(id);

    public float GetBuffValueByParam(UnitParam param)
    {
        UnitParam wanted = param.NormalizeForCalculation();
        foreach (SkinBuffValue bonus in BonusStats)
        {
            if (bonus.Param == wanted)
                return bonus.Value;
        }

        return 0;
    }
}
