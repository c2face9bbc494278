/*
 * Reveals the contents of an opened chest, as one large card or as a scrolled grid, with a card
 * for a bonus. SetItems comes first: it chooses the layout, keeps the packs and poses the parts at
 * the start of their animation. PlayItemsSpawn then runs the timed reveal, and SkipSpawnAnimation
 * jumps to its end. Meanwhile OnUpdate makes the remaining cards in small portions through
 * MakeCards. One task, m_animationTask, drives the reveal; SetItems, PlayItemsSpawn and OnDisabled
 * stop it, and the form is locked until it has finished.
 */
namespace Game.UI;

// The cards come out of the light one by one. They only show: the player owns everything already.
public sealed partial class ContainerReward
{
    public const int s_itemsPerRow = 5;

    private const int IN_VIEW = 2 * s_itemsPerRow;

    /// <summary>New cards in each frame of the opening; all at once would make it stutter.</summary>
    private const int CARDS_PER_FRAME = 3;

    private const float SCROLL_SECONDS = 0.2f;

    /// <summary>
    /// Between the taps of somebody who taps on pass fewer seconds. A button that came in under his finger would open the next chest for
    /// gold.
    /// </summary>
    private const float TAPPING = 0.5f;

    private static readonly Event s_flourish = Event.Custom15;

    // For one thing.
    [Serialize] private ItemWidget m_singleItem = null!, m_singleItemBonus = null!;
    [Serialize] private Form m_focusEffect = null!;

    // For several. The first card is the pattern of those that are missing.
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private ItemWidget m_itemPackBonus = null!;
    [Serialize] private Form m_bigFocusEffect = null!;
    [Serialize] private ScrollView m_scrollView = null!;

    [Serialize] private float m_itemsDelay = 0.5f, m_itemsDelayBetweenSlots = 0.05f, m_itemDelayBeforeFocus = 1.4f;

    /// <summary>
    /// The caller's own list for several things, a fresh empty one for a single thing. The reveal
    /// also compares the reference to learn whether SetItems has begun another.
    /// </summary>
    private List<SecureItemPack> m_packs = [];
    /// <summary>
    /// The first m_madeCards entries of m_items hold their packs; the count runs from 0 to
    /// m_packs.Count.
    /// </summary>
    private int m_madeCards;
    private bool m_isSingleItem;
    private TaskBase? m_animationTask;

    /// <summary>While the cards come, a press shows the rest of them, and not what the card under it is.</summary>
    public override bool IsLocked => m_animationTask is { HasFinished: false } || base.IsLocked;

    /// <summary>Lays the cards out as they are before they appear.</summary>
    public void SetItems(List<SecureItemPack> items, List<SecureItemPack> bonusItems)
    {
        m_animationTask?.Stop();
        // An empty list counts as several: it gives the grid without cards, and items[0] isn't
        // touched.
        m_isSingleItem = items.Count == 1;
        m_singleItem.obj.SetActive(m_isSingleItem);
        m_focusEffect.obj.SetActive(m_isSingleItem);
        m_bigFocusEffect.obj.SetActive(!m_isSingleItem);
        SetBonus(m_singleItemBonus, m_isSingleItem, bonusItems);
        SetBonus(m_itemPackBonus, !m_isSingleItem, bonusItems);
        m_packs = m_isSingleItem ? [] : items;
        // Back to zero before MakeCards, or the widgets of the last reveal would keep their old
        // contents.
        m_madeCards = 0;
        MakeCards(IN_VIEW);
        if (m_isSingleItem)
        {
            m_singleItem.SetContent(items[0]);
            Pose(m_singleItem, SampleMethod.FirstFrame);
            Pose(m_focusEffect, SampleMethod.FirstFrame);
        }
        else
        {
            Pose(m_bigFocusEffect, SampleMethod.FirstFrame);
        }
    }

    /// <summary>
    /// For several things itemCount must not exceed the number given to SetItems, because the
    /// routine indexes the cards by it. Ship tasks shown in the grid are removed from the caller's
    /// list.
    /// </summary>
    public void PlayItemsSpawn(int itemCount, bool isSkipped, List<WindowTask> shipUiTasks, bool isBonusActive)
    {
        m_animationTask?.Stop();
        m_animationTask = DelegateTask.Run(PlayItemsSpawnRoutine(itemCount, isSkipped, shipUiTasks, isBonusActive));
    }

