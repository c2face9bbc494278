namespace Game.UI;

/// <summary>The tab of one wave or fleet among several.</summary>
public sealed class NumberedCheckbox : UICheckbox
{
    [Serialize] private UILabel m_number = null!;

    /// <summary>Takes the number; without it the tab shows the bare number.</summary>
    [Serialize] private string m_captionKey = "";

    /// <summary>Shows a tab for each of several fleets, and none for a single one.</summary>
    public static void Show(List<NumberedCheckbox> tabs, int count, int chosen, Action<int> onSelect)
    {
        UIHelper.InitWidgets(tabs, count > 1 ? count : 0, (i, tab) => tab.Setup(i, onSelect));
        Check(tabs, chosen);
    }

    /// <summary>Checks one of the tabs without telling anybody.</summary>
    public static void Check(IReadOnlyList<NumberedCheckbox> tabs, int index)
    {
        for (int i = 0; i < tabs.Count; i++)
            tabs[i].setChecked(i == index, false);
    }

    /// <param name="onSelect">Hears of the player's clicks only.</param>
    public void Setup(int index, Action<int> onSelect)
    {
        if (m_captionKey == "")
            m_number.text = Figures.Grouped(index + 1);
        else
            m_number.SetTextById(m_captionKey, index + 1);
        onStateChange = (isOn, source) =>
        {
            if (isOn && source == Source.Click)
                onSelect(index);
        };
    }
}
