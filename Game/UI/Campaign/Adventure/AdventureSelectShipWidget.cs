/*
 * Shows one ship of an adventure's list as a card and reports a choice by its index. SetContent
 * stores the ship and the index that the button handlers read later, and picks the containers to
 * show from IsReady and EnsureShipExistsInHangar. The card does not mark itself as selected:
 * OnSelected hands the index to its owner, which calls SetContent again with the new choice.
 */
namespace Game.UI;

/// <summary>One of the ships that may fly a space adventure. One that the player lacks can be fetched, or is to be looked for.</summary>
public sealed class AdventureSelectShipWidget : Form
{
    private const float LACKING_ALPHA = 0.5f;

    [Serialize] private ShipModelWidget m_shipWidget = null!;
    [Serialize] private UILabel m_parameterLabel = null!;
    [Serialize] private UIButton2 m_selectButton = null!;
    [Serialize] private UIButton2 m_getShipButton = null!;
    [Serialize] private UIButton2 m_searchButton = null!;
    [Serialize] private SceneObject m_selectedContainer = null!;
    [Serialize] private SceneObject m_notSelectedContainer = null!;
    [Serialize] private SceneObject m_notInFleetContainer = null!;
    [Serialize] private SceneObject m_availableContainer = null!;

    private SpaceAdventureConfig.AdventureShip m_adventureShip = new();
    private bool m_isSelected;
    private int m_widgetIndex;

    public Action<int>? OnSelected { get; set; }

    /// <summary>
    /// Null without a working copy of the player's data; IsReady then answers false, as null ==
    /// true is false.
    /// </summary>
    private static HeroCollection? Fleet => PlayerData.WorkingCopy?.HeroCollection;

    /// <summary>Whether the player has the ship, and it is released.</summary>
    public static bool IsReady(SpaceAdventureConfig.AdventureShip ship) =>
        Fleet?.Contains(ship.ShipId) == true && HeroData.Get(ship.ShipId) is { MatchmackingReady: true };

    public void SetContent(SpaceAdventureConfig.AdventureShip ship, bool isSelected, int index)
    {
        m_adventureShip = ship;
        m_isSelected = isSelected;
        m_widgetIndex = index;
        if (HeroInstance.Create(ship.ShipId, 1) is { } shown)
            m_shipWidget.Present(shown);
        ship.TryGetIntParam(SpaceAdventureConfig.AdventureShip.ShipParams.Health, out int health);
        m_parameterLabel.SetTextById("AdventureSelectShipWindow_Health", health);

        bool isReady = IsReady(ship);
        m_shipWidget.Alpha = isReady ? 1 : LACKING_ALPHA;
        m_selectedContainer.SetActive(isReady && m_isSelected);
        m_notSelectedContainer.SetActive(isReady && !m_isSelected);
        m_notInFleetContainer.SetActive(!isReady);
        m_availableContainer.SetActive(!isReady && ship.EnsureShipExistsInHangar);
        // A ready ship shows this button, and so does a lacking one that can't be fetched. It is
        // hidden for a lacking ship with EnsureShipExistsInHangar set, and m_availableContainer is
        // shown instead.
        m_searchButton.obj.SetActive(isReady || !ship.EnsureShipExistsInHangar);
    }

    protected override void OnDisabled() => m_shipWidget.DestroyModel();

    protected override void OnInit()
    {
        m_shipWidget.AnswerTaps();
        m_selectButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("adventure_ship_selected");
            OnSelected?.Invoke(m_widgetIndex);
        };
        m_getShipButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("adventure_ship_recieved");
            // The ship joins the fleet before OnSelected runs, because the owner redraws the cards
            // in answer and IsReady has to find her there.
            Fleet?.Add(m_adventureShip.ShipId);
            DataSync.CommitAll();
            OnSelected?.Invoke(m_widgetIndex);
        };
        m_searchButton.OnAction = () =>
        {
            if (HeroInstance.Create(m_adventureShip.ShipId, 1) is { } ship)
                UIHelper.OpenShipSearchShortcutMenu(ship, onStart: null, showName: true);
        };
    }
}
