/*
 * Runs the reveal of bought goods and the way back to the closed chest. The chest widget calls
 * OnPurchased, which starts OnPurchasedRoutine: it brings up the reward panel, plays
 * m_currentOpenEvent on panel, chest widget and scene root, waits until the time is over or the
 * player skips, and lets the cards come out. Select must have run before, since it sets
 * m_selectedModel, m_currentOpenEvent and the widget's position. GoBack calls LeaveReward to
 * return from Reward mode to Selected.
 */
namespace Game.UI;

// The lid flies open, and the goods come out one by one. They are the player's before this begins.
public sealed partial class ContainersWindow
{
    /// <summary>The length of the opening animation.</summary>
    [Serialize] private float m_itemShowAnimationDelay = 6.2f;

    /// <summary>
    /// While this lesson runs, a press does not cut the opening short.
    /// </summary>
    private static bool IsLesson => TutorialLogic.Current.IsStarted(TutorialType.FirstChest);

    private void OnPurchased(
        bool packPurchased, bool freePackPurchased, List<SecureItemPack> items, List<SecureItemPack> bonusItems,
            List<WindowTask> shipUiTasks,
        AudioSource? audio)
    {
        // The openings of a watched advertisement are given also when the player has gone meanwhile.
        if (obj.active)
            StartRoutine(OnPurchasedRoutine(packPurchased, freePackPurchased, items, bonusItems, shipUiTasks, audio));
    }

    private IEnumerator OnPurchasedRoutine(
        bool packPurchased, bool freePackPurchased, List<SecureItemPack> items, List<SecureItemPack> bonusItems,
            List<WindowTask> shipUiTasks,
        AudioSource? audio)
    {
        UICore.Instance.ShowWindow<ColliderWindow>();
        try
        {
            yield return null;
            ResetModelAnimations();
            m_rewardPanel.Buttons.obj.SetActive(false);
            // ResetModelAnimations has just left each model active, so the ones that were not
            // chosen must be hidden again after it.
            ForEachModel(model => model.obj.SetActive(ReferenceEquals(model, m_selectedModel)));

            // Set before SetButtons, which ends in UpdateLeaderboardButton; that method reads the
            // mode to hide the event's timer and button during the reveal.
            m_currMode = Mode.Reward;

            // A card takes the pose in which it waits only when the panel is there.
            m_rewardPanel.obj.SetActive(true);
            m_rewardPanel.PackPurchased = packPurchased;
            m_rewardPanel.FreePurchase = freePackPurchased;
            m_rewardPanel.SetItems(items, bonusItems);
            SetButtons(packPurchased);
            m_rewardPanel.UpdateContent();
            ApplyAligners();
            m_rewardPanel.TraverseTree();

            PlayOnAll(m_currentOpenEvent);
            m_container.HideShipEffect();
            m_container.StopItemRotation();
            double start = Time.real;
            // Measured in real time: with 6.2 seconds and a start at 100.0, the wait ends at 106.2
            // at the latest. A skip leaves the loop earlier, and both ways lead on to the cards.
            while (Time.real < start + m_itemShowAnimationDelay)
            {
                yield return null;
                if (!PressGate.IsSkipping(start) || IsLesson)
                    continue;

                SkipOpening(audio);
                break;
            }

            // After a skip, too, the cards come out in this way, because the skip covers just the
            // opening animation.
            m_rewardPanel.PlayItemsSpawn(items.Count, isSkipped: false, shipUiTasks, bonusItems.Count > 0);
            // The widget takes part in the opening event, so it goes only now. LeaveReward turns
            // it on again.
            m_container.obj.SetActive(false);
        }
        finally
        {
            UICore.Instance?.HideWindow<ColliderWindow>();
        }

        UpdateContainerNotif();
    }

    private void PlayOnAll(Event evt)
    {
        m_rewardPanel.PlayAnimation(evt);
        m_container.PlayAnimation(evt);
        ContainersSceneCore.Instance?.PlayAnimation(evt);
    }

    /// <summary>
    /// Puts the three players of the opening on its last frame, as if it had run to its end, and
    /// stops the sound. On the scene root the skip event follows the sampling, so that it starts
    /// from the opened pose.
    /// </summary>
    private void SkipOpening(AudioSource? audio)
    {
        m_container.SampleAnimation(m_currentOpenEvent, SampleMethod.LastFrame);
        ContainersSceneCore.Instance?.SampleAnimation(m_currentOpenEvent, SampleMethod.LastFrame);
        ContainersSceneCore.Instance?.PlayAnimation(s_eventSkip);
        m_rewardPanel.SampleAnimation(m_currentOpenEvent, SampleMethod.LastFrame);
        audio.Alive()?.Stop();
    }

    /// <summary>A pack of silver chests leads on to a pack or a large one, anything else to one more or a pack.</summary>
    private void SetButtons(bool packPurchased)
    {
        bool isLarge = packPurchased && m_container.Position == ContainerPosition.Left;
        // These are the actions that the chest widget's buttons hold at this moment. They are
        // taken over anew at each opening, after the position is known.
        m_rewardPanel.OnNextClick = isLarge ? PurchasePackButton.OnAction : PurchaseButton.OnAction;
        m_rewardPanel.OnPurchaseLargePackClick = isLarge ? m_container.PurchaseLargePack : PurchasePackButton.OnAction;
        m_rewardPanel.OnPurchaseAdsPackClick = m_container.PurchaseAdsPack;
        UpdateLeaderboardButton();
    }

    /// <summary>Back before the closed chest.</summary>
    private void LeaveReward()
    {
        m_container.obj.SetActive(true);
        m_rewardPanel.obj.SetActive(false);
        ResetModelAnimations();
        ForEachModel(model => model.obj.SetActive(ReferenceEquals(model, m_selectedModel)));
        ContainersSceneCore.Instance?.PlayAnimation(s_evtIdle);
        // Without the null check, a missing selection and a missing left model would count as the
        // same one. Everything but the left chest was approached with s_evtSelectRight.
        bool isLeft = m_selectedModel is not null && ReferenceEquals(m_selectedModel, GetModel((int)ContainerPosition.Left));
        ContainersSceneCore.Instance?.SampleAnimation(isLeft ? s_evtSelectLeft : s_evtSelectRight, SampleMethod.LastFrame);
        m_container.SampleAnimation(s_evtSelectLeft, SampleMethod.LastFrame);
        m_container.Alpha = 1;
        m_container.UpdateContent();
        m_container.StartItemRotation();
        // Must precede the call below, which shows the event's controls again only outside Reward
        // mode.
        m_currMode = Mode.Selected;
        UpdateLeaderboardButton();
    }
}
