namespace Engine;

/// <summary>
/// While its object is shown, the texts and sprites under another take one colour: the caption of a button that is switched off.
/// </summary>
public class Recolor : Component
{
    [Serialize] private List<Widget> m_changed = [];
    [Serialize] private List<Color> m_originals = [];

    [Serialize] public Transform? target { get; set; }
    [Serialize] public Color to { get; set; } = Color.gray;

    /// <summary>The colour that the widget gets back when this ends; null for one that isn't changed.</summary>
    public Color? GetOriginal(Widget widget) => m_changed.IndexOf(widget) is >= 0 and var i ? m_originals[i] : null;

    /// <summary>Changes a widget again that code has given a colour meanwhile, and gives it that one back when this ends.</summary>
    public void Cover(Widget widget)
    {
        if (m_changed.IndexOf(widget) is >= 0 and var i)
        {
            m_originals[i] = widget.color;
            widget.color = to;
        }
    }

    protected override void OnEnable()
    {
        // A copy of a shown object has the changed colours already, and the originals with them.
        if (m_changed.Count > 0 || !target)
            return;
        m_changed = target.All<Widget>(inactive: true).FindAll(widget => widget is Label or Sprite);
        m_originals = m_changed.ConvertAll(widget => widget.color);
        m_changed.ForEach(widget => widget.color = to);
    }

    protected override void OnDisable()
    {
        // A colour that code has set meanwhile stays.
        for (int i = 0; i < m_changed.Count; i++)
            m_changed[i].color = m_changed[i].color == to ? m_originals[i] : m_changed[i].color;
        m_changed.Clear();
    }
}
