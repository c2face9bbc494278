// Shell: the window itself.
namespace Game.UI;

/// <summary>Says where an item can be found.</summary>
public sealed class ItemSearchWindow : PlainWindow
{
    public ItemSearchWindow() => m_zLayer = 10;

    /// <summary>Shown as a card; without one the text of <see cref="InfoKey"/> stands there.</summary>
    public ItemData? Item { get; set; }

    public string? TitleKey { get; set; }
    public string? InfoKey { get; set; }

    /// <summary>Which items to look for; without one that is <see cref="Item"/>.</summary>
    public Predicate<int>? ItemCondition { get; set; }

    /// <summary>Which missions are worth listing.</summary>
    public Func<int, MissionDifficulty, bool>? MissionCondition { get; set; }

    /// <summary>Begins with the first missions instead of the latest.</summary>
    public bool IsInverted { get; set; }

    /// <summary>Sets what to look for; whatever an earlier opener has set is forgotten.</summary>
    public void Look(string titleKey, ItemData? item, Predicate<int>? condition = null)
    {
        (TitleKey, Item, ItemCondition) = (titleKey, item, condition);
        (InfoKey, MissionCondition, IsInverted) = (null, null, false);
    }
}
