namespace Game.UI;

/// <summary>A tab with a marker that its owner switches.</summary>
public class TitleWidget : UICheckbox
{
    [Serialize] private SceneObject? m_selected;

    public void SetSelector(bool state) => UIHelper.SetActiveIfNotNull(m_selected, state);
}
