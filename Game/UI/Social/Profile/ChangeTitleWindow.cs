/*
 * Lists the titles, with an entry for wearing none, and lets the player put one on by ticking it.
 * UpdateContent fills the rows from TitleList and marks the worn title, and a click on a row ends
 * in OnEquipClick. That either equips the title or, if the player doesn't own it, restores the
 * ticks and leads him to where TitleList points.
 */
namespace Game.UI;

/// <summary>The choice of the player's title.</summary>
public sealed class ChangeTitleWindow : Window
{
    [Serialize] private ScrollView m_scroll = null!;

    /// <summary>The first is the template of the others.</summary>
    [Serialize] private List<TitleWidget> m_titles = [];

    /// <summary>Set by the opener.</summary>
    public Action? OnChanged { get; set; }

    public void OnEquipClick(int titleId)
    {
        EventManager.SendNewPlayerAction($"change_title_select_{titleId}");
        // Wearing no title needs no ownership, so NONE passes without the check.
        if (titleId == TitleList.NONE || PlayerTitleManager.HasTitle(titleId))
        {
            // Before the title, since wearing it begins the game's state anew, and no window outlives that.
            OnChanged?.Invoke();
            PlayerTitleManager.EquipTitle(titleId);
            return;
        }

        // The click has already ticked a title that the player doesn't have, so the rows are
        // refilled to move the tick back to the worn one.
        UpdateContent();
        TitleList.LeadTo(titleId);
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, GoBack);
        OnBackgroundClick(GoBack);
    }

    protected override void OnShow() => m_scroll.ResetPosition();

    protected override void OnFill() => UpdateContent();

    /// <summary>
    /// The callback holds for one showing only, so an opener has to set it each time.
    /// </summary>
    protected override void OnAfterHide() => OnChanged = null;

    [Sample]
    private static void Typical(ChangeTitleWindow window) =>
        PlayerData.Current.Inventory.Add(new ItemPack(PlayerTitleStorage.Instance.Items.First().Id, 1));

    private void GoBack()
    {
        EventManager.SendNewPlayerAction("change_title_back");
        Close();
    }

    private void UpdateContent()
    {
        List<PlayerTitleData?> titles = TitleList.Get(withHidden: true);
        int worn = PlayerTitleManager.GetEquippedTitleId();
        UIHelper.InitWidgets(m_titles, titles.Count, (i, widget) =>
        {
            // A null entry stands for wearing no title and gets the id NONE, so it can be compared
            // and clicked like the others.
            int id = titles[i]?.Id ?? TitleList.NONE;
            TitleList.Show(widget, titles[i]);
            widget.SetSelector(id == worn);
            // A reused row may still hold the handler of another title. It is taken off before the
            // tick is set, and the new one reacts only to clicks.
            widget.onStateChange = null;
            widget.setChecked(id == worn, UICheckbox.Source.Code, tween: false);
            widget.onStateChange = (isOn, source) =>
            {
                if (isOn && source == UICheckbox.Source.Click)
                    OnEquipClick(id);
            };
        }, rename: true);
    }
}
