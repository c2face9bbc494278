namespace Game.UI;

/// <summary>The great word over a result, in gold with its rays or in the colour of loss.</summary>
public sealed class ResultHeading : Form
{
    [Serialize] private UILabel m_title = null!;
    [Serialize] private List<SceneObject> m_wonOnly = [];

    /// <summary>The sparks that fly up when the word lands.</summary>
    [Serialize] private SceneObject m_burst = null!;

    [Serialize] private List<Widget> m_lights = [];
    [Serialize] private Color m_wonTop, m_wonBottom, m_wonLight, m_lostTop, m_lostBottom, m_lostLight;

    /// <param name="isNew">The word is about to land. Otherwise it stands there already.</param>
    public void Show(string title, bool won, bool isNew)
    {
        m_title.text = title;
        (m_title.gradientTop, m_title.gradientBottom) = won ? (m_wonTop, m_wonBottom) : (m_lostTop, m_lostBottom);
        foreach (SceneObject part in m_wonOnly)
            part.SetActive(won);
        m_burst.SetActive(isNew);
        foreach (Widget light in m_lights)
            light.color = won ? m_wonLight : m_lostLight;
    }
}
