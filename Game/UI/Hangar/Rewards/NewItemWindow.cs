namespace Game.UI;

/// <summary>Presents a reward. Mostly that is granted already; a claim for Fuel grants it here.</summary>
public sealed class NewItemWindow : Window
{
    private const string USUAL_TITLE = "Common_Reward";

    /// <summary>Comes once, whatever the player watches.</summary>
    private const int NEVER_DOUBLED_ID = 28249;

    /// <summary>Newcomers have no choice to make here.</summary>
    private const int LAST_LEVEL_OF_NEWCOMERS = 2;

    // From how many cards on, which is also how many stand in a line, and the room for each. Fewer than the second stand in one line.
    private static readonly (int Items, int CellWidth)[] s_gridSettings = [(1, 240), (4, 200), (6, 160)];

    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<ItemWidget> m_items = [];
    [Serialize] private Table m_grid = null!;
    [Serialize] private UIButton2 m_nextButton = null!;
    [Serialize] private UIButton2 m_adsButton = null!;
    [Serialize] private UIButton2 m_nextButtonForNewPlayers = null!;
    [Serialize] private SceneObject m_silver = null!;
    [Serialize] private UILabel m_silverLabel = null!;
    [Serialize] private SceneObject m_experience = null!;
    [Serialize] private UILabel m_experienceLabel = null!;
    [Serialize] private UIButton2 m_energyClaimButton = null!;
    [Serialize] private UILabel m_energyValue = null!;

    private List<SecureItemPack> m_reward = [];

    /// <summary>Which advertisement doubles the reward.</summary>
    public GameAds.Type AdsType { get; set; } = GameAds.Type.Radar;

    public string TitleLocalizationKey { get; set; } = USUAL_TITLE;

    /// <summary>Copied when set, as doubling changes it. <see cref="OnClose"/> still finds the reward here.</summary>
    public List<SecureItemPack> Items
    {
        get => m_reward;
        set => m_reward = value.ConvertAll(pack => pack.Clone());
    }

    public int SilverCount { get; set; }
    public int ExperiencePoints { get; set; }
    public bool CanWatchAds { get; set; }

    /// <summary>The reward is granted here, and costs <see cref="RequiredEnergyForClaim"/>.</summary>
    public bool ClaimRequiresEnergy { get; set; }

    public int RequiredEnergyForClaim { get; set; }

    /// <summary>Called when an advertisement has doubled <see cref="Items"/>: whoever quits now has earned the second half.</summary>
    public Action? OnDoubled { get; set; }

    /// <summary>Called once, when the player goes on, claims, or turns the claim down.</summary>
    public Action? OnClose { get; set; }

    public Action? OnSuccessfulClaim { get; set; }

    internal static (int Columns, int CellWidth) GridFor(int count)
    {
        int layout = Math.Max(Array.FindLastIndex(s_gridSettings, grid => grid.Items <= count), 0);
        return (layout == 0 ? Math.Max(count, 1) : s_gridSettings[layout].Items, s_gridSettings[layout].CellWidth);
    }

    protected override void OnInit()
    {
        m_nextButton.OnAction = m_nextButtonForNewPlayers.OnAction = Continue;
        m_adsButton.OnAction = WatchAdvertisement;
        m_energyClaimButton.OnAction = Claim;
        BindInputEvent(InputEvent.Next, GoOn);
        BindInputEvent(InputEvent.ButtonBack, GoOn);
        OnBackgroundClick(() =>
        {
            if (ClaimRequiresEnergy)
                Leave();
        });
    }

    protected override void OnShow()
    {
        bool isNewcomer = PlayerData.Current.Level <= LAST_LEVEL_OF_NEWCOMERS, isGranted = !ClaimRequiresEnergy;
        (m_grid.columns, int width) = GridFor(m_reward.Count);
        m_grid.cell = new Vector2(width, 0);
        UIHelper.InitWidgets(m_items, m_reward.Count);
        m_adsButton.isEnabled = true;
        m_adsButton.obj.SetActive(!isNewcomer && CanWatchAds && isGranted);
        m_nextButton.obj.SetActive(!isNewcomer && isGranted);
        m_nextButtonForNewPlayers.obj.SetActive(isNewcomer && isGranted);
        m_energyClaimButton.obj.SetActive(ClaimRequiresEnergy);
        m_silver.SetActive(SilverCount > 0);
        m_experience.SetActive(ExperiencePoints > 0);
    }

    protected override void OnFill()
    {
        m_title.SetTextById(TitleLocalizationKey);
        m_silverLabel.text = Figures.Grouped(SilverCount);
        m_experienceLabel.text = Figures.Grouped(ExperiencePoints);
        m_energyValue.text = Figures.Grouped(RequiredEnergyForClaim);
        UIHelper.SetItems(m_items, m_reward);
    }

    protected override void OnHide()
    {
        ClaimRequiresEnergy = false;
        RequiredEnergyForClaim = 0;
    }

    // Also when the game has closed it: the next opener would pay out what this one had promised.
    protected override void OnAfterHide()
    {
        TitleLocalizationKey = USUAL_TITLE;
        AdsType = GameAds.Type.Radar;
        m_reward = [];
        CanWatchAds = false;
        SilverCount = 0;
        ExperiencePoints = 0;
        OnDoubled = null;
        OnClose = null;
        OnSuccessfulClaim = null;
    }

