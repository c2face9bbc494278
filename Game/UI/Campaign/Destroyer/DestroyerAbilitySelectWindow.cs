/*
 * Rolls abilities of the kind named by UpgradeType, shows them as cards and previews the pick
 * among the places already filled. Destroyer and UpgradeType must be set before the window is
 * shown, because OnShow derives the roll and both indexes from them. Choose keeps the pick in
 * CurrentAbility and redraws the cards and the place; the button then stores it in the run, has
 * the destroyer fetch its abilities and hides the window.
 */
using WaveUpgradeType = Game.Data.DestroyerStorage.Constants.WaveUpgradeType;

namespace Game.UI;

/// <summary>The choice of an ability for the destroyer, while the battle stands still. Only a choice closes it.</summary>
public sealed class DestroyerAbilitySelectWindow : Window
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private UIButton2 m_selectButton = null!;
    [Serialize] private List<DestroyerAbilityWidget> m_abilities = [];
    [Serialize] private List<DestroyerSelectedAbilityWidget> m_selectedAbilities = [];

    /// <summary>
    /// Two numberings of the same pick: m_place is its position among the widgets shown,
    /// m_battleIndex the index the ability is evaluated with. They can differ for an active-passive
    /// ability.
    /// </summary>
    private int m_place, m_battleIndex;

    public Unit? Destroyer { get; set; }
    public WaveUpgradeType UpgradeType { get; set; }
    public int WaveIndex { get; set; }
    public AbilityModifiersHandle? CurrentAbility { get; private set; }

    private static DestroyerState Run => PlayerData.Current.Destroyer;

    /// <summary>
    /// A passive ability takes none of the numbered places, so Choose previews nothing for it.
    /// </summary>
    private bool FillsPlace => UpgradeType != WaveUpgradeType.PassiveAbility;

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () => { });
        m_selectButton.OnAction = () =>
        {
            Run.SelectAbility(CurrentAbility, UpgradeType);
            // Comes after SelectAbility, so that the fetch sees the new pick, and before Hide,
            // since OnAfterHide clears Destroyer.
            Destroyer?.FetchAbilities(ignoreLevelRestriction: false);
            Hide();
        };
    }

    protected override void OnShow()
    {
        CurrentAbility = null;
        m_title.SetTextById($"DestroyerAbilitySelectWindow_{UpgradeType}");
        if (Destroyer is not { } destroyer)
            return;

        bool isActivePassive = UpgradeType == WaveUpgradeType.ActivePassiveAbility;
        // The battle index counts what is already picked, without gaps: with 2 active and 1
        // active-passive ability, the next active-passive one gets 3. Its place is the start index
        // of the active-passive places plus 1. For an active ability both numbers are 2.
        m_battleIndex = Run.ActiveAbilities.Count + (isActivePassive ? Run.ActivePassiveAbilities.Count : 0);
        m_place = isActivePassive ? Run.GetActivePassiveStartIndex(forUI: true) + Run.ActivePassiveAbilities.Count : m_battleIndex;
        List<AbilityModifiersHandle> offer = UpgradeType switch
        {
            WaveUpgradeType.ActiveAbility or WaveUpgradeType.ActivePassiveAbility => Run.RollActiveAbilities(UpgradeType),
            WaveUpgradeType.PassiveAbility => Run.RollPassiveAbilities(),
            _ => [],
        };
        UIHelper.InitWidgets(m_abilities, offer.Count, (index, card) =>
        {
            card.Init(Choose);
            card.UpdateContent(destroyer, offer[index], m_battleIndex, FillsPlace && Run.IsActivePassive(m_place, forUI: true));
        });
        // The mask is read by place, so it needs an entry for each widget, null where the place is
        // empty.
        List<AbilityModifiersHandle?> picks = Run.GetAbilitiesMask();
        for (int place = 0; place < m_selectedAbilities.Count; place++)
            m_selectedAbilities[place].UpdateContent(destroyer, picks[place], place, isGlowing: false,
                Run.IsActivePassive(place, forUI: true));
        if (offer.Count > 0)
            Choose(offer[0]);
    }

    protected override void OnAfterHide()
    {
        Destroyer = null;
        CurrentAbility = null;
    }

    [Sample, StaysOnBack] private static void Active(DestroyerAbilitySelectWindow window) => Show(window, WaveUpgradeType.ActiveAbility);
    [Sample, StaysOnBack] private static void ActivePassive(DestroyerAbilitySelectWindow window) =>
        Show(window, WaveUpgradeType.ActivePassiveAbility);
    [Sample, StaysOnBack] private static void Passive(DestroyerAbilitySelectWindow window) => Show(window, WaveUpgradeType.PassiveAbility);

    private static void Show(DestroyerAbilitySelectWindow window, WaveUpgradeType type)
    {
        window.Destroyer = SampleModes.DestroyerInRun();
        window.UpgradeType = type;
    }

    private void Choose(AbilityModifiersHandle ability)
    {
        CurrentAbility = ability;
        m_abilities.ForEach(card => card.SetSelected(ability));
        // A place beyond the widgets gives null and is skipped. Each further choice overwrites the
        // same place, so only the latest pick is previewed; nothing is stored in the run until the
        // button is pressed.
        if (FillsPlace && m_selectedAbilities.ElementAtOrDefault(m_place) is { } place)
            place.UpdateContent(Destroyer, ability, m_battleIndex, isGlowing: true, Run.IsActivePassive(m_place, forUI: true));
    }
}
