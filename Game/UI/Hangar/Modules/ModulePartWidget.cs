namespace Game.UI;

/// <summary>One slot of a module's rank: the item that belongs there, pale until it is fitted.</summary>
public sealed class ModulePartWidget : Form
{
    private const float EMPTY_SATURATION = 0.8f;

    /// <summary>The item is there, or can be made.</summary>
    [Serialize] private SceneObject? m_canEquipMark;

    /// <summary>So it is, but the module's level is too low for it.</summary>
    [Serialize] private SceneObject? m_lowLevelMark;
    [Serialize] private Form m_frame = null!;
    [Serialize] private Widget? m_background;
    [Serialize] private Widget? m_frameSprite;
    [Serialize] private Sprite m_sprite = null!;

    public HeroInstance? Ship { get; set; }
    public ModuleBase? Module { get; set; }
    public int PartIndex { get; set; }
    public ModuleType Type { get; set; }

    public EquipmentData? Item => Module?.RankData?.GetEquipData(PartIndex);

    /// <summary>The module's rank has an item for this slot.</summary>
    public bool IsValid { get; private set; }

    public bool IsEquipped { get; private set; }

    /// <summary>The player owns one.</summary>
    public bool IsAvailable { get; private set; }

    public bool IsLevelCheck { get; private set; }

    public void UpdateContent()
    {
        EquipmentData? item = Item;
        Inventory? inventory = PlayerData.WorkingCopy?.Inventory;
        IsValid = item is not null;
        IsEquipped = Module?.IsItemEquiped(PartIndex) == true;
        IsAvailable = item is not null && inventory?.GetCount(item.Id) > 0;
        IsLevelCheck = Module?.Level >= (item?.RequiredLevel ?? 1);
        if (item is not null)
        {
            Color rank = EquipmentStorage.Const.GetFrameColor(item.Rank);
            m_frameSprite?.color = rank;
            m_background?.color = rank;
            m_sprite.ShowIcon(item.Icon);
        }

        bool canHave = !IsEquipped && item is not null && (IsAvailable || (inventory is not null && Craft.CanMake(item.Id, inventory)));
        m_canEquipMark?.SetActive(canHave && IsLevelCheck);
        m_lowLevelMark?.SetActive(canHave && !IsLevelCheck);
        (m_frame.Saturate, m_frame.Color) = IsEquipped ? (1, Color.white) : (EMPTY_SATURATION, Color.gray);
    }
}
