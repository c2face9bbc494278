namespace Game.UI;

/// <summary>The tab of one chest: its name, its free openings, and the light of the one that is shown.</summary>
public sealed class ContainerUIModel : Component
{
    [Serialize] public SceneObject selectorObject = null!;
    [Serialize] public UILabel amount = null!;
    [Serialize] public UILabel description = null!;
}
