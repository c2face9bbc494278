/*
 * Draws one tier of an episode's reward quests and lets the player claim it or go to the shop for
 * what is lacking. SetData stores the quest set and the tier, and Chain and State then look up the
 * quest's definition and the player's progress by that same index, so both lists must be in the
 * same order. UpdateUIState turns them into text, buttons and reward cards. Claiming changes the
 * state and then draws it again.
 */
namespace Game.UI;

/// <summary>The ladder of one difficulty: how far it has been climbed, and what the next step pays.</summary>
public sealed class CampaignProgressRewardElement : Component
{
    /// <summary>
    /// Hexadecimal red, green and blue without a hash sign, as the colour tag in GetProgressText
    /// takes it.
    /// </summary>
    public const string CLAIMED_REWARD_COLOR = "50CF56";
    public const string UNACHIEVED_REWARD_COLOR = "F33D00";

    /// <summary>
    /// The index is the tier, from 0 to 2. This and the three arrays below are read with the same
    /// index in SetData, so they must keep the same length and order.
    /// </summary>
    public static readonly string[] RewardsRarityTranslationKeys =
    [
        "CampaignProgressRewardsWindow_NormalReward",
        "CampaignProgressRewardsWindow_EliteReward",
        "CampaignProgressRewardsWindow_HeroicReward",
    ];

    public static readonly string[] RewardsRarityIconNames = ["difficulty_normal", "difficulty_hard", "difficulty_legend"];
    public static readonly string[] RewardsRarityStarIconNames = ["star_normal_mode", "star_hardcore_mode", "star_veteran_mode_2"];

    /// <summary>
    /// The alpha of 128 / 255 leaves the frame about half transparent.
    /// </summary>
    public static readonly Color[] RewardsRarityFrameColors =
    [
        new(13 / 255f, 144 / 255f, 212 / 255f, 128 / 255f),
        new(1, 108 / 255f, 0, 128 / 255f),
        new(225 / 255f, 32 / 255f, 18 / 255f, 128 / 255f),
    ];

    [Serialize] private UILabel m_rewardRarity = null!, m_progress = null!, m_claimedLabel = null!;
    [Serialize] private UIButton2 m_claimButton = null!, m_processButton = null!, m_disabledClaimButton = null!;
    [Serialize] private Sprite m_backgroundSprite = null!, m_rewardRaritySprite = null!, m_starSprite = null!, m_shipRewardSprite = null!;
    [Serialize] private SceneObject m_singleRewardContainer = null!, m_multipleRewardsContainer = null!;
    [Serialize] private BattlepassRewardWidget m_singleRewardWidget = null!, m_multipleRewardWidgetBlueprint = null!;
    [Serialize] private BattlepassRewardWidget m_multipleRewardWidgetItem1 = null!, m_multipleRewardWidgetItem2 = null!;

    private CampaignProgressQuest? currentData;
    private int rarityIndex;

    /// <summary>
    /// Searched anew at each call rather than kept, so a state that has been replaced in the list
    /// is picked up. It is null when no set matches.
    /// </summary>
    public QuestsSetState? CurrentQuestState => QuestStates.Instance?.QuestSets.Find(set => set.SetId == currentData?.CampaignId);

    /// <summary>What is lacking is on sale now.</summary>
    public bool EnableProcessButton =>
        Chain?.Condition is { ProcessButtonDestinationValue: ProcessButtonDestinationEnum.Windows_Shop_Gold } condition
        && ProcessButtonActions.GetParamFromCondition(condition.CommonParam1, out int offerId)
        && VIPStore.CanOpenOffer(offerId, out _, out _);

    private QuestChain? Chain => currentData?.Quests.ElementAtOrDefault(rarityIndex);
    private QuestsChainState? State => CurrentQuestState?.QuestsChainStates.ElementAtOrDefault(rarityIndex);

    public void SetData(CampaignProgressQuest set, int tier)
    {
        // Both fields must be set before UpdateUIState, which reads them through Chain and State.
        currentData = set;
        rarityIndex = tier;
        UpdateUIState();
        m_rewardRarity.SetTextById(RewardsRarityTranslationKeys[tier]);
        m_backgroundSprite.color = RewardsRarityFrameColors[tier];
        SetIcon(m_rewardRaritySprite, RewardsRarityIconNames[tier]);
        SetIcon(m_starSprite, RewardsRarityStarIconNames[tier]);
    }

