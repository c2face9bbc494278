namespace Game.UI;

/// <summary>A tab with a marker that its owner switches.</summary>
public class TitleWidget : UICheckbox
{
    [Serialize] private SceneObject? m_selected;
    [Serialize] private UILabel? m_label;

    public UILabel? Label => m_label;

    public void SetSelector(bool state) => UIHelper.SetActiveIfNotNull(m_selected, state);
}
