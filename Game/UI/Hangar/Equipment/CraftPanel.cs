namespace Game.UI;

/// <summary>How an item is made: from what, for how much, and whether that can be done now. Its owner does the making.</summary>
public sealed class CraftPanel : Form
{
    [Serialize] private ItemWidget m_item = null!;

    /// <summary>A single ingredient takes the third; more than three get copies of the first.</summary>
    [Serialize] private List<CraftItemWidget> m_ingredientItems = [];
    [Serialize] private UIButton2 m_craftButton = null!;
    [Serialize] private PriceWidget m_craftPrice = null!;
    [Serialize] private SceneObject m_craftButtonFx = null!;

    private CraftData? m_craftData;

    public ItemData? Item { get; set; }

    /// <summary>It is the item that the slot wants, and no ingredient.</summary>
    public bool IsEquipItem { get; set; }

    public bool IsCraftable => m_craftData is not null;
    public Action? OnCraftClick { get; set; }
    public Action? OnCenterItemClick { get; set; }
    public Action<CraftItemWidget>? OnIngredientClick { get; set; }

    public void UpdateContent()
    {
        if (Item is not { } item)
            return;

        Inventory inventory = PlayerData.Current.Inventory;
        int count = inventory.GetCount(item.Id);
        m_craftData = CraftData.GetByItemId(item.Id);
        m_item.SetContent(item.Id, count);
        m_craftButton.obj.SetActive(IsCraftable);
        if (m_craftData is null)
        {
            m_ingredientItems.ForEach(card => card.obj.SetActive(false));
            return;
        }

        ShowIngredients(m_craftData.Ingredients, Craft.GetIngredients(item.Id), inventory);
        m_craftButton.isEnabled = Craft.CanMake(item.Id, inventory, checkPrice: true, withDependencies: true);
        m_craftButtonFx.SetActive(m_craftButton.isEnabled && count == 0);
        m_craftPrice.SetContent(Craft.GetMakeCost(item.Id, inventory, withDependencies: true));
    }

    protected override void OnInit()
    {
        m_craftButton.OnAction = () => OnCraftClick?.Invoke();
        GetEventListener(m_item).onClick = _ => OnCenterItemClick?.Invoke();
    }

    private void ShowIngredients(IReadOnlyList<ItemPack> ingredients, Dictionary<int, int> totals, Inventory inventory)
    {
        if (ingredients is [var only] && m_ingredientItems.Count > 2)
        {
            for (int i = 0; i < m_ingredientItems.Count; i++)
                m_ingredientItems[i].obj.SetActive(i == 2);
            Fill(m_ingredientItems[2], only);
            return;
        }

        UIHelper.InitWidgets(m_ingredientItems, ingredients.Count, (index, card) => Fill(card, ingredients[index]));

        void Fill(CraftItemWidget card, ItemPack ingredient)
        {
            card.SetContent(new ItemPack(ingredient.Id, inventory.GetCount(ingredient.Id)), ingredient.Count, totals[ingredient.Id]);

            // Also on cards that a long recipe has just added.
            GetEventListener(card).onClick = _ => OnIngredientClick?.Invoke(card);
        }
    }
}

/// <summary>The card of an ingredient, which says how many are there and how many it takes.</summary>
public sealed class CraftItemWidget : ItemWidget
{
    [Serialize] private UILabel m_countAndRequired = null!;

    /// <summary>How many this entry of the recipe takes.</summary>
    public int RequiredCount { get; private set; }

    /// <summary>How many the whole recipe takes, which may name an item more than once.</summary>
    public int TotalRequiredCount { get; private set; }

    public bool IsEnough => ItemPack?.Count >= RequiredCount;

    public void SetContent(ItemPack item, int requiredCount, int totalRequiredCount)
    {
        RequiredCount = requiredCount;
        TotalRequiredCount = totalRequiredCount;
        SetContent(item);
    }

    public override void UpdateContent()
    {
        base.UpdateContent();
        int count = ItemPack?.Count ?? 0;
        string progress = Figures.Text($"{count}/{RequiredCount}");
        m_countAndRequired.text = count < TotalRequiredCount ? $"[FF4200]{progress}[-]" : progress;
    }
}
