/*
 * Keeps two sets of cards in step with the selected deck: the strip in m_fleetShips and the places
 * in m_deckShips. Taps and bound input meet in the Tap helper, while drags run from OnCardDrag
 * through OnCardPress to PutDown and Drop. An accepted edit changes the HeroDeck first and then
 * calls OnDeckChanged, which redraws the strip's changed cards and the places. SetFleetShips is
 * the heavier path, which sorts, filters and refills the whole strip. InitCards has to run before
 * cards can react, and the edits need a mode that allows changes.
 */
namespace Game.UI;

// The strip of all ships, the four places of the deck, and the taps and drags between them.
public sealed partial class DeckWindow
{
    private const float TRADE_SECONDS = 0.1f;
    /// <summary>
    /// A share of one card's width in the scroll range: an arrow shows only when more than about
    /// three quarters of a card is left on its side.
    /// </summary>
    private const float ARROW_MARGIN_IN_CARDS = 0.75f;
    private const int MOST_CARDS_IN_VIEW = 10;

    /// <summary>
    /// The index in this list is the place in the deck, and m_deckEmptySlots follows the same
    /// order. SetDeckShips shows one of the two for each place.
    /// </summary>
    [Serialize] private List<DeckShipWidget> m_deckShips = [];
    [Serialize] private List<SceneObject> m_deckEmptySlots = [];

    /// <summary>
    /// The strip's cards, reused whenever it is refilled. Those beyond the ships shown have a null
    /// Ship, which the loops over this list check before using a card.
    /// </summary>
    [Serialize,
        GameTag(Tag_UIForm.DeckWindow_Slot01, Tag_UIForm.DeckWindow_Slot02, Tag_UIForm.DeckWindow_Slot03, Tag_UIForm.DeckWindow_Slot04,
        Tag_UIForm.DeckWindow_Slot05)]
    private List<DeckShipWidget> m_fleetShips = [];

    /// <summary>A deck card that is let go over this leaves the deck.</summary>
    [Serialize] private Transform m_strip = null!;
    [Serialize] private ScrollView m_scroll = null!;
    [Serialize] private SceneObject m_leftScrollArrow = null!;
    [Serialize] private SceneObject m_rightScrollArrow = null!;
    [Serialize] private SceneObject m_noShips = null!;
    [Serialize] private FleetFilter m_fleetFilter = null!;
    [Serialize] private UILabel m_playerPowerLabel = null!;

    /// <summary>Follows the pointer in place of the card that is carried.</summary>
    [Serialize] private ShipWidgetPlayer m_dropShip = null!;

    private List<HeroInstance> m_allShips = [];
    /// <summary>
    /// Null unless a drag has lifted a card. OnCardDrag sets it and PutDown clears it.
    /// </summary>
    private DeckShipWidget? m_carried;
    /// <summary>
    /// Kept so that a new filling can stop the one before it.
    /// </summary>
    private Routine? m_filling;

    /// <summary>In the strip's order, whatever the filter hides.</summary>
    public IReadOnlyList<HeroInstance> AllShips => m_allShips;

    public IReadOnlyList<DeckShipWidget> ShipWidgets => m_fleetShips;
    /// <summary>
    /// Builds a new list at each call, so adding to it or removing from it leaves the strip as it
    /// was.
    /// </summary>
    public List<Form> DeckShipsList => [.. m_fleetShips];
    /// <summary>
    /// Reads m_rules and not Rules, so a window without a mode answers false where Rules would
    /// throw.
    /// </summary>
    public bool ChangeDeckAllowed => m_rules?.ChangeDeckAllowed == true;

    public HeroDeck GetSelectedDeck() => Rules.GetDeck(m_selectedDeckIndex);

    /// <summary>Whether the decks have room for a ship that the player owns and has not placed.</summary>
    public bool CanSelectMoreShips() =>
        Rules.Decks.Sum(deck => deck.Count) < Math.Min(Rules.DeckCount * HeroDeckBase.DeckSize, m_allShips.Count);

