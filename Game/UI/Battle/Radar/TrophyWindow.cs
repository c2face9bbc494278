/*
 * Plays one round of the radar. OnShow scatters the dots and clears what the last round left, and
 * OnWindowUpdate then follows the beam and remembers the dot it passed last. The main action
 * starts GrabItems, which fixes the dots behind the beam and takes one waiting trophy from
 * TrophiesState for each, showing it on a card. When no trophy waits any more, the same action
 * leaves the window instead. The cards mirror m_rewards index by index, so both have to grow
 * together.
 */
namespace Game.UI;

/// <summary>The radar: the player stops its beam, and each dot behind the beam gives one of the trophies that are waiting.</summary>
[StaysOnBack]
public sealed class TrophyWindow : Window, IStatusPanelButtonsHideBehaviour
{
    private const int LEAST_TROPHIES = 3, MOST_TROPHIES = 5;
    private const float FLIGHT_SECONDS = 0.3f, GIFT_DELAY = 0.5f;

    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private UILabel m_attempts = null!;
    [Serialize] private UILabel m_hint = null!;
    [Serialize] private UIButton2 m_okButton = null!;
    [Serialize] private UIButton2 m_stopButton = null!;
    [Serialize] private Widget m_grabButton = null!;
    [Serialize] private UIButton2 m_watchAdButton = null!;
    [Serialize] private Sprite m_sector = null!;
    [Serialize] private Animator m_radarAnimator = null!;
    [Serialize] private Transform m_rotatingTransform = null!;
    [Serialize] private List<TrophySlot> m_allSlots = [];
    [Serialize] private float m_slotMinOffset = 20, m_slotMaxOffset = 310, m_slotRadius = 120;
    [Serialize] private int m_dotsCount = 20;
    [Serialize] private float m_fxDelay = 0.5f, m_fxDelayBetweenSlots = 0.4f, m_fxDelayBeforeGold = 0.4f;

    private readonly List<SecureItemPack> m_rewards = [];
    /// <summary>
    /// Null until the beam has been measured once, as a pass can only be told from two angles.
    /// </summary>
    private float? m_lastRotatingAngle;
    /// <summary>
    /// Set for the whole of GrabItems, so that a second press can't start another grab.
    /// </summary>
    private bool m_isGrabbing;

    /// <summary>The dot that the beam passed last; -1 before the first.</summary>
    public int LastRayedIndex { get; private set; }

    /// <summary>
    /// Once this is filled, the beam is no longer followed. It stays filled until the window is
    /// shown again.
    /// </summary>
    public IReadOnlyList<int> GrabbedDots { get; private set; } = [];
    public override UILocation AttachedLocation => UILocation.Trophies;
    public bool HidePanelBackButton => true;
    public bool HidePanelDropoutButton => true;

    private static TrophiesState Trophies => TrophiesState.Instance;
    private static bool IsInBattle => GameCore.Instance?.GameState == GameState.Battle;

    /// <summary>Presents the gifts of a first victory, which come beside the radar's trophies; null without any.</summary>
    public static WindowTask? TryGetNotRadarItemWindowTask(List<SecureItemPack> gifts) => gifts.Count == 0
        ? null
        : new WindowTask<NewItemWindow>(window =>
        {
            window.TitleLocalizationKey = "NewItemWindow_Title";
            window.Items = gifts;
            window.CanWatchAds = false;
        });

    /// <summary>
    /// Call it after OnShow, since Place makes every dot plain again.
    /// </summary>
    public void SetGoldenSlots()
    {
        foreach ((TrophySlot dot, bool golden) in m_allSlots.Zip(RadarDots.Golden(m_dotsCount, RandomStatic.NextDouble)))
            dot.Golden = golden;
    }

    protected override void OnInit()
    {
        BindInputEvent(InputEvent.Next, OnMainAction);
        BindInputEvent(InputEvent.ButtonBack, OnMainAction);
        // Buttons and keys all end in OnMainAction, so its check against a second grab holds for
        // each of them.
        m_okButton.OnAction = m_stopButton.OnAction = () => TriggerInput(InputEvent.Next);
        GetEventListener(m_grabButton).onClick = _ => TriggerInput(InputEvent.Next);
        m_watchAdButton.OnAction = () =>
        {
            EventManager.SendNewPlayerAction("trophy_window_watch_ad");
            Trophies.WatchVideoAd(OnAdvertisement);
        };
    }

