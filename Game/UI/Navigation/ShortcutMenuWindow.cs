namespace Game.UI;

/// <summary>Lists the places where something can be got, each with a button that leads there.</summary>
public sealed class ShortcutMenuWindow : Window
{
    /// <summary>The first is the pattern for the others.</summary>
    [Serialize] private List<UIButton2> m_shortcuts = [];
    [Serialize] private UILabel m_text = null!;
    [Serialize] private ScrollView m_scroll = null!;

    [GameTag(Tag_UIForm.ShortcutMenu_BuyButton)] private UIButton2? m_buyButton;

    /// <summary>A shortcut has been followed. The state that it leaves may still be there.</summary>
    public event Action<UIHelper.ShipSearchShortcut>? OnShortcutSelect;

    public List<UIHelper.ShipSearchShortcut> Shortcuts { get; set; } = [];
    public new Action? OnStart { get; set; }

    /// <summary>Names the blueprint in the text.</summary>
    public string BlueprintName { get; set; } = "";

    /// <summary>Names what is missing of this price.</summary>
    public ResourcePrice? ResourcePrice { get; set; }

    /// <summary>What scripts press: its place depends on the shops that are open today.</summary>
    internal UIButton2? CampaignButton => m_shortcuts.ElementAtOrDefault(Shortcuts.FindIndex(way => way.IsCampaign));

    /// <summary>Offers these ways, to be run at once or through the modal queue.</summary>
    public static WindowTask CreateTask(
        List<UIHelper.ShipSearchShortcut> shortcuts, Action? onStart = null, string? blueprintName = null, ResourcePrice? price = null) =>
        new WindowTask<ShortcutMenuWindow>(menu =>
        {
            menu.Shortcuts = shortcuts;
            menu.OnStart = onStart;
            menu.BlueprintName = blueprintName ?? "";
            menu.ResourcePrice = price;
        });

    public void WidgetSelectEvent(int widgetIndex)
    {
        UIHelper.ShipSearchShortcut shortcut = Shortcuts[widgetIndex];
        shortcut.Action?.Invoke();
        OnShortcutSelect?.Invoke(shortcut);
    }

    public void OnTransition()
    {
        Action? onStart = OnStart;
        Hide();
        onStart?.Invoke();
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Hide);
        OnBackgroundClick(() => TriggerInput(InputEvent.ButtonBack, inputDevice: InputDevice.Keyboard));
    }

    protected override void OnShow()
    {
        m_buyButton = null;
        UIHelper.InitWidgets(
            m_shortcuts,
            Shortcuts.Count,
            (index, button) =>
            {
                button.OnAction = () => WidgetSelectEvent(index);
                if (Shortcuts[index].IsBlueprintPurchase)
                    m_buyButton = button;
            },
            rename: true);
    }

    protected override void OnFill()
    {
        foreach ((UIButton2 button, UIHelper.ShipSearchShortcut shortcut) in m_shortcuts.Zip(Shortcuts))
            button.SetLabelText(shortcut.Text);
        m_text.text = BlueprintName.Length > 0 ? TextStorage.GetText("ShortcutMenuWindow_TextBlueprint", BlueprintName)
            : ResourcePrice is { } price ? TextStorage.GetText($"ShortcutMenuWindow_Text{price.Resource}", GetMissing(price))
            : TextStorage.GetText("ShortcutMenuWindow_Text");
    }

    protected override void OnAfterShow() => m_scroll.ResetPosition();

    protected override void OnHide()
    {
        m_scroll.ResetPosition();
        ResourcePrice = null;
        BlueprintName = "";
        OnStart = null;
    }

    private static int GetMissing(ResourcePrice price) => price.Count - PlayerData.Current.Inventory.GetResource(price.Resource);

    [Sample]
    private static void Gold(ShortcutMenuWindow window)
    {
        window.ResourcePrice = new ResourcePrice(CurrencyType.Gold, PlayerData.Current.Inventory.GetResource(CurrencyType.Gold) + 50);
        window.Shortcuts = [.. new[] { "LobbyWindow_Campaign_title", "MainMenu_Button_Quests", "LobbyWindow_Containers", "Common_Shop" }
            .Select(key => new UIHelper.ShipSearchShortcut { TextKey = key })];
    }
}
