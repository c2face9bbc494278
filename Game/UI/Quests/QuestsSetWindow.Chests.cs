/*
 * Draws the chests of the current set along an experience bar and pays them out. UpdateChests
 * compares CountExp with each threshold, shows every chest's state and sets the bar. OpenChest
 * shows a chest in a pop-up, whose take button calls TakeChest; that tests everything again, marks
 * the chest, pays and refreshes the page. The claims live in the set's ClaimedRewards, by the
 * index of the chest.
 */
namespace Game.UI;

/// <content>The chests along the bar.</content>
public partial class QuestsSetWindow
{
    private const float CLAIMED_ALPHA = 0.5f;

    [Serialize] private List<Chest> m_chests = [];
    [Serialize] private UILabel m_experience = null!;
    [Serialize] private UISlicedProgressBar m_experienceBar = null!;
    [Serialize] protected Sprite? m_resourceIcon;

    /// <summary>
    /// How far the bar is filled. The chests stand unevenly, so it runs from each one's threshold and place to those of the next.
    /// </summary>
    /// <param name="target">The chest that comes next; -1 when none is left.</param>
    internal static float GetBarValue(IReadOnlyList<(float Position, int Threshold)> chests, int target, int reached)
    {
        // With chests at 0.3 for 100 and at 1.0 for 300, a count of 50 before the first gives
        // 0.15, and 200 before the second gives 0.65, halfway between the two places.
        if (chests.Count == 0)
            return 0;
        // With no next chest, or one without a place, the bar shows the plain share of the last
        // threshold: 150 of 300 gives 0.5.
        if (target < 0 || chests[target].Position == 0)
            return Mathf.Clamp01((float)reached / chests[^1].Threshold);

        (float Position, int Threshold) from = target == 0 ? default : chests[target - 1], to = chests[target];
        // Equal thresholds would divide by zero. This also covers a first chest with threshold 0,
        // which equals the default start.
        float share = to.Threshold == from.Threshold ? 1 : (float)(reached - from.Threshold) / (to.Threshold - from.Threshold);
        return Mathf.Lerp(from.Position, to.Position, Mathf.Clamp01(share));
    }

    /// <summary>
    /// The list of claims may be shorter than the chests; an entry that isn't there yet reads as
    /// unclaimed.
    /// </summary>
    private static bool IsClaimed(QuestsSetState set, int chest) => set.ClaimedRewards.ElementAtOrDefault(chest);

    private void UpdateChests()
    {
        if (m_currentQuestState is not { } set || Quests?.GetQuestSetData(set.SetId) is not { } data)
            return;

        // The layout and the configuration may differ in number; only chests that both have are
        // shown, and the rest are hidden.
        int reached = CountExp(), target = -1, count = Math.Min(m_chests.Count, data.RewardsByQuestsCount.Count);
        for (int i = 0; i < m_chests.Count; i++)
            m_chests[i].obj.SetActive(i < count);
        for (int i = 0; i < count; i++)
        {
            int threshold = data.RewardsByQuestsCount[i].count;
            bool isClaimed = IsClaimed(set, i);
            m_chests[i].Show(threshold, isClaimed, canOpen: !isClaimed && reached >= threshold, isClaimed ? CLAIMED_ALPHA : 1);
            // Picks the first unclaimed chest at or above the count. One already passed but not
            // yet opened is left out, or the bar would stop at it. At an exact hit the chest is
            // still the target, and the bar ends right at its place.
            if (target < 0 && !isClaimed && threshold >= reached)
                target = i;
        }

        m_experience.text = Figures.Short(reached);
        List<(float, int)> places =
            [.. m_chests.Take(count).Select((chest, i) => (chest.progressPositionClamped01, data.RewardsByQuestsCount[i].count))];
        m_experienceBar.SetValue(GetBarValue(places, target, reached));
    }

    /// <summary>
    /// A chest not yet reached opens too, and its window shows what is lacking. A claimed one
    /// doesn't.
    /// </summary>
    private void OpenChest(int index)
    {
        if (m_currentQuestState is not { SetId: var setId } set || index < 0 || IsClaimed(set, index)
            || Quests?.GetQuestSetData(setId)?.RewardsByQuestsCount.ElementAtOrDefault(index) is not { } reward)
            return;

        ModalWindowManager.Instance.AddModalTask<QuestSetChestWindow>(window =>
        {
            window.Items = reward.items;
            window.Init(CountExp(), reward.count, m_resourceIcon?.spriteName);
            window.OnTake = () => TakeChest(setId, index);
        });
    }

    /// <summary>Reads everything again: two presses open two pop-ups, and a season may have ended behind them.</summary>
    private void TakeChest(int setId, int index)
    {
        if (FindState(setId) is not { } set || IsClaimed(set, index)
            || Quests?.GetQuestSetData(setId)?.RewardsByQuestsCount.ElementAtOrDefault(index) is not { } reward
                || CountExp() < reward.count)
            return;

        // Fills the gap up to the chest: taking index 2 from an empty list leaves false, false,
        // true.
        while (set.ClaimedRewards.Count <= index)
            set.ClaimedRewards.Add(false);
        set.ClaimedRewards[index] = true;
        GiftClaim.Pay(reward.items);
        // Comes after both the mark and the payout, so that the commit covers the two together.
        DataSync.CommitAll();
        UpdateContent();
        EventManager.SendBattlePassChestOpen(reward.items, setId, index);
        EventManager.SendRouletteSpinCurrencyReceived(EventManager.RouletteCurrencySource.Quests, reward.items);
    }

    /// <summary>One chest of the set. It rocks while it can be opened.</summary>
    public sealed class Chest : Form
    {
        [Serialize] private UIButton2 m_button = null!;
        [Serialize] private SceneObject m_checkmark = null!, m_notification = null!;
        [Serialize] private UILabel m_threshold = null!;
        [Serialize] private Sprite m_sprite = null!;

        /// <summary>Where it stands along the bar.</summary>
        [Serialize] public float progressPositionClamped01;

        public UIButton2 Button => m_button;

        public void Show(int threshold, bool isClaimed, bool canOpen, float alpha)
        {
            m_threshold.text = Figures.Short(threshold);
            m_checkmark.SetActive(isClaimed);
            m_notification.SetActive(canOpen);
            // The animation must be set back explicitly, or a chest that was rocking when it was
            // taken would go on or stop at a slant.
            if (canOpen)
                PlayAnimation(Event.Custom1, recursive: false);
            else
                SampleAnimation(Event.Custom1, SampleMethod.FirstFrame, recursive: false);
            m_sprite.alpha = alpha;
        }
    }
}
