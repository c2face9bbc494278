/*
 * Spends logbooks from the player's bag on the chosen ship's experience. OnShow fixes the kinds on
 * offer; OnFill sorts the ships and selects one through SetSelected, which keeps m_selectedWidget,
 * Ship and the model in step. A press starts ShipUpgradeRoutine: released early, it ends in one
 * click; held on, it calls TryToUpgrade again and again. The automatic button instead has
 * ExperiencePlan work out the counts, shows them in ShipAutoUpgradeWindow and applies them in
 * OnAutoUpgradeConfirmed.
 */
namespace Game.UI;

/// <summary>
/// Gives logbooks to ships: one for each tap, more and more quickly while the button is held, or by a plan that the player confirms.
/// </summary>
public sealed class AddExpWindow : Window
{
    [Serialize] private ScrollView m_scroll = null!;

    /// <summary>The first is the pattern for the others.</summary>
    [Serialize] private List<AddExpShipWidget> m_ships = [];

    /// <summary>Shows the chosen ship.</summary>
    [Serialize] private ShipModelWidget m_model = null!;

    [Serialize, GameTag(Tag_UIForm.AddExpWindow_Button01, Tag_UIForm.AddExpWindow_Button02, Tag_UIForm.AddExpWindow_Button03)]
    private List<Form> m_itemButtons = [];

    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private List<UILabel> m_itemExp = [];
    [Serialize] private UILabel m_teamLevel = null!;
    [Serialize] private UISlicedProgressBar m_teamLevelProgress = null!;
    [Serialize] private SceneObject m_teamLevelCollider = null!;
    [Serialize] private UIButton2 m_autoUpgradeButton = null!;

    /// <summary>
    /// One index runs through this list, m_itemButtons, m_items and m_itemExp, so their order must
    /// match.
    /// </summary>
    private List<AddExpData> m_allItems = [];
    private AddExpShipWidget? m_selectedWidget;

    /// <summary>The present press has not become a hold, so its click still gives a logbook.</summary>
    private bool m_handleClick;

    /// <summary>The one to begin with; without it that is the strongest.</summary>
    public HeroInstance? Ship { get; set; }

    /// <summary>Where the game goes when the player goes back.</summary>
    public GameState ChangeGameStateOnHide { get; set; }

    public IReadOnlyList<AddExpShipWidget> ShipWidgets => m_ships;
    public override UILocation AttachedLocation => UILocation.AddExp;

    private static Inventory Bag => PlayerData.Current.Inventory;

    public void SetSelected(AddExpShipWidget? widget)
    {
        // A card that is already marked counts as done, so SetShips has to clear the marks before
        // it calls here, or Ship and the model would not be renewed.
        if (widget is null or { IsSelected: true })
            return;

        foreach (AddExpShipWidget card in m_ships)
            card.IsSelected = card == widget;
        m_selectedWidget = widget;
        Ship = widget.CastedShip;
        ShowModel();
    }

    public void SetWidgetOnScreen(AddExpShipWidget? widget)
    {
        if (widget is { live: true })
            m_scroll.Reveal(widget.transform);
    }

    public void UpdateContent()
    {
        SetShips();
        SetItems();
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.ButtonBack, () =>
        {
            // Read before Close, because OnHide sets it back to None.
            if (ChangeGameStateOnHide != GameState.None)
                GameStateTransitionTask.Start(ChangeGameStateOnHide);
            Close();
        });
        m_autoUpgradeButton.OnAction = OnAutoUpgradeClick;
        foreach ((int index, Form button) in m_itemButtons.Index())
        {
            UIFormEventListener listener = GetEventListener(button);
            listener.onPress += (_, pressed) => OnShipPress(index, pressed);
            listener.onClick += _ => OnShipClick(index);
            listener.IsTappedOn = true;
        }

