/*
 * Shows one destroyer's name, damage, picked active abilities and first passive while battle time
 * stands still. DestroyerShip has to be set before OnFill, which leaves the labels as they were
 * without it. The picks come from the current run's state, not from the ship. OnAfterShow and
 * OnHide form a pair that starts and ends one pause.
 */
namespace Game.UI;

/// <summary>The destroyer in battle with what has been picked for it.</summary>
public sealed class DestroyerTooltipWindow : Window
{
    [Serialize] private ShipWidget m_ship = null!;
    [Serialize] private UILabel m_name = null!, m_desc = null!, m_damage = null!;
    [Serialize] private UILabel? m_shipWidgetName;
    [Serialize] private List<DestroyerSelectedAbilityWidget> m_activeAbilities = [];
    [Serialize] private DestroyerSelectedAbilityWidget m_passiveAbility = null!;
    [Serialize] private UIButton2 m_closeButton = null!;

    public Unit? DestroyerShip { get; set; }

    private static DestroyerState Run => PlayerData.Current.Destroyer;

    protected override void OnInit()
    {
        m_closeButton.OnAction = Hide;
        BindInputEvent(InputEvent.ButtonBack, () => Hide());
        OnBackgroundClick(Hide);
    }

    protected override void OnFill()
    {
        if (DestroyerShip is not { } destroyer)
            return;

        IUnitInstance ship = destroyer.Instance;
        m_ship.SetContent(ship);
        // The ship's name already stands in m_name.
        m_shipWidgetName?.obj.SetActive(false);
        m_name.SetTextById("ShipTooltipWindow_Name", UIHelper.GetClassName(destroyer.Data.Class), ship.Name);
        m_desc.text = destroyer.Data.Desc;
        m_damage.SetTextById("ShipTooltipWindow_Damage",
            Figures.Grouped((int)MathF.Floor(UIHelper.EvaluateAbility(destroyer, ship.GetActiveAbility()))));

        // Picks are matched to widgets by place, so the mask needs at least as many entries as
        // there are widgets. An entry may be null.
        List<AbilityModifiersHandle?> picks = Run.GetAbilitiesMask();
        for (int place = 0; place < m_activeAbilities.Count; place++)
            m_activeAbilities[place].UpdateContent(destroyer, picks[place], place, isGlowing: false,
                Run.IsActivePassive(place, forUI: true));
        // A passive that the ship's level still locks is shown too. With no passive at all the
        // pick is null.
        PassiveAbility? passive = ship.GetPassiveAbilities(ignoreLevelRestriction: true).FirstOrDefault();
        AbilityModifiersHandle? pick = passive == null ? null : new() { AbilityData = passive.IData, Modifiers = passive.Modifiers };
        m_passiveAbility.UpdateContent(destroyer, pick, 0, isGlowing: false, isActivePassive: false);
    }

    // Stops nest: the opener has one of its own.
    protected override void OnAfterShow() => TimeScaleManager.StopTime(0);

    /// <summary>
    /// Has to match the stop in OnAfterShow one for one, or the pause ended here would be the
    /// opener's.
    /// </summary>
    protected override void OnHide() => TimeScaleManager.EndNewestPause();

    protected override void OnAfterHide() => DestroyerShip = null;

    [Sample] private static void Typical(DestroyerTooltipWindow window) => window.DestroyerShip = SampleModes.DestroyerInRun();
}
