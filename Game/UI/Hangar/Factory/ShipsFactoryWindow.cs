namespace Game.UI;

/// <summary>
/// The factory: four berths that raise ships' levels, and four that raise their stars. Both work on while the game is closed.
/// </summary>
public sealed class ShipsFactoryWindow : Window
{
    [Serialize] private List<ShipsFactorySlot> m_slots = [];
    [Serialize] private List<ShipsFactorySlot> m_rankSlots = [];
    [Serialize] private UIButton2 m_rulesButton = null!;

    // Say what a ship needs, until one has it.
    [Serialize] private UILabel m_levelInfoLabel = null!;
    [Serialize] private UILabel m_rankInfoLabel = null!;

    public IReadOnlyList<ShipsFactorySlot> Slots => m_slots;
    public IReadOnlyList<ShipsFactorySlot> RankSlots => m_rankSlots;

    /// <summary>What a ship needs for a track. Players know a module's rank by its name alone.</summary>
    public static string GetRequirement(HeroUpgrade.Type type)
    {
        int rank = HeroUpgrade.GetUpgradeData(type).Requirements;
        return type == HeroUpgrade.Type.Level
            ? TextStorage.GetText("FactoryWindow_SelectionInfo", rank, UIHelper.GetModuleRankName(rank))
            : TextStorage.GetText("FactoryWindow_SelectionInfo2", rank);
    }

    public void UpdateContent()
    {
        foreach (ShipsFactorySlot slot in m_slots.Concat(m_rankSlots))
            slot.UpdateContent();
    }

    protected override void OnInit()
    {
        Assign(m_slots, HeroUpgrade.Type.Level);
        Assign(m_rankSlots, HeroUpgrade.Type.Rank);
        m_rulesButton.OnAction = () =>
        {
            if (HintStorage.Const.ShipsFactoryRules is { } hint)
                WindowStack.Instance?.Push<RulesWindow>(rules =>
                {
                    rules.CurrentMode = RulesWindow.Mode.Intel;
                    rules.HintId = hint.Id;
                });
        };
        BindInputEvent(InputEvent.ButtonBack, () => GameStateTransitionTask.Start(GameState.Context_PreviousState));
    }

    protected override void OnFill()
    {
        m_levelInfoLabel.text = UIHelper.IsLevelUpgradeAvailable() ? "" : GetRequirement(HeroUpgrade.Type.Level);
        m_rankInfoLabel.text = UIHelper.IsRankUpgradeAvailable() ? "" : GetRequirement(HeroUpgrade.Type.Rank);
        foreach (UILabel note in new[] { m_levelInfoLabel, m_rankInfoLabel })
            note.obj.SetActive(note.text != "");
        UpdateContent();
    }

    protected override void OnShow() => ShowLastShip();

    protected override void OnHide() => HangarCore.Instance?.DestroyModel();

    protected override void OnAfterShow()
    {
        if (UICore.Instance.WindowIsActive<StatusPanel>())
            UICore.Instance.GetWindow<StatusPanel>().UpdateContent();
    }

    [Sample]
    private static void Typical(ShipsFactoryWindow window) => FactorySamples.Fill();

    [Sample]
    private static void Newcomer(ShipsFactoryWindow window) => FactorySamples.Clear();

    [Sample]
    private static void Crowded(ShipsFactoryWindow window) => FactorySamples.Crowd();

    /// <summary>On the platform stands a ship that is being worked on, or else the one that owes the factory most.</summary>
    private static void ShowLastShip()
    {
        HashSet<int> busy = [.. HeroUpgrade.Types.SelectMany(HeroUpgrade.GetUpgradeSlots).Select(slot => slot.HeroId)];
        HeroInstance? last = PlayerData.Current.HeroCollection.Heroes
            .MaxBy(ship => (busy.Contains(ship.Id), ship.UpgradeLevel + ship.RankUpgradeLevel, ship.Power));
        if (last is not null && HangarCore.Instance is { } hangar && !hangar.IsModelLoaded(last))
            hangar.LoadModel(last);
    }

    private static void Assign(List<ShipsFactorySlot> slots, HeroUpgrade.Type type)
    {
        for (int i = 0; i < slots.Count; i++)
        {
            slots[i].Index = i;
            slots[i].UpgradeType = type;
        }
    }
}