    /// <summary>Shows all cards and buttons at once.</summary>
    public void SkipSpawnAnimation(int itemCount)
    {
        if (m_isSingleItem)
        {
            Pose(m_singleItem, SampleMethod.LastFrame);
            Pose(m_focusEffect, SampleMethod.LastFrame);
        }
        else
        {
            // OnUpdate may not have made them all yet: of 50 cards, 10 come from SetItems and the
            // other 40 take 14 frames.
            MakeCards(itemCount);
            Pose(m_bigFocusEffect, SampleMethod.LastFrame);
            foreach (ItemWidget card in m_items.Take(itemCount))
            {
                card.obj.SetActive(true);
                Pose(card, SampleMethod.LastFrame);
            }

            m_scrollView.RecalculateBounds();
            m_scrollView.SetDragAmount(0, itemCount > IN_VIEW ? 1 : 0.5f);
        }

        m_buttons.obj.SetActive(true);
        SampleAnimation(s_flourish, SampleMethod.LastFrame, recursive: false);
    }

    protected override void OnUpdate()
    {
        // With 24 packs the calls ask for 13, 16, 19, 22 and 25 cards, and MakeCards cuts the last
        // to 24. A single thing leaves m_packs empty, so nothing is made.
        if (m_madeCards < m_packs.Count)
            MakeCards(m_madeCards + CARDS_PER_FRAME);
    }

    protected override void OnDisabled() => m_animationTask?.Stop();

    private static void Pose(Form part, SampleMethod end) => part.SampleAnimation(ContainersWindow.s_eventRewardSpawned, end);

    private static void Appear(Form part) => part.PlayAnimation(ContainersWindow.s_eventRewardSpawned);

    private static bool IsShip(ItemWidget card) => card.GetItemData() is HeroTicketData or HeroSkinData;

    /// <summary>Only the first bonus has a card; two at a time are rare.</summary>
    private static void SetBonus(ItemWidget card, bool isUsed, List<SecureItemPack> bonusItems)
    {
        card.obj.SetActive(isUsed && bonusItems.Count > 0);
        if (!isUsed || bonusItems.Count == 0)
            return;

        card.SetContent(bonusItems[0]);
        Pose(card, SampleMethod.FirstFrame);
    }

    private void MakeCards(int count)
    {
        // The count is a total, not an addition, and cards already made aren't filled again.
        int shown = Math.Min(count, m_packs.Count);
        UIHelper.InitWidgets(m_items, shown, rename: true);
        for (; m_madeCards < shown; m_madeCards++)
        {
            m_items[m_madeCards].SetContent(m_packs[m_madeCards]);
            Pose(m_items[m_madeCards], SampleMethod.FirstFrame);
        }
    }

    private IEnumerator PlayItemsSpawnRoutine(int itemCount, bool isSkipped, List<WindowTask> shipUiTasks, bool isBonusActive)
    {
        if (isSkipped)
        {
            SkipSpawnAnimation(itemCount);
            yield break;
        }

        // An unseen card would still answer a press.
        if (!m_isSingleItem)
            HideCards(itemCount);
        yield return new WaitForRealTime(m_itemsDelay);
        bool isCutShort = false;
        if (m_isSingleItem)
        {
            // With the default delays the card comes at 0.5 s, the focus at 1.9 s and the bonus at
            // 3.3 s.
            Appear(m_singleItem);
            yield return new WaitForRealTime(m_itemDelayBeforeFocus);
            Appear(m_focusEffect);
            if (isBonusActive)
            {
                yield return new WaitForRealTime(m_itemDelayBeforeFocus);
                Appear(m_singleItemBonus);
            }

            if (IsShip(m_singleItem) && shipUiTasks.Count > 0)
                yield return shipUiTasks[0];
        }
        else
        {
            // The bonus must come into view however this ends, also when the player leaves, but not among the cards of the next reveal.
            List<SecureItemPack> packs = m_packs;
            double start = Time.real;
            Appear(m_bigFocusEffect);
            m_itemPackBonus.obj.SetActive(false);
            try
            {
                for (int i = 0; i < itemCount && !isCutShort; i++)
                {
                    // The tasks are matched by order alone: the first ship card takes the first
                    // task, and the card appears only when that presentation is over. With no task
                    // left it appears like any other.
                    if (IsShip(m_items[i]) && shipUiTasks.Count > 0)
                    {
                        yield return shipUiTasks[0];
                        shipUiTasks.RemoveAt(0);
                        // Counted afresh, so that presses made during the presentation don't pass
                        // for a wish to skip the cards.
                        start = Time.real;
                    }

                    ShowCard(m_items[i]);
                    // Waits frame by frame instead of in one piece, so that a press is noticed
                    // soon. With a delay of zero no frame passes and no press is looked for.
                    for (double end = Time.real + m_itemsDelayBetweenSlots; Time.real < end && !isCutShort;)
                    {
                        yield return null;
                        isCutShort = PressGate.IsSkipping(start) && !IsLesson;
                    }
                }

                if (isCutShort)
                {
                    SkipSpawnAnimation(itemCount);
                    // SkipSpawnAnimation has just switched the buttons on; they must wait for the
                    // last tap below, or the taps that cut the reveal short could hit them.
                    m_buttons.obj.SetActive(false);
                }
            }
            finally
            {
                // SetItems puts another list into m_packs, so a different reference means that a
                // newer reveal owns the bonus card.
                if (isBonusActive && exists && packs == m_packs)
                    ShowPackBonus(shipUiTasks);
            }
        }

        yield return PressGate.WaitForLastTap(TAPPING);
        m_buttons.obj.SetActive(true);
        // The flourish already stands at its last frame after SkipSpawnAnimation, so it isn't
        // played again.
        if (isCutShort)
            yield break;

        PlayAnimation(s_flourish, recursive: false);
        TellOfSkins();
    }

