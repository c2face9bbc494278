namespace Game.UI;

/// <summary>The tab of one shop.</summary>
public sealed class StoreButtonUIModel : Form
{
    [Serialize] public SceneObject selectorObject = null!;
    [Serialize] public UILabel description = null!;
    [Serialize] public UIButton2 button = null!;

    /// <summary>Lies over the tab of a mode that is still closed, and says when it opens.</summary>
    [Serialize] public UIButton2 lockObject = null!;

    /// <summary>Takes the icon of the event that the shop belongs to.</summary>
    [Serialize] public Sprite? eventSprite;
}
