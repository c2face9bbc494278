/*
 * Lets the player read about one faction at a time, chosen by its button. OnShow fills the buttons
 * and then selects Faction or the first; a button and its faction share one index in
 * m_factionsButtons and m_factions. Clicks and the action from GetChoice end in SelectFaction too,
 * which draws the text, icon and picture and sets the checks.
 */
namespace Game.UI;

/// <summary>Explains the factions that ships come from, one at a time.</summary>
public sealed class FactionsDescriptionWindow : Window, IStatusPanelHideBehaviour, IStatusPanelButtonsHideBehaviour
{
    [Serialize] private UILabel m_factionDescription = null!;
    [Serialize] private Sprite m_iconSprite = null!;
    [Serialize] private UITexture m_home = null!;

    /// <summary>The first is the pattern for more.</summary>
    [Serialize] private List<FactionSlot> m_factionsButtons = [];
    [Serialize] private UIButton2 m_closeButton = null!;
    [Serialize] private ScrollView m_scroll = null!;

    private List<HeroFaction> m_factions = [];

    /// <summary>The one to begin with; null for the first.</summary>
    public HeroFaction? Faction { get; set; }

    public bool HideStatusPanel => true;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, Close);
        m_closeButton.OnAction = Close;
    }

    protected override void OnShow()
    {
        SetContent();
        m_scroll.ResetPosition();
        // Matched by name. Null or an unknown name gives -1, which Max turns into 0, the first
        // faction.
        SelectFaction(Math.Max(m_factions.FindIndex(faction => faction.Name == Faction?.Name), 0));
    }

    protected override Action GetChoice()
    {
        // Read now, so that the action can put the same faction back after a refill.
        int chosen = Math.Max(m_factionsButtons.FindIndex(button => button.isChecked), 0);
        return () => SelectFaction(chosen);
    }

    protected override void OnHide() => Faction = null;

    private void SetContent()
    {
        m_factions = [.. HeroStorage.Const.Factions.Items];
        UIHelper.InitWidgets(
            m_factionsButtons,
            m_factions.Count,
            (index, button) =>
            {
                button.SetContent(m_factions[index]);
                button.onStateChange = (isChecked, source) =>
                {
                    // SelectFaction sets the checks itself, so changes from other sources than a
                    // click must not call it again.
                    if (isChecked && source == UICheckbox.Source.Click)
                        SelectFaction(index);
                };
            },
            rename: true);
    }

    private void SelectFaction(int factionIndex)
    {
        // The index must lie within m_factions, so the list may not be empty.
        HeroFaction faction = m_factions[factionIndex];
        m_factionDescription.SetTextById($"FactionsDescription_{faction.Name}");
        m_iconSprite.ShowIcon(faction.Icon);
        m_iconSprite.color = faction.Color;
        m_home.textureName = $"factions/{faction.Name.ToLowerInvariant()}";
        for (int i = 0; i < m_factionsButtons.Count; i++)
            m_factionsButtons[i].setChecked(i == factionIndex, tween: false);
    }
}