    public void UpdateUIState()
    {
        // With either half missing the widget stays as it was last drawn.
        if (Chain is not { } chain || State is not { } state)
            return;

        bool isCompleted = state.IsCompleted();
        bool canClaim = state.CanClaim();
        // A finished chain shows its last goal, so that its count and rewards stay on view. If
        // there is no goal, the text counts up to 0.
        QuestGoal? goal = isCompleted ? chain.Goals.LastOrDefault() : state.GetCurrentGoal();
        string progress = GetProgressText(state.Count, goal?.Count ?? 0, isCompleted || canClaim);
        m_progress.text = $"{chain.Description.GetStringForCurrentLanguage()} {progress}";
        // An open chain is one neither finished nor ready to claim. It shows the shop button if
        // the lacking item is on sale, else the disabled claim button; the other two cases show
        // the claim button or the claimed label.
        bool canProcess = EnableProcessButton, isOpen = !isCompleted && !canClaim;
        m_claimButton.obj.SetActive(canClaim);
        m_disabledClaimButton.obj.SetActive(isOpen && !canProcess);
        m_processButton.obj.SetActive(isOpen && canProcess);
        m_claimedLabel.obj.SetActive(isCompleted);
        ShowRewards(state.GetGoalRewards(goal));
    }

    public void ClaimReward()
    {
        // The claim is passed as a delegate, so that ShipCollectedWindow can watch for a ship
        // among what it brings. State is looked up when the delegate runs, and a missing one
        // claims nothing.
        ShipCollectedWindow.ObserveShipCollection(() => State?.Claim());
        UpdateUIState();
    }

    public void ProcessAction()
    {
        // Checked again on the press, because the offer may have closed since the button was
        // drawn. A true result also proves that Chain and its Condition aren't null, which the
        // line below relies on.
        if (EnableProcessButton)
            Chain!.Condition!.BeginTransition();
        else
            KzLog.Error("Button was pressed but should be disabled!");
    }

    protected override void OnWake()
    {
        m_claimButton.OnAction = ClaimReward;
        m_processButton.OnAction = ProcessAction;
        // This button is there to be seen, not pressed: it stands in the claim button's place
        // while the goal is still open.
        m_disabledClaimButton.isEnabled = false;
    }

    /// <summary>Green once it is reached; until then what has been counted is red.</summary>
    private static string GetProgressText(long count, int goal, bool isReached) => isReached
        ? Figures.Text($"[{CLAIMED_REWARD_COLOR}]{count}/{goal}[-]")
        : Figures.Text($"[{UNACHIEVED_REWARD_COLOR}]{count}[-]/{goal}");

    private static void SetIcon(Sprite sprite, string icon)
    {
        // If no atlas has the icon, the sprite keeps the picture it had.
        if (UIResourcesContainer.TryGetMainAtlasForIcon(icon, out Atlas? atlas))
        {
            sprite.atlas = atlas;
            sprite.spriteName = icon;
        }
    }

    private static void ShowReward(BattlepassRewardWidget card, SecureItemPack? pack)
    {
        card.obj.SetActive(pack is not null);
        if (pack is not null)
            card.UpdateContent(pack);
    }

    private void ShowRewards(List<SecureItemPack> rewards)
    {
        // An empty list counts as multiple, and then the three cards below are hidden one by one.
        m_singleRewardContainer.SetActive(rewards.Count == 1);
        m_multipleRewardsContainer.SetActive(rewards.Count != 1);
        if (rewards is [var only])
        {
            m_singleRewardWidget.UpdateContent(only);
            // A name from OriginalHeroNames goes before the name in the item's data.
            m_shipRewardSprite.ShowIcon(OriginalHeroNames.TryGetName(only.Id, out string? name) ? name : only.ItemData?.Name);
            return;
        }

        // The first blueprint has a card of its own, and the rest keep their order: from item A, a
        // blueprint and item B, the blueprint card is filled, then A and B. Without a blueprint
        // nothing is filtered out and its card is hidden.
        SecureItemPack? blueprint = rewards.Find(pack => pack.ItemData is { IsBlueprint: true });
        List<SecureItemPack> others = rewards.FindAll(pack => pack != blueprint);
        ShowReward(m_multipleRewardWidgetBlueprint, blueprint);
        ShowReward(m_multipleRewardWidgetItem1, others.ElementAtOrDefault(0));
        ShowReward(m_multipleRewardWidgetItem2, others.ElementAtOrDefault(1));
    }
}
