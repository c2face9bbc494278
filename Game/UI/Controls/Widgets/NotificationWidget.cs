namespace Game.UI;

/// <summary>A badge that counts things to do, and hides at none.</summary>
public class NotificationWidget : Form
{
    [Serialize] private UILabel? m_label;

    public void SetValue(int value)
    {
        if (value > 0)
            UIHelper.SetTextIfNotNull(m_label, value);
        obj.SetActive(value > 0);
    }
}
