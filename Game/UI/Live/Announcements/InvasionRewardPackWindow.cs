/*
 * Lists the item packs that the opener puts into Items before the window fills, one card for each
 * pack. The close button, the back input and a click on the background all close it.
 */
namespace Game.UI;

/// <summary>Lists the packs that a reward of an invasion holds.</summary>
public sealed class InvasionRewardPackWindow : Window
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private UIButton2 m_closeButton = null!;

    /// <summary>Set by the opener.</summary>
    public List<SecureItemPack> Items { get; set; } = [];

    public Action? OnClose { get; set; }

    protected override void OnInit()
    {
        m_closeButton.OnAction = Close;
        BindInputEvent(InputEvent.ButtonBack, m_closeButton);
        OnBackgroundClick(Close);
    }

    protected override void OnFill()
    {
        m_title.SetTextById("Common_Reward");
        UIHelper.InitWidgets(m_items, Items.Count, (i, card) => card.SetContent(Items[i]));
    }

    protected override void OnAfterHide()
    {
        // A new list replaces the old one instead of clearing it, because the old one may still
        // belong to the opener. The callback goes too, so the next opening does not inherit it.
        Items = [];
        OnClose = null;
    }

    [Sample]
    private static void Typical(InvasionRewardPackWindow window) => window.Items = [.. SampleBattles.Rewards()];
}
