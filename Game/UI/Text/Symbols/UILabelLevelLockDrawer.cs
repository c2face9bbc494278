namespace Game.UI;

/// <summary>Puts a lock before the title of a feature that the player's level doesn't open yet.</summary>
public sealed class UILabelLevelLockDrawer : Component
{
    /// <summary>The blank doesn't break, since the lock would look lost on a line of its own.</summary>
    private const string LOCK = "[Symbol_Lock]\u00A0";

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

        m_label.text = GetTitle(m_titleLocalizationKey, requiredLevel);
    }

    /// <summary>The title, with a lock before it while the player's level is below them all.</summary>
    internal static string GetTitle(string titleKey, int[] requiredLevel) =>
        (PlayerData.Current.Level < requiredLevel.Min() ? LOCK : "") + TextStorage.GetText(titleKey);
}