    /// <summary>Whether the strip has a ship that can join the selected deck, whatever the filter hides.</summary>
    private bool HasShipToAdd() => m_allShips.Exists(ship => !GetSelectedDeck().Contains(ship.Id)
        && Rules.LockOf(ship, m_selectedDeckIndex).Type == DeckShipWidget.LockType.NotLocked && Rules.StateOf(ship).Health01 > 0);

    public void SetWidgetOnScreen(DeckShipWidget widget)
    {
        if (widget.live)
            m_scroll.Reveal(widget.transform);
    }

    /// <summary>
    /// The selected case comes before the lock, so a ship already in the deck can be taken out even
    /// if its card is locked. An unlocked ship that Add turns down changes nothing and plays no
    /// sound. A locked one gives a notice only when the mode has a text for it.
    /// </summary>
    public void OnFleetShipClick(DeckShipWidget card)
    {
        if (!ChangeDeckAllowed || card.Ship is not { } ship)
            return;

        if (card.IsSelected)
        {
            Remove(ship);
        }
        else if (!card.HasLock && GetSelectedDeck().Add(ship.Id, sort: false))
        {
            SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_DeckSelect);
            OnDeckChanged();
        }
        else if (card.HasLock && Rules.LockedShipKey is { } why)
        {
            Notice.Queue(why, Rules.LockedShipValues);
        }
    }

    public void OnDeckShipClick(DeckShipWidget card)
    {
        if (ChangeDeckAllowed && card.Ship is { } ship)
            Remove(ship);
    }

    /// <summary>Puts a ship of the strip in a place; the one that stood there goes back.</summary>
    public void AddToDeck(DeckShipWidget card, int slotIndex)
    {
        // SetAtSlot comes last in the condition because it changes the deck: a locked card or a
        // closed deck has to be ruled out before it runs.
        if (ChangeDeckAllowed && card is { HasLock: false, Ship: { } ship } && GetSelectedDeck().SetAtSlot(ship.Id, slotIndex))
            OnArranged();
    }

    /// <summary>
    /// Trades the ships of two places. When card 0 is dropped on place 2, card 0 then shows the
    /// ship from place 2, starts at that place and slides home. Dropping a card on its own place
    /// does nothing.
    /// </summary>
    public void RelocateInsideDeck(DeckShipWidget card, int slotIndex)
    {
        if (!ChangeDeckAllowed || card.Index == slotIndex)
            return;

        GetSelectedDeck().swapByIndexes(card.Index, slotIndex);
        OnArranged();
        // SetDeckShips has just hidden this card if the other place was empty, so there is no ship
        // to slide over.
        if (!card.obj.active)
            return;

        // The card now shows the ship that was pushed aside, which is seen to come over from its old place.
        card.transform.position = m_deckEmptySlots[slotIndex].transform.position;
        // Local zero is where the card rests within its own place. The tween ignores the time
        // scale, so it also runs while the game's time stands still.
        KzTween.MoveTo(card.transform, Vector3.zero, TRADE_SECONDS, ignoreTimeScale: true, space: Space.Local);
    }

    protected override void OnLateUpdate()
    {
        // With 10 ships the margin is 0.075, so the left arrow shows above 0.075 and the right one
        // below 0.925. Math.Max keeps the divisor at 1 when there are no ships.
        float margin = ARROW_MARGIN_IN_CARDS / Math.Max(1, m_allShips.Count);
        m_leftScrollArrow.SetActive(m_scroll.canMoveX && m_scroll.amount.x > margin);
        m_rightScrollArrow.SetActive(m_scroll.canMoveX && m_scroll.amount.x < 1 - margin);
        // Half the canvas and one card's width, measured from the strip's origin: a canvas of 1000
        // and cards of 100 give 600. The extra width keeps a card in sight while it is only partly
        // past the edge. The strip needs at least one card here.
        float reach = UiRoot.canvasSize.x / 2 + m_fleetShips[0].Get<Widget>()!.width;
        foreach (DeckShipWidget card in m_fleetShips)
            card.IsInSight = MathF.Abs(m_strip.PointToLocal(card.transform.position).x) < reach;
    }

    private void InitCards()
    {
        m_fleetFilter.InitialiseFleetFilter(SetFleetShips);
        BindInputEvent(InputEvent.SelectSlot, index => Tap("deck_window_ship_click", m_fleetShips, index, OnFleetShipClick));
        BindInputEvent(InputEvent.SelectAlternativeSlot, index => Tap("deck_window_deck_ship_click", m_deckShips, index, OnDeckShipClick));
        // One loop serves both lists, so m_deckEmptySlots needs an entry for each card in
        // m_deckShips.
        for (int place = 0; place < m_deckShips.Count; place++)
        {
            m_deckShips[place].Index = place;
            Listen(m_deckShips[place], InputEvent.SelectAlternativeSlot, place);
            // An empty place can't be filled by a tap, so it explains why: the deck is locked, a
            // ship of the strip is still to be chosen, or none is left that could join.
            GetEventListener(m_deckEmptySlots[place]).onClick = _ =>
            {
                EventManager.SendNewPlayerAction("deck_window_empty_deck_ship_click");
                Notice.Advise(!ChangeDeckAllowed ? "DeckWindow_defenseLocked"
                    : HasShipToAdd() ? "DeckWindow_notSelected" : "DeckWindow_noMoreShips");
            };
        }

        // The input's index may point past the last card. ElementAtOrDefault then gives null, and
        // the action is reported without a tap.
        static void Tap(string action, List<DeckShipWidget> cards, int index, Action<DeckShipWidget> onTap)
        {
            EventManager.SendNewPlayerAction(action);
            if (cards.ElementAtOrDefault(index) is { } card)
                onTap(card);
        }
    }

    /// <summary>
    /// Sends a click through TriggerInput, so it ends in the same handler as the bound input. The
    /// index must be the card's position in the list that handler reads. Handlers are assigned, not
    /// added, because SetFleetShips calls this again for the same cards and they would otherwise
    /// pile up.
    /// </summary>
    private void Listen(DeckShipWidget card, InputEvent tap, int index)
    {
        UIFormEventListener listener = GetEventListener(card);
        listener.onClick = _ => TriggerInput(tap, index);
        listener.onPress = (_, pressed) => OnCardPress(card, pressed);
        listener.onDrag = (_, _) => OnCardDrag(card);

        // The next tap takes the ship back.
        listener.IsTappedOn = true;
        card.OnRepairClick = () => Repair(card);
    }

    private void SetFleetShips()
    {
        m_allShips = Rules.Order(m_fleetFilter.CurrentSortMode);
        List<HeroInstance> shown = m_fleetFilter.IsAnyRoleChosen
            ? m_allShips.FindAll(ship => m_fleetFilter.IsRoleAdmittedByFilter(ship.BaseData?.Role))
            : m_allShips;
        // A filling that is still under way would go on writing ships of the old order into the
        // cards.
        StopRoutine(m_filling);
        m_filling = StartRoutine(UIHelper.InitWidgetsGradually(m_fleetShips, shown.Count, MOST_CARDS_IN_VIEW, (index, card) =>
        {
            Listen(card, InputEvent.SelectSlot, index);
            ShowInStrip(card, shown[index]);
        }));
        // With 12 cards and 9 ships shown, the last three are cleared. Otherwise they would keep
        // their former ships, and OnDeckChanged could draw them again.
        foreach (DeckShipWidget spare in m_fleetShips.Skip(shown.Count))
            spare.Ship = null;
        m_noShips.SetActive(shown.Count == 0);
        m_scroll.ResetPosition();
    }

    /// <summary>
    /// The lock and the selection are both read for the selected deck, so what a card shows holds
    /// only until another deck is chosen.
    /// </summary>
    private void ShowInStrip(DeckShipWidget card, HeroInstance ship)
    {
        (DeckShipWidget.LockType type, int parameter) = Rules.LockOf(ship, m_selectedDeckIndex);
        card.IsSelected = GetSelectedDeck().Contains(ship.Id);
        card.ShowStats = Rules.ShowsStats;
        card.State = Rules.StateOf(ship);
        card.SetLock(type, parameter);
        card.SetContent(ship);
    }

    private void SetDeckShips()
    {
        HeroCollection collection = PlayerData.Current.HeroCollection;
        HeroDeck deck = GetSelectedDeck();
        for (int place = 0; place < m_deckShips.Count; place++)
        {
            HeroInstance? ship = collection.TryGet(deck[place]);
            // A place for which the collection finds no ship shows its empty slot instead of a
            // card.
            m_deckEmptySlots[place].SetActive(ship is null);
            m_deckShips[place].obj.SetActive(ship is not null);
            m_deckShips[place].SetContent(ship);
        }

        m_playerPowerLabel.text = Figures.Grouped(HeroPower.GetShown(collection.GetHeroesForDeck(deck)));
        // The edit may have changed whether the battle can start, and the button should not wait
        // for the next round of Watch.
        UpdateBattleButton();
        // An empty deck has no arrangement left to keep, so sorting is turned on again for this
        // mode.
        if (deck.IsEmpty())
            LocalSettings.Instance.DeckSortingEnabled[CurrentMode] = true;
    }

    /// <summary>Touches only the strip's cards that have joined or left, and leaves it where it is scrolled to.</summary>
    private void OnDeckChanged()
    {
        HeroDeck deck = GetSelectedDeck();
        // IsSelected still holds what the card last showed, so a difference from the deck marks a
        // change. Replacing ship A by B redraws those two cards, while trading two places redraws
        // none.
        foreach (DeckShipWidget card in m_fleetShips)
        {
            if (card.Ship is { } ship && card.IsSelected != deck.Contains(ship.Id))
                ShowInStrip(card, ship);
        }

        SetDeckShips();
    }

    /// <summary>
    /// Ends each edit in which the player chose a place. Sorting goes off for the mode so that the
    /// chosen order can stand; a tap that merely adds a ship goes to OnDeckChanged and leaves the
    /// setting alone.
    /// </summary>
    private void OnArranged()
    {
        LocalSettings.Instance.DeckSortingEnabled[CurrentMode] = false;
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_DeckSelect);
        OnDeckChanged();
    }

    private void Remove(HeroInstance ship)
    {
        GetSelectedDeck().RemoveByHeroId(ship.Id, sort: false);
        SoundManager.Instance.PlaySoundOneShot(SoundType.MtGame_DeckDeselect);
        OnDeckChanged();
    }

    private void Repair(DeckShipWidget card)
    {
        if (m_rules is ClanWarDeck { War: var war } rules && card.Ship is { } ship)
        {
            war.OnRepairShip(ship.Id, () =>
            {
                // The answer may come after the window has closed or the card has been given
                // another ship, and drawing the old ship then would be wrong.
                if (m_rules == rules && card.Ship == ship)
                    ShowInStrip(card, ship);
            });
        }
    }

    /// <summary>
    /// A ship of the strip that is already placed can't be lifted there. It is moved by its card in
    /// the deck.
    /// </summary>
    private bool CanCarry(DeckShipWidget card) => ChangeDeckAllowed && (card.IsDeckWidget || (card.CanFight && !card.IsSelected));

    private void OnCardPress(DeckShipWidget card, bool pressed)
    {
        Touch touch = UiCamera.touch!;
        if (card.IsDeckWidget)
            EventManager.SendNewPlayerAction(pressed ? "deck_window_deck_ship_unpressed" : "deck_window_deck_ship_pressed");
        // Limits clicks to small movements for cards that can be carried, so that a long drag
        // isn't taken for a tap as well. Any other click mode is left as it is.
        if (pressed && touch.click == ClickMode.Always && CanCarry(card))
            touch.click = ClickMode.SmallMovement;
        // Only the release of the lifted card goes on; a plain tap is left to onClick.
        if (pressed || m_carried != card)
            return;

        // Has to come before Drop. PutDown hides the empty slot of the card's place, and if it ran
        // last it would hide the slot that a removal had just uncovered.
        PutDown();
        if (touch.current is { } target)
            Drop(card, target.transform);
    }

    private void OnCardDrag(DeckShipWidget card)
    {
        // Along the strip a drag scrolls. It lifts the ship once it leads upwards, or has left the strip.
        Touch touch = UiCamera.touch!;
        // Moving 30 across and 10 up over the strip scrolls, while 10 across and 30 up lifts the
        // card. A card of the deck is lifted by any drag.
        bool scrolls = MathF.Abs(touch.total.x) > MathF.Abs(touch.total.y)
            && touch.current?.transform.IsChildOf(m_scroll.transform) == true;
        if (m_carried is null && CanCarry(card) && (card.IsDeckWidget || !scrolls))
        {
            m_carried = card;
            // Without the pause the strip would scroll along under the carried ship.
            m_scroll.paused = true;
            card.IsCarried = true;
            m_dropShip.obj.SetActive(true);
            m_dropShip.SetContent(card.Ship);
            // Shows the place as free while its ship is in the air. PutDown hides the slot again.
            if (card.IsDeckWidget)
                m_deckEmptySlots[card.Index].SetActive(true);
        }

        if (m_carried is not null)
            m_dropShip.transform.localPosition = UiCamera.ToLocal(m_dropShip.transform.parent!, touch.position);
    }

    /// <summary>
    /// Undoes all that lifting a card changed, and does nothing when none is carried. OnHide calls
    /// it too, so a window closed in the middle of a drag doesn't keep its strip paused.
    /// </summary>
    private void PutDown()
    {
        if (m_carried is not { } card)
            return;

        m_carried = null;
        m_scroll.paused = false;
        card.IsCarried = false;
        m_dropShip.obj.SetActive(false);
        if (card.IsDeckWidget)
            m_deckEmptySlots[card.Index].SetActive(false);
    }

    private void Drop(DeckShipWidget card, Transform target)
    {
        // Compares with the slot's parent, so the card standing in a place counts as a hit as well
        // as the empty slot.
        int place = m_deckEmptySlots.FindIndex(slot => target.IsChildOf(slot.transform.parent!));
        if (place >= 0)
        {
            // Reported before the move, since afterwards the place would no longer tell whether it
            // had been empty.
            EventManager.SendNewPlayerAction(GetSelectedDeck().IsEmpty(place)
                ? "deck_window_empty_deck_ship_drop"
                : "deck_window_deck_ship_drop");
            if (card.IsDeckWidget)
                RelocateInsideDeck(card, place);
            else
                AddToDeck(card, place);
        }
        else if (target.IsChildOf(m_strip))
        {
            if (!target.InParents<DeckShipWidget>())
                EventManager.SendNewPlayerAction("deck_window_ship_drop");
            if (card.IsDeckWidget)
                ThrowBack(card);
        }
    }

    /// <summary>
    /// Takes the ship out as a tap does, then settles the sorting, which has to read the deck after
    /// the removal. While ships remain, sorting stays off and the gap is kept; a tap alone leaves
    /// the setting unless the deck becomes empty.
    /// </summary>
    private void ThrowBack(DeckShipWidget card)
    {
        OnDeckShipClick(card);
        LocalSettings.Instance.DeckSortingEnabled[CurrentMode] = GetSelectedDeck().IsEmpty();
    }
}