        GetEventListener(m_teamLevelCollider).onClick = _ => new WindowTask<CurrencyTooltipWindow>(tooltip =>
        {
            tooltip.Item = ItemData.Get(CurrencyStorage.Const.TeamLevelId_Tooltip);
            tooltip.StickTo = m_teamLevel.transform;
        }).Run();
    }

    protected override void OnShow()
    {
        if (DataSync.IsInit)
            TutorialLogic.Current.OnShowAddExpWindow();
        // Ids without data drop out, and the rest is cut to the number of buttons: five kinds for
        // three buttons give the first three.
        m_allItems = [.. AddExpStorage.Const.OrderedList.Select(AddExpData.Get).OfType<AddExpData>().Take(m_itemButtons.Count)];
        for (int i = 0; i < m_itemButtons.Count; i++)
            m_itemButtons[i].obj.SetActive(i < m_allItems.Count);
        m_scroll.ResetPosition();

        // A purchase may bring some while the page is open.
        Listen(() => Inventory.OnChanged += SetItems, () => Inventory.OnChanged -= SetItems);
    }

    protected override void OnFill()
    {
        PlayerData player = PlayerData.Current;
        m_teamLevel.text = Figures.Grouped(player.Level);
        // At the highest experience there is no next level to measure against, so the bar is
        // simply full.
        m_teamLevelProgress.SetValue(
            player.IsMaxExperience ? 1 : Figures.Share(player.Experience, GameParamsStorage.Player.GetExpForLevel(player.Level + 1)));
        UpdateContent();
    }

    protected override Action GetChoice()
    {
        // The id is read now and looked up again when the action runs, since the cards may by then
        // show other ships; no match passes null, which SetSelected ignores.
        int? chosen = Ship?.Id;
        return () => SetSelected(m_ships.Find(card => card.obj.active && card.CastedShip?.Id == chosen));
    }

    protected override void OnContentReady() => SetWidgetOnScreen(m_selectedWidget);

    protected override void OnHide()
    {
        StopRoutines();
        m_model.DestroyModel();
        ChangeGameStateOnHide = GameState.None;
        Ship = null;
    }

    /// <summary>A ship learns no further than its captain. That is said, and the missions are shown where he learns.</summary>
    private static bool CheckIfNotMaxLevel(HeroInstance ship)
    {
        if (!ship.IsMaxExperience)
            return true;

        ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
        {
            dialog.MessageKey = "ExpWindow_MaxLevel";
            dialog.AcceptKey = "ExpWindow_Campaign";
            dialog.CancelKey = "Button_Close";
            dialog.SetParams(PlayerData.Current.Level);
            dialog.OnAcceptClick = () => GameStateTransitionTask.StartCampaign_CurrentEpisode(EpisodeMap.TransitionTypes.None);
        });
        return false;
    }

    private static void ShowRunOutDialog() => ModalWindowManager.Instance.AddModalTask<DialogWindow>(dialog =>
    {
        dialog.MessageKey = "ExpWindow_RunOut";
        dialog.AcceptKey = "Button_Search";
        dialog.OnAcceptClick = () => UIHelper.OpenExpSearchShortcutMenu(onStart: null);
    });

    private static void PlayLevelUp() => SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipLevelUp);

    /// <summary>A player who has found out by himself needs no lesson.</summary>
    private static void SkipLesson()
    {
        TutorialLogic tutorial = TutorialLogic.Current;
        if (!tutorial.IsCompleted(TutorialType.AddExp) && !tutorial.IsStarted(TutorialType.AddExp))
            tutorial.Complete(TutorialType.AddExp);
    }

    private void ShowModel()
    {
        if (Ship is not { } ship || (m_model.ModelHasLoaded(out string shown) && shown == ship.GetCurrentPrefab()))
            return;

        m_model.LoadModel(ship);
        m_model.SetEnabled(true);
    }

    private void SetShips()
    {
        List<HeroInstance> ships = [.. PlayerData.Current.HeroCollection.Heroes.OrderByDescending(ship => ship.Power)];
        // With no ship asked for, the first in the order, which is the strongest; null for an
        // empty collection, and then no card is selected.
        int? chosen = (Ship ?? ships.FirstOrDefault())?.Id;
        AddExpShipWidget? selected = null;
        UIHelper.InitWidgets(m_ships, ships.Count, (index, card) =>
        {
            card.ShowExp = true;
            card.SetContent(ships[index]);
            card.IsSelected = false;
            if (ships[index].Id == chosen)
                selected = card;
        });
        SetSelected(selected);
        ApplyTables();
    }

    private void SetItems()
    {
        // Runs on changes of the bag too, so it redraws the logbooks alone and leaves the ships
        // and their order as they are.
        for (int i = 0; i < m_allItems.Count; i++)
        {
            m_items[i].SetContent(m_allItems[i].Id, Bag.GetCount(m_allItems[i].Id));
            m_itemExp[i].SetTextById("AddExpWindow_Exp", Figures.Grouped(m_allItems[i].Value));
        }
    }

    private void OnShipPress(int itemIndex, bool pressed)
    {
        if (!pressed)
            return;

        // Ends the routine of an earlier press, so that two never spend at once.
        StopRoutines();
        StartRoutine(ShipUpgradeRoutine(itemIndex, UiCamera.touch));
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_ShipAddExp_Click);
    }

    private void OnShipClick(int itemIndex)
    {
        // A tap gives one here, the routine having spent nothing yet; after a hold the click gives
        // none, except during the lesson, when it still counts.
        if (m_handleClick || TutorialLogic.Current.IsStarted(TutorialType.AddExp))
            TryToUpgrade(itemIndex, 1);
    }

    private IEnumerator ShipUpgradeRoutine(int itemIndex, Touch? touch)
    {
        double pressed = Time.real;
        m_handleClick = true;
        while (true)
        {
            // The wait depends on how long the press has lasted, read anew each round. With a
            // delay of 0.02 s and a frame of 0.05 s, waited / delay is 2.5 and two logbooks go at
            // once.
            float delay = AddExpStorage.Const.HoldDelay.Evaluate((float)(Time.real - pressed)), waited = 0;
            while (waited < delay)
            {
                yield return null;
                waited += RealTimeDelta;
            }

            // The first wait is over. A release before this point leaves the flag up for
            // OnShipClick, and the routine then ends below without spending.
            m_handleClick = false;

            // A slow frame may span several logbooks.
            if (touch is not { isPressed: true, click: not ClickMode.None } || !TryToUpgrade(itemIndex, Math.Max((int)(waited / delay), 1)))
                yield break;
        }
    }

    /// <returns>Whether the ship has learnt anything.</returns>
    private bool TryToUpgrade(int itemIndex, int count)
    {
        AddExpData kind = m_allItems[itemIndex];
        int held = Bag.GetCount(kind.Id);
        // A false from this method ends the hold, so the dialog opens once and not at every step.
        if (held < 1)
        {
            ShowRunOutDialog();
            return false;
        }

        if (m_selectedWidget is not { CastedShip: { } ship } card || !CheckIfNotMaxLevel(ship))
            return false;

        // No more than fill the ship.
        count = Math.Min(Math.Min(count, held), (ship.MissingExperience - 1) / Math.Max(kind.Value, 1) + 1);
        // The card's copy from before the gain, so it must be taken ahead of AddExperience.
        card.ShipBeforeBattle = ship.Clone();
        // The count is rounded up, and the last logbook may run over: with 250 missing at 100
        // each, (250 - 1) / 100 + 1 = 3 add 300, while 200 missing take 2.
        ship.AddExperience(count * kind.Value);
        Bag.Remove(kind.Id, count);
        card.PlayUpgrade(PlayLevelUp, 0, 1);
        SkipLesson();
        return true;
    }

    private void OnAutoUpgradeClick()
    {
        if (m_selectedWidget?.CastedShip is not { } ship || !CheckIfNotMaxLevel(ship))
            return;

        HeroStorage.Constants ladder = HeroStorage.Const;
        // Make expects the largest first. The kinds come from storage and not from m_allItems, so
        // one without a button can be planned too.
        List<ExperiencePlan.Kind> kinds =
            [.. AddExpStorage.Instance.Items.OrderByDescending(item => item.Value)
                .Select(item => new ExperiencePlan.Kind(item.Id, item.Value, Bag.GetCount(item.Id)))];
        // The limit is the experience at which the level above the player's begins. Say the ship
        // has 100, the limit is 1000, and there are one logbook of 500 and two of 100: all would
        // bring 800. If the level reached there begins at 650, the plan is made again for 550: one
        // of 500, then one of 100 to pass 650, ending at 700.
        Dictionary<int, int> used = ExperiencePlan.Make(
            ship.TotalExperience, ladder.GetTotalExpForLevel(PlayerData.Current.Level + 1), kinds, total => Taught(ship, total).Level,
                ladder.GetTotalExpForLevel);
        if (used.Count == 0)
        {
            ShowRunOutDialog();
            return;
        }

        HeroInstance after = Taught(ship, ship.TotalExperience + used.Sum(item => item.Value * AddExpData.Get(item.Key)!.Value));
        ModalWindowManager.Instance.AddModalTask<ShipAutoUpgradeWindow>(window =>
        {
            window.OnConfirm = () => OnAutoUpgradeConfirmed(used);
            window.SetContent(ship, after, used);
        });

        // A copy that tells nobody of its new level.
        static HeroInstance Taught(HeroInstance ship, int total)
        {
            // Climb starts at the ship's own level and adds only the difference; a total equal to
            // the ship's own therefore gives its present level.
            HeroInstance copy = ship.Clone();
            (copy.Level, copy.Experience) = ExperienceLadder.Climb(
                ship.Level, ship.Experience, total - ship.TotalExperience, ship.MaxLevel, HeroStorage.Const.GetExpForLevel);
            return copy;
        }
    }

    private void OnAutoUpgradeConfirmed(Dictionary<int, int> usedItems)
    {
        if (m_selectedWidget is not { CastedShip: { } ship } card)
            return;

        card.ShipBeforeBattle = ship.Clone();
        int levelBefore = ship.Level;
        foreach ((int id, int count) in usedItems)
        {
            // The bag may have changed while the plan was on show, so the counts are tested again;
            // a kind that falls short is skipped whole and the others still count.
            if (AddExpData.Get(id) is not { } kind || Bag.GetCount(id) < count)
                continue;

            ship.AddExperience(count * kind.Value);
            Bag.Remove(id, count);
        }

        card.SetContent(ship);
        // Being full counts as a level: it is all that the ship can reach until its captain rises.
        if (ship.Level != levelBefore || ship.IsMaxExperience)
        {
            card.PlayAnimation(ExperienceGain.LevelUpEvent);
            PlayLevelUp();
        }

        SkipLesson();
    }

    [Sample]
    private static void Typical(AddExpWindow window)
    {
        foreach (AddExpData kind in AddExpStorage.Instance.Items)
            Bag.Add(new ItemPack(kind.Id, 12));
    }
}
