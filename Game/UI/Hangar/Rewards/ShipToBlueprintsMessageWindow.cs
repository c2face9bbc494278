/*
 * Tells the player with one text and one item widget that something already owned was turned into
 * something else. CreateTask puts the item and the text key on the window, and OnFill draws them;
 * nothing is added to the inventory here.
 */
namespace Game.UI;

/// <summary>Says that a ship or a skin which the player owns already has become something else.</summary>
public sealed class ShipToBlueprintsMessageWindow : Window
{
    [Serialize] private UILabel m_text = null!;
    [Serialize] private ItemWidget m_item = null!;
    [Serialize] private UIButton2 m_continueButton = null!;

    public ItemPack? Item { get; set; }

    /// <summary>A key of the texts.</summary>
    public string? Text { get; set; }

    public static WindowTask CreateTask(ItemPack item, string textKey) =>
        new WindowTask<ShipToBlueprintsMessageWindow>(window =>
        {
            window.Item = item;
            window.Text = textKey;
        });

    protected override void OnInit()
    {
        m_continueButton.OnAction = Close;
        // Both inputs are bound to the single button, so confirming and going back close the
        // window alike.
        BindInputEvent(InputEvent.Next, m_continueButton);
        BindInputEvent(InputEvent.ButtonBack, m_continueButton);
    }

    protected override void OnFill()
    {
        m_text.SetTextById(Text);
        // Without an item only the text is written and the widget is left untouched.
        if (Item is { } item)
            m_item.SetContent(item);
    }

    [Sample]
    private static void Blueprints(ShipToBlueprintsMessageWindow window)
    {
        window.Item = new ItemPack(SampleFleets.Ship(11).HeroData!.BlueprintId, 30);
        window.Text = "ShipToBlueprintsMessage_Text";
    }
}
