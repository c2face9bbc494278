namespace Game.UI;

/// <summary>A badge that counts things to do, or only says that something waits. It hides at none.</summary>
public class NotificationWidget : Form
{
    private const string SIGN = "!";

    [Serialize] private UILabel? m_label;

    public void SetValue(int value)
    {
        if (value > 0)
            UIHelper.SetTextIfNotNull(m_label, value);
        obj.SetActive(value > 0);
    }

    /// <summary>Where nothing is counted, a "1" would be taken for the number of things that wait.</summary>
    public void SetValue(bool isWaiting)
    {
        if (isWaiting)
            UIHelper.SetTextIfNotNull(m_label, SIGN);
        obj.SetActive(isWaiting);
    }
}
