/*
 * Shows the rewards of an inferno victory and lets the player multiply them for a key. Multiply
 * books the extra items, takes the key and keeps the multiplied list in m_SecureItems, which Fill
 * prefers over the plain rewards when the page is shown again. Both that list and the mark of the
 * press belong to one battle, and ForgetBattle clears them together when the player leaves.
 */
namespace Game.UI;

/// <summary>A victory in the inferno event, whose rewards one key multiplies, once for each battle.</summary>
public sealed class InfernoVictoryDebriefingWindow : DebriefingWindow
{
    private const int FACTOR = 20;
    private const int PRICE = 1;

    [Serialize] private UIButton2 m_increaseRewardButton = null!;
    [Serialize] private PriceLabel m_eventCurrencyPrice = null!;
    [Serialize] private UILabel m_eventCurrencyAmount = null!;

    // Both outlast a visit to the statistics.
    private List<IItemPack>? m_SecureItems;
    private bool m_isX20ButtonWasPressed;

    public override UILocation AttachedLocation => UILocation.DebriefVictory;
    protected override string ContinueAction => "harlender_debriefing_win_continue";
    protected override string StatisticsAction => "harlender_debriefing_win_statistics";
    protected override bool OffersRecording => false;

    /// <summary>
    /// Without a working copy of the player there are 0 keys, which disables the button.
    /// </summary>
    private static int Keys => PlayerData.WorkingCopy?.Inventory.GetResource(CurrencyType.InfernoKey) ?? 0;

    internal override void ForgetBattle()
    {
        m_SecureItems = null;
        m_isX20ButtonWasPressed = false;
    }

    protected override void OnInit()
    {
        base.OnInit();
        m_increaseRewardButton.OnAction = Multiply;
    }

    protected override void Fill()
    {
        ShowRewards(m_SecureItems ?? RewardItems);
        m_increaseRewardButton.isEnabled = Keys >= PRICE && !m_isX20ButtonWasPressed;
        ShowKeys();
        Listen(() => Inventory.OnChanged += ShowKeys, () => Inventory.OnChanged -= ShowKeys);
    }

    protected override void Leave()
    {
        ForgetBattle();
        ReturnFromBattle();
    }

    [Sample]
    private static void WithKeys(InfernoVictoryDebriefingWindow window)
    {
        window.BattleResult = SampleBattles.Result(BattleType.Inferno);
        // Keys are handed out only before the press, so a second filling of the sample keeps the
        // count that the purchase left.
        if (!window.m_isX20ButtonWasPressed)
            PlayerData.Current.Inventory.SetResource(CurrencyType.InfernoKey, 3);
    }

    private void ShowKeys()
    {
        m_eventCurrencyAmount.text = Figures.Grouped(Keys);
        m_eventCurrencyPrice.Show(TextStorage.GetText("SpaceVictoryDebriefingWindow_Price", PRICE), canPay: Keys >= PRICE);
    }

    private void Multiply()
    {
        Report("debriefing_press_x20_button");
        // Checked again at the press, because the number of keys may have changed since Fill
        // enabled the button.
        if (Keys >= PRICE && !m_isX20ButtonWasPressed)
        {
            Inventory inventory = PlayerData.Current.Inventory;
            // Only 19 times the reward is added, while the cards show 20 times: the plain reward
            // counts as already received. For 25 gold, 475 are added and 500 shown. The commit
            // comes after both changes, so the items and the key go together.
            inventory.AddRange(Times(FACTOR - 1));
            inventory.ReduceResource(CurrencyType.InfernoKey, PRICE);
            DataSync.CommitAll();
            m_rewards!.Show(m_SecureItems = Times(FACTOR));
            SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RewardX2);
        }

        m_increaseRewardButton.isEnabled = false;
        m_isX20ButtonWasPressed = true;
    }

    /// <summary>
    /// Builds new packs and leaves RewardItems as they are, so each factor applies to the plain
    /// counts. The product is taken as a long and capped: 200,000,000 times 20 gives int.MaxValue
    /// instead of overflowing.
    /// </summary>
    private List<IItemPack> Times(int factor) =>
        [.. RewardItems.Select(pack => new ItemPack(pack.Id, (int)Math.Min(int.MaxValue, (long)pack.Count * factor)))];
}
