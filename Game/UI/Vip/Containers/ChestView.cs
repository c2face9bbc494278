namespace Game.UI;

/// <summary>The way to a chest's sure prizes: a bar with a marker for each, how far the player is, and what comes next.</summary>
[Serialize]
public sealed class ChestView
{
    public UISlicedProgressBar m_progressBar = null!;
    public UILabel m_progressBarText = null!;
    public UILabel m_rewardDescription = null!;
    public UILabel m_description = null!;

    /// <summary>Stands there in place of the bar when the configuration hides it.</summary>
    public UILabel m_description2 = null!;
    public List<EventContainerRewardWidget> m_rewardsList = [];

    private int m_placedCount, m_placedWidth;

    /// <summary>The filled share of the bar. Each prize owns an equal part of it, whatever its distance.</summary>
    public static float GetProgress(ContainerConfig config, int purchaseCount)
    {
        List<ContainerConfig.ItemDropData> steps = config.PremiumDropList;
        int index = config.GetShownPremiumStep(purchaseCount);
        int start = index == 0 ? 0 : steps[index - 1].MinPurchaces;
        int done = Math.Max(config.GetPurchasesForLastPremiumDone(purchaseCount) - start, 0);
        int length = Math.Max(steps[index].MinPurchaces - start, 1);
        return Mathf.Clamp01((index + (float)done / length) / steps.Count);
    }

    /// <param name="heroTicketData">The ship that the chest praises; null when its prize is something else.</param>
    public void SetContent(ContainerConfig config, HeroTicketData? heroTicketData, ContainerPosition containerPosition)
    {
        int purchaseCount = Containers.Instance.GetState(containerPosition, ignoreEvents: false).PurchaseCount;
        List<ContainerConfig.ItemDropData> steps = config.PremiumDropList;
        for (int i = 0; i < m_rewardsList.Count; i++)
        {
            m_rewardsList[i].obj.SetActive(i < steps.Count && !config.HideProgressBar);
            if (i < steps.Count)
                m_rewardsList[i].SetContent(steps[i].ItemId, steps[i].ItemCount, steps[i].MinPurchaces);
        }

        m_progressBarText.obj.SetActive(steps.Count > 0 && !config.HideProgressBar);
        m_description.obj.SetActive(steps.Count > 0);
        if (steps.Count == 0)
            return;

        m_description.text = ContainerWidget.ParseDescription(config.GetDescription(), heroTicketData?.Name);
        m_progressBar.obj.SetActive(!config.HideProgressBar);
        m_description2.obj.SetActive(config.HideProgressBar);
        m_description2.text = config.Description2.GetStringForCurrentLanguage();
        m_progressBar.SetValue(GetProgress(config, purchaseCount));
        m_progressBarText.text = Figures.Text($"{config.GetPurchasesForLastPremiumDone(purchaseCount)}/{steps[^1].MinPurchaces}");
        DescribeNext(config, purchaseCount);
        PlaceMarkers(steps.Count);
    }

    /// <summary>Each frame: the bar has no width before it is first shown, and another one after the window's shape has changed.</summary>
    public void FollowBar()
    {
        if (m_placedCount > 0 && m_placedWidth != m_progressBar.width)
            PlaceMarkers(m_placedCount);
    }

    /// <summary>The last prize stands at the bar's right end.</summary>
    private void PlaceMarkers(int count)
    {
        Vector3 bar = m_progressBar.transform.localPosition;
        int width = m_progressBar.width;
        m_placedCount = count;
        m_placedWidth = width;
        for (int i = 0; i < count; i++)
        {
            if (count - 1 - i < m_rewardsList.Count)
                m_rewardsList[count - 1 - i].transform.localPosition = new Vector3(bar.x + width * 0.5f - width / count * i, bar.y, bar.z);
        }
    }

    private void DescribeNext(ContainerConfig config, int purchaseCount)
    {
        int index = config.GetShownPremiumStep(purchaseCount);
        m_rewardDescription.text = EventContainerTooltipWindow.Describe(
            config.PremiumDropList[index].MinPurchaces, config.GetPremiumItemId(purchaseCount), config.GetPremiumItemCount(purchaseCount));
    }
}