    [Sample]
    private static void OneItem(NewItemWindow window) => Fill(window, 1);

    [Sample]
    private static void FourItems(NewItemWindow window)
    {
        Fill(window, 4);
        PlayerData.Current.Level = Math.Max(PlayerData.Current.Level, LAST_LEVEL_OF_NEWCOMERS + 1);
        window.CanWatchAds = true;
        window.SilverCount = 12_500;
        window.ExperiencePoints = 340;
    }

    [Sample]
    private static void SevenItems(NewItemWindow window) => Fill(window, 7);

    [Sample]
    private static void ForFuel(NewItemWindow window)
    {
        Fill(window, 3);
        window.ClaimRequiresEnergy = true;
        window.RequiredEnergyForClaim = 12;
    }

    private static void Fill(NewItemWindow window, int count)
    {
        List<SecureItemPack> rewards = [.. SampleBattles.Rewards()];
        window.Items = [.. Enumerable.Range(0, count).Select(i => rewards[i % rewards.Count])];
    }

    private void Leave()
    {
        // First the answer, since hiding forgets what it reads.
        Action? onClose = OnClose;
        OnClose = null;
        Guard(onClose);
        Hide();
    }

    /// <summary>For keys, which don't spend.</summary>
    private void GoOn()
    {
        if (ClaimRequiresEnergy)
            Leave();
        else
            Continue();
    }

    private void Continue()
    {
        EventManager.SendNewPlayerAction("new_item_window_continue");
        Leave();
    }

    private void WatchAdvertisement()
    {
        EventManager.SendNewPlayerAction("new_item_window_watch_ads");
        if (AdsType == GameAds.Type.Radar)
        {
            // Pays by itself, so only the cards follow.
            TrophiesState.Instance.WatchVideoAd(result =>
            {
                if (result == AdsShowResult.Finished)
                    ShowDoubled(pack => pack.Id != NEVER_DOUBLED_ID);
                m_adsButton.isEnabled = false;
            });
            return;
        }

        GameCore.Ads?.Process(
            AdsType,
            result =>
            {
                if (result != AdsShowResult.Finished)
                    return;

                ShowDoubled(_ => true);
                m_reward.ForEach(pack => pack.Count *= 2);
                m_adsButton.isEnabled = false;
                Guard(OnDoubled);
            },
            reward: []);
    }

    private void ShowDoubled(Predicate<SecureItemPack> isDoubled)
    {
        foreach ((ItemWidget card, SecureItemPack pack) in m_items.Zip(m_reward))
        {
            if (!isDoubled(pack))
                continue;

            card.SetContent(pack.Id, pack.Count * 2);
            card.PlayAnimation(Event.Custom1);
        }

        SoundManager.Instance.PlaySoundOneShot(SoundType.Battle_RewardX2);
    }

    private void Claim()
    {
        // Hiding forgets them, and whoever is told of it may open this window anew.
        int price = RequiredEnergyForClaim;
        List<SecureItemPack> reward = m_reward;
        Action? onClaim = OnSuccessfulClaim;
        Inventory inventory = PlayerData.Current.Inventory;
        if (price <= 0)
            return;

        if (inventory.GetResource(CurrencyType.Stamina) < price)
        {
            TaskManager.Instance.Host.StartRoutine(OfferFuel());
            return;
        }

        EventManager.SendNewPlayerAction("new_item_window_continue");
        inventory.ReduceResource(CurrencyType.Stamina, price);
        GiftClaim.Pay(reward);
        if (reward.Find(pack => pack.Id == CurrencyStorage.Const.TeamExpId_Tooltip) is { } experience)
            PlayerData.Current.AddExperience(experience.Count);
        DataSync.CommitAll();
        Leave();
        onClaim?.Invoke();
    }

    /// <summary>
    /// The offer is a page, which this pop-up would cover. The reward comes back when that has closed: only then can it be turned down.
    /// </summary>
    private IEnumerator OfferFuel()
    {
        List<SecureItemPack> reward = m_reward;
        int price = RequiredEnergyForClaim;
        string title = TitleLocalizationKey;
        Action? onClose = OnClose;
        Action? onClaim = OnSuccessfulClaim;
        OnClose = null;
        OnSuccessfulClaim = null;
        Hide();
        UIHelper.ShowStaminaOffer(notEnough: true);
        var pages = WindowStack.Create();
        while (WindowStack.Instance == pages && pages.Contains(typeof(StaminaPurchaseWindow)))
            yield return null;

        // Whoever has gone elsewhere meanwhile has left the find where it is.
        if (WindowStack.Instance != pages)
        {
            onClose?.Invoke();
            yield break;
        }

        ModalWindowManager.Instance.AddModalTask<NewItemWindow>(window =>
        {
            window.Items = reward;
            window.TitleLocalizationKey = title;
            window.CanWatchAds = false;
            window.ClaimRequiresEnergy = true;
            window.RequiredEnergyForClaim = price;
            window.OnClose = onClose;
            window.OnSuccessfulClaim = onClaim;
        });
    }
}
