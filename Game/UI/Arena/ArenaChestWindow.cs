namespace Game.UI;

/// <summary>Lists what a chest holds. A tap closes it.</summary>
public sealed class ArenaChestWindow : Window
{
    [Serialize] private List<ItemWidget> m_reward = [];

    public List<ItemPack> Items { get; set; } = [];

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () => Hide());
        OnBackgroundClick(() => Hide());
    }

    protected override void OnFill()
    {
        // Of the currencies only blueprints are worth a card.
        List<ItemPack> shown = Items.FindAll(pack => pack.ItemData is not CurrencyData { IsBlueprint: false });
        UIHelper.InitWidgets(m_reward, shown.Count, (i, card) =>
        {
            card.SetContent(shown[i].Id, shown[i].Count);
            card.OnTooltipOpen = () => Hide();
        });
    }

    [Sample] private static void Typical(ArenaChestWindow window) => window.Items = SampleBattles.Rewards();
}