    private void HideCards(int itemCount)
    {
        MakeCards(itemCount);
        // The later rows go off first, so the bounds are taken from the first ten cards alone and
        // the grid starts centred on them. Only then are these hidden as well.
        foreach (ItemWidget card in m_items.Skip(IN_VIEW))
            card.obj.SetActive(false);
        m_scrollView.RecalculateBounds();
        m_scrollView.SetDragAmount(0, 0.5f);
        foreach (ItemWidget card in m_items.Take(IN_VIEW))
            card.obj.SetActive(false);
    }

    private void ShowCard(ItemWidget card)
    {
        card.obj.SetActive(true);
        // The bounds should see the card in its final pose, not in the first frame of its
        // animation, which Appear starts afterwards.
        Pose(card, SampleMethod.LastFrame);
        m_scrollView.RecalculateBounds();
        if (m_scrollView.canMoveY)
            m_scrollView.SetDragAmount(0, 1, seconds: SCROLL_SECONDS);
        Appear(card);
    }

    private void ShowPackBonus(List<WindowTask> shipUiTasks)
    {
        m_itemPackBonus.obj.SetActive(true);
        Appear(m_itemPackBonus);
        if (!IsShip(m_itemPackBonus) || shipUiTasks.Count == 0)
            return;

        // Called from a finally block, where an iterator can't yield, so the presentation is
        // started and not waited for.
        shipUiTasks[0].Run();
        shipUiTasks.RemoveAt(0);
    }

    /// <summary>After each reveal, until the player has made the skin.</summary>
    private static void TellOfSkins()
    {
        PlayerData player = PlayerData.Current;
        foreach (HeroSkinData skin in HeroSkinStorage.Instance.Items.Where(CanMake))
        {
            HeroInstance ship = player.HeroCollection.TryGet(skin.HeroId)!;
            new WindowTask<DialogWindow>(dialog =>
            {
                dialog.MessageKey = "ShipSkinWindow_EnoughBlueprints_Message";
                dialog.AcceptKey = "Button_Go";
                dialog.SetParams(ship.Name);
                dialog.OnAcceptClick = () =>
                {
                    // A copy, so that the preview doesn't put the skin on the player's own ship.
                    HeroInstance shown = ship.Clone();
                    shown.SkinIndex = skin.SkinIndex;
                    ShipSkinWindow.ShowShipPreview(shown, showGoTo: true);
                };
            }).Run();
        }

        // The ship must be owned, which lets TryGet above go without a null check, and the skin
        // must not. With 20 blueprints required, 20 are enough and 19 are not.
        bool CanMake(HeroSkinData skin) =>
            skin.Creatable && player.HeroCollection.Contains(skin.HeroId) && player.Inventory.GetCount(skin.Id) == 0
            && player.Inventory.GetCount(skin.SkinBlueprintId) >= skin.SkinRequiredBlueprints;
    }
}