    protected override void OnShow()
    {
        LastRayedIndex = -1;
        GrabbedDots = [];
        m_lastRotatingAngle = null;
        m_isGrabbing = false;
        float[] offsets = new RadarDots(m_slotMinOffset, m_slotMaxOffset, m_slotRadius).Offsets(m_dotsCount, RandomStatic.NextDouble);
        float firstAngle = (float)RandomStatic.NextDouble() * 360;
        UIHelper.InitWidgets(m_allSlots, m_dotsCount);
        TraverseTree();
        // Angles grow with the index while the beam turns towards smaller ones, so the dots behind
        // it are those with higher indices. With 20 dots they are 18 degrees apart. Angles may
        // exceed 360, which AngleDiff evens out.
        for (int i = 0; i < m_dotsCount; i++)
            m_allSlots[i].Place(firstAngle + 360f / m_dotsCount * i, offsets[i]);

        bool isUsualCount = Trophies.ItemCount is >= LEAST_TROPHIES and <= MOST_TROPHIES;
        if (!isUsualCount)
            KzLog.Error($"Bad rewards count {Trophies.ItemCount}");
        // The sector covers as many dots as there are trophies: 4 of 20 fill 0.2 of the circle. An
        // unusual count leaves it empty, but the round goes on.
        m_sector.fillAmount = isUsualCount ? (float)Trophies.ItemCount / m_dotsCount : 0;
        m_hint.obj.SetActive(true);
        m_rewards.Clear();
        UpdateAttempts();
        SampleAnimation(Event.Custom4, SampleMethod.FirstFrame);
        // A "Stop" still set from the last round would halt the new beam.
        m_radarAnimator.Trigger("Stop", on: false);
        m_radarAnimator.Play("ui_radar_appear");
        ShipCollectedWindow.StartObservingShipCollection(autoRun: true);
        if (IsInBattle)
            UICore.Instance.ShowWindow<StatusPanel>();
    }

    protected override void OnWindowUpdate()
    {
        m_watchAdButton.isEnabled = Trophies.CanWatchAd;
        // Following ends with the grab, so that LastRayedIndex keeps matching the dots that were
        // chosen.
        if (IsActive() && GrabbedDots.Count == 0)
            CheckRadarAngle();
    }

    protected override void OnHide()
    {
        StopRoutines();
        ShipCollectedWindow.StopObservingShipCollection();
        // Further radars waiting in the stack would have nothing left to give.
        if (Trophies.ItemCount == 0)
            WindowStack.Instance?.RemoveAll(task => task.WindowType == typeof(TrophyWindow));
    }

    [Sample]
    private static void FiveTrophies(TrophyWindow window) => Trophies.Hold(SampleBattles.Rewards().Take(MOST_TROPHIES));

    [Sample]
    private static void GoldenDots(TrophyWindow window)
    {
        Trophies.Hold(SampleBattles.Rewards().Take(LEAST_TROPHIES));
        App.Post(window.SetGoldenSlots);
    }

    /// <summary>Money flies from its card to the status panel.</summary>
    private static Action<Form, int, float>? FlightOf(IItemPack trophy) =>
        trophy.Id == CurrencyStorage.Const.GoldId ? UICore.Instance.GetWindow<StatusPanel>().PlayGoldFx
        : trophy.Id == CurrencyStorage.Const.SilverId ? UICore.Instance.GetWindow<StatusPanel>().PlaySilverFx
        : null;

    private static IEnumerator Present(WindowTask gifts)
    {
        // The blocker lies over pop-ups too, and this one must be closed by hand.
        UICore.Instance.HideWindow<ColliderWindow>();
        yield return gifts.Run();
    }

    private void CheckRadarAngle()
    {
        float angle = m_rotatingTransform.localEulerAngles.z;
        // The first call only stores the angle. Counting down follows the beam: if it passes dots
        // 7 and 6 in one frame, 6 is written last and stays.
        for (int i = m_dotsCount - 1; i >= 0 && m_lastRotatingAngle is { } before; i--)
        {
            // A beam that goes from 35 to 28 has passed a dot at 30. One that it exactly reaches
            // counts now, and not again in the next frame.
            if (!RadarDots.HasPassed(m_allSlots[i].Angle, before, angle))
                continue;

            LastRayedIndex = i;
            m_allSlots[i].OnRayEnter();
        }

        m_lastRotatingAngle = angle;
    }

