/*
 * Fills one tooltip either from Texts, a pair of text keys, or from Item with its icon, name and
 * description. OnFill handles the pair first and returns before the item part when it is set, so
 * Texts wins over Item. Items in Alike are appended to the same description label. Texts and Alike
 * are cleared after hiding, so that the next opener starts without them.
 */
namespace Game.UI;

/// <summary>Explains a currency or another simple item.</summary>
public sealed class CurrencyTooltipWindow : TooltipWindowBase
{
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UILabel m_name = null!, m_desc = null!;
    [Serialize] private UIButton2 m_skinShopButton = null!;
    [Serialize] private int m_defaultPresetId = 320172545, m_goldPresetId = 1539409872, m_silverPresetId = 557184116;

    public ItemData? Item { get; set; }

    /// <summary>Explained below the item.</summary>
    public IReadOnlyList<ItemData> Alike { get; set; } = [];

    /// <summary>Explains what is no item: the keys of its name and of its description.</summary>
    public (string Name, string Description)? Texts { get; set; }

    protected override void OnInit()
    {
        base.OnInit();
        m_skinShopButton.OnAction = OpenSkinShop;
    }

    protected override void OnFill()
    {
        m_item.obj.SetActive(Texts is null);
        // The pattern matches only when Texts isn't null. The preset is set here too, because an
        // earlier item may have left the gold or silver one on the label.
        if (Texts is var (name, description))
        {
            m_name.presetId = m_defaultPresetId;
            m_name.SetTextById(name);
            m_desc.SetTextById(description);
            m_skinShopButton.obj.SetActive(false);
        }

        if (Item is not { } item || Texts is not null)
            return;

        CurrencyStorage.Constants ids = CurrencyStorage.Const;
        m_item.SetContent(item.Id, 1);
        // The 1 passed above is only a filler, so the count is not shown.
        UIHelper.SetActiveIfNotNull(m_item.CountLabel, false);
        m_name.presetId = item.Id == ids.GoldId ? m_goldPresetId : item.Id == ids.SilverId ? m_silverPresetId : m_defaultPresetId;
        m_name.text = item.Name;

        // A size of 0 passes no arguments, and the description then stands as it is, braces
        // included. Without player data the VIP level counts as 0.
        int packSize = CrewStorage.Const.GetExpPackSize(item.Id, PlayerData.WorkingCopy?.VIPLevel ?? 0);
        UIHelper.SetTextIfNotNull(m_desc, item.Desc, packSize == 0 ? [] : [packSize]);
        // Appends to the description, so it has to run after that has been set. The headings take
        // the colour of the name label.
        foreach (ItemData other in Alike)
            m_desc.text += $"\n\n[b]{UIHelper.GetColoredText(other.Name, m_name.color)}[/b]\n{other.Desc}";
        // Offered for the skin part only, and only while the store window is idle.
        m_skinShopButton.obj.SetActive(item.Id == ids.SkinPart && UICore.Instance.GetWindow<GeneralStoreWindow>().IsIdle());
    }

    protected override void OnAfterHide()
    {
        base.OnAfterHide();
        Texts = null;
        Alike = [];
    }

    [Sample]
    private static void Gold(CurrencyTooltipWindow window) => window.Item = ItemData.Get(CurrencyStorage.Const.GoldId);

    [Sample]
    private static void Several(CurrencyTooltipWindow window)
    {
        // Takes the largest group of the preview: its first entry becomes the item, the others go
        // below it.
        List<ItemDropData> blueprints = ContainerWidget.GetPreview(ContainerPosition.Event).MaxBy(alike => alike.Count)!;
        window.Item = blueprints[0].ItemData;
        window.Alike = [.. blueprints.Skip(1).Select(entry => entry.ItemData!)];
    }

    private void OpenSkinShop()
    {
        Close();
        WindowStack.Instance?.Push<GeneralStoreWindow>(store => store.StoreState = PlayerData.Current.SkinPartStoreState);
    }
}
