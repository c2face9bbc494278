namespace Game.UI;

/// <summary>Puts a lock before the title of a feature that the player's level doesn't open yet.</summary>
public sealed class UILabelLevelLockDrawer : Component
{
    [Serialize] private UILabel m_label = null!;

    /// <summary>By default the key that the label was written with.</summary>
    [Serialize] private string m_titleLocalizationKey = "";

    /// <param name="requiredLevel">Any one of them opens the feature.</param>
    public void SetLock(params int[] requiredLevel)
    {
        if (m_titleLocalizationKey.Length == 0)
        {
            m_label.CheckLocKey();
            m_titleLocalizationKey = m_label.LocalizationKey;
        }

        m_label.text = (PlayerData.Current.Level < requiredLevel.Min() ? "[Symbol_Lock] " : "")
            + TextStorage.GetText(m_titleLocalizationKey);
    }
}