    /// <summary>
    /// Reads m_isGrabbing and m_rewards, so change those first. It also makes one card for each
    /// reward.
    /// </summary>
    private void UpdateAttempts()
    {
        bool done = Trophies.ItemCount == 0;
        m_attempts.SetTextById("TrophyWindow_Attempts", Trophies.ItemCount);
        m_okButton.obj.SetActive(done);
        m_stopButton.obj.SetActive(!done && !m_isGrabbing);
        m_grabButton.obj.SetActive(!done);
        // The advertisement is offered only when all trophies are out, and during the tutorial not
        // before the first chest is done.
        m_watchAdButton.obj.SetActive(
            done && (!TutorialLogic.Current.Enabled || TutorialLogic.Current.IsCompleted(TutorialType.FirstChest)));
        UIHelper.InitWidgets(m_items, m_rewards.Count, (i, card) => card.SetContent(m_rewards[i]));
    }

    private void OnMainAction()
    {
        EventManager.SendNewPlayerAction("trophy_window_continue");
        if (m_isGrabbing)
            return;

        if (Trophies.ItemCount > 0)
        {
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RadarClick);
            StartRoutine(GrabItems());
        }
        else if (IsInBattle)
        {
            GameStateTransitionTask.Start(GameState.Context_PreviousState);
        }
        else
        {
            Close();
        }
    }

    private IEnumerator GrabItems()
    {
        m_isGrabbing = true;
        m_hint.obj.SetActive(false);
        UpdateAttempts();
        // Before the first pass the index is -1, which would reach outside the list of dots.
        yield return Wait.While(() => LastRayedIndex < 0);
        m_radarAnimator.Trigger("Stop");
        // Catches a dot that was passed since the last update, before the choice is fixed.
        CheckRadarAngle();
        // Counts up from the last dot and wraps round: from 18, four trophies take 18, 19, 0 and
        // 1. The list is fixed here, as ItemCount shrinks with each grant.
        GrabbedDots = [.. RadarDots.Grabbed(LastRayedIndex, Trophies.ItemCount, m_dotsCount)];
        UICore.Instance.ShowWindow<ColliderWindow>();
        try
        {
            foreach (int dot in GrabbedDots)
                m_allSlots[dot].OnGrab();
            yield return Wait.RealSeconds(m_fxDelay);

            // The report adds them to what the player holds, so it comes first.
            EventManager.SendRadarRewardReceived(ItemHelper.Merge(Trophies.FirstTimeNotRadarReward));
            List<SecureItemPack> gifts = Trophies.GrantFirstTimeRewards();
            PlayAnimation(Event.Custom4);
            // Each dot is waited for, so the trophies come out one after another.
            foreach (int dot in GrabbedDots)
                yield return OnSlotClick(m_allSlots[dot]);

            yield return Wait.RealSeconds(GIFT_DELAY);
            if (TryGetNotRadarItemWindowTask(gifts) is { } presentation)
                yield return Present(presentation);
        }
        finally
        {
            // Also runs when a step above throws, so that the window doesn't stay blocked and what
            // was granted is still committed.
            m_isGrabbing = false;
            UICore.Instance.HideWindow<ColliderWindow>();
            DataSync.CommitAll();
        }
    }

    private IEnumerator OnSlotClick(TrophySlot dot)
    {
        // A dot that gets no trophy ends here, without a card or a wait.
        if (Trophies.GrantNextItem() is not { } trophy)
            yield break;

        m_rewards.Add(trophy);
        UpdateAttempts();
        // UpdateAttempts has just made the card for the new reward, which is the last one.
        ItemWidget card = m_items[m_rewards.Count - 1];
        card.TraverseTree();
        card.PlayAnimation(Event.Custom20);
        // Must come before SendTo, which measures the way to where the card lies at that moment.
        ApplyTables();
        dot.SendTo(card.transform);
        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RadarLootSpawn);
        HapticFeedback.Core.Instance.Impact(ImpactType.Medium);
        if (FlightOf(trophy) is { } fly)
        {
            // With the default times the flight is given 0.7 seconds, and money holds up the next
            // dot for 0.8 seconds instead of 0.4.
            fly(card, trophy.Count, m_fxDelayBeforeGold + FLIGHT_SECONDS);
            yield return Wait.RealSeconds(m_fxDelayBeforeGold);
        }

        yield return Wait.RealSeconds(m_fxDelayBetweenSlots);
    }

    private void OnAdvertisement(AdsShowResult result)
    {
        if (result != AdsShowResult.Finished)
            return;

        // Only the cards change: 50 is shown as 100, while m_rewards keeps 50. An advertisement
        // that wasn't finished changes nothing.
        for (int i = 0; i < m_rewards.Count; i++)
        {
            m_items[i].SetContent(m_rewards[i].Id, m_rewards[i].Count * 2);
            m_items[i].PlayAnimation(Event.Custom1);
        }

        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RewardX2);
    }
}
