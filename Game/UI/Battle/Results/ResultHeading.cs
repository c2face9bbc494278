namespace Game.UI;

/// <summary>The great word over a result, in gold with its rays or in the colour of loss.</summary>
public sealed class ResultHeading : Form
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<SceneObject> m_wonOnly = [];
    [Serialize] private List<Widget> m_lights = [];
    [Serialize] private Color m_wonTop, m_wonBottom, m_wonLight, m_lostTop, m_lostBottom, m_lostLight;

    public void Show(string title, bool won)
    {
        m_title.text = title;
        (m_title.gradientTop, m_title.gradientBottom) = won ? (m_wonTop, m_wonBottom) : (m_lostTop, m_lostBottom);
        foreach (SceneObject part in m_wonOnly)
            part.SetActive(won);
        foreach (Widget light in m_lights)
            light.color = won ? m_wonLight : m_lostLight;
    }
}
