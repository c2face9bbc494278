/*
 * Fills the groups of the leaderboards window and the boards to choose in them. A category shows
 * its caption and hands each of the given boards to an element, which keeps the board's type and
 * data for whoever handles the choice. Both levels take their captions from GetCaption, so a board
 * that the game has no text for still gets the one served with it.
 */
namespace Game.UI;

/// <summary>A group of boards in the leaderboards window.</summary>
public sealed class LeaderboardCategory : Form
{
    [Serialize] private UILabel m_caption = null!;

    /// <summary>The first is the template of the others.</summary>
    [Serialize] public List<LeaderboardSubCategory> elements = [];

    public LeaderboardsCategory? currentData { get; private set; }

    /// <summary>
    /// The boards come separately from the category: what is listed is what the caller passes, and
    /// data gives just the caption and currentData.
    /// </summary>
    public void SetContent(LeaderboardsCategory data, IReadOnlyList<LeaderboardsCategory.Subcategory> boards)
    {
        currentData = data;
        m_caption.text = GetCaption(data.CaptionKey, data.CaptionString);
        UIHelper.InitWidgets(elements, boards.Count, (i, element) => element.SetContent(boards[i]));
    }

    /// <summary>The game's own text, or else the one that was served with the configuration.</summary>
    internal static string GetCaption(string key, LocalizedString served) =>
        !string.IsNullOrEmpty(key) && TextStorage.TryGetText(key, out string? text) ? text : served.GetStringForCurrentLanguage();
}

/// <summary>A board to choose.</summary>
public sealed class LeaderboardSubCategory : Form
{
    private static readonly Color s_disabled = new(0.5f, 0.5f, 0.5f);

    [Serialize] private UICheckbox m_checkbox = null!;
    [Serialize] private UILabel m_caption = null!;

    public UICheckbox Checkbox => m_checkbox;
    public LeaderboardType Type { get; private set; }
    public LeaderboardsCategory.Subcategory? currentData { get; private set; }

    public void SetContent(LeaderboardsCategory.Subcategory data)
    {
        currentData = data;
        Type = data.LbType;
        m_caption.text = LeaderboardCategory.GetCaption(data.CaptionKey, data.CaptionString);
        m_checkbox.selectOnClick = true;
    }

    /// <summary>
    /// A board that is off stays in the list, but grey: its checkbox takes no input, loses its
    /// saturation and is tinted to half brightness.
    /// </summary>
    public void SetEnabled(bool isOn)
    {
        m_checkbox.isEnabled = isOn;
        (m_checkbox.Saturate, m_checkbox.Color) = isOn ? (1, Color.white) : (0, s_disabled);
    }
}
