/*
 * Shows the gold waiting to be collected and a countdown to the next income, both read from
 * SubscriptionStates. UpdateContent draws the whole element, while the daily ticks refresh only
 * the next income. A claim runs as a routine that collects first, redraws, and then plays the
 * effect under a blocking window.
 */
namespace Game.UI;

/// <summary>What the subscriptions have paid since the last claim, and when they pay next.</summary>
public sealed class ActiveSubscriptionElement : Form
{
    [Serialize] private Form m_iconPulse = null!;

    /// <summary>The claimed amount, which flies up from where it stood.</summary>
    [Serialize] private Form m_subscriptionIncome = null!;
    [Serialize] private UILabel m_subscriptionIncomeText = null!;
    [Serialize] private Sprite m_icon = null!;
    [Serialize] private UILabel m_collectedGoldAmount = null!, m_nextIncomeTimer = null!;

    /// <summary>The timer with its caption. What has ended may still have gold to collect, but promises no more.</summary>
    [Serialize] private SceneObject m_nextIncome = null!;
    [Serialize] private UIButton2 m_collectButton = null!;

    private static SubscriptionStates State => SubscriptionStates.Instance;

    public void UpdateContent()
    {
        int gold = State.CollectedGoldAmount;
        m_collectedGoldAmount.text = $"{Figures.Grouped(gold)}[Symbol_GoldHighres]";
        UpdateNextIncome();
        m_collectButton.isEnabled = gold > 0;
    }

    public void ClaimCollectedGold() => PlayClaimEffect();

    /// <summary>
    /// The routine runs on the task manager's host rather than on this element, so it can reach its
    /// cleanup even if the element goes away during the effect.
    /// </summary>
    public void PlayClaimEffect() => TaskManager.Instance.Host.StartRoutine(ClaimEffect());

    protected override void OnInit()
    {
        m_collectButton.OnAction = ClaimCollectedGold;
        m_subscriptionIncome.obj.SetActive(false);
    }

    protected override void OnEnabled() => Listen(() => TimerManager.Handlers.AppendTickHandler(Source.DailyLogic, OnTick),
        () => TimerManager.Handlers.RemoveTickHandler(Source.DailyLogic, OnTick));

    private void OnTick(string id) => UpdateNextIncome();

    private void UpdateNextIncome()
    {
        m_nextIncome.SetActive(State.ActiveCount > 0);
        // The count and the list are both checked, since the first entry supplies the icon and the
        // time. Without one the timer reads as zero.
        if (State.ActiveCount < 1 || State.List.FirstOrDefault() is not { } subscription)
        {
            m_nextIncomeTimer.text = TimeFormatter.GetTimerString(0);
            return;
        }

        if (GeneralData.Current.IAPStore.GetSlotBySlotId(subscription.IAPStoreSlotId) is IAPStoreRegularSlot { IconStr: { } icon })
            m_icon.ShowIfAny(SpriteAsset.Find("store_items/" + icon));
        // Clamping comes before the cast: an income 5 seconds overdue gives 0, and a span of more
        // than int.MaxValue seconds is cut to that limit instead of overflowing.
        m_nextIncomeTimer.text = TimeFormatter.GetTimerString((int)Math.Clamp(subscription.NextIncome.TotalSeconds, 0, int.MaxValue));
    }

    /// <summary>Pays first: who leaves while it still shines has his gold.</summary>
    private IEnumerator ClaimEffect()
    {
        // Must be read before the claim, because UpdateContent then rewrites this label with what
        // is left to collect.
        string amount = m_collectedGoldAmount.text;
        var blocker = new WindowTask<ColliderWindow>();
        blocker.Run();
        try
        {
            State.ClaimCollectedItems();
            UpdateContent();
            m_iconPulse.PlayAnimation(Event.Custom2);
            m_subscriptionIncomeText.text = amount;
            m_subscriptionIncome.obj.SetActive(true);
            // The animation call returns the time to wait, so the income label stays visible for
            // as long as the animation lasts.
            yield return Wait.RealSeconds(m_subscriptionIncome.PlayAnimation(Event.Custom2));
        }
        finally
        {
            // The label may have been destroyed during the wait, hence the Alive check. The
            // blocker has to be stopped regardless, or it would stay up.
            m_subscriptionIncome.Alive()?.obj.SetActive(false);
            blocker.Stop();
        }
    }
}
