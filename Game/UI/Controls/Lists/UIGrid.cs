namespace Game.UI;

/// <summary>
/// Puts its children into cells of one size, line by line from its origin, and only when asked.
/// For windows that want the cells' places from code; a plain <c>grid</c> lays itself out.
/// </summary>
public partial class UIGrid : Component
{
    private const float SPRING_STRENGTH = 15;

    [Serialize] public Arrangement arrangement;

    /// <summary>0: all in one line.</summary>
    [Serialize] public int maxPerLine;

    [Serialize] public float cellWidth = 200, cellHeight = 200;
    [Serialize] public bool animateSmoothly, sorted, keepWithinPanel;
    [Serialize] public bool hideInactive = true;

    /// <summary>Mirrors the cells through the origin.</summary>
    [Serialize] public bool inverted;

    [Serialize] public Vector2 cornerPadding;

    private bool m_pending, m_placed;

    public enum Arrangement { Horizontal = 0, Vertical = 1 }

    /// <summary>For <see cref="sorted"/>; by name without it.</summary>
    public Comparison<Transform>? customSort { get; set; }

    public Predicate<Transform>? customGetActive { get; set; }
    public Action? onReposition { get; set; }

    /// <summary>True has the children placed in the next frame.</summary>
    public bool repositionNow
    {
        get => m_pending;
        set
        {
            m_pending = m_pending || value;
            enabled = enabled || value;
        }
    }

    /// <summary>Of the cells, as if the arrangement were horizontal.</summary>
    public Bounds bounds
    {
        get
        {
            int count = 0;
            for (int i = 0; i < transform.childCount; i++)
                count += TakesCell(transform.GetChild(i)) ? 1 : 0;

            int lines = maxPerLine > 0 ? (count + maxPerLine - 1) / maxPerLine : Math.Min(count, 1);
            int columns = maxPerLine > 0 && lines != 1 ? maxPerLine : count;
            var size = new Vector3(cornerPadding.x + cellWidth * columns, cornerPadding.y + cellHeight * lines, 0);
            return new Bounds(new Vector3(size.x / 2, -size.y / 2, 0), size);
        }
    }

    public bool GetActive(Transform child) => customGetActive?.Invoke(child) ?? child.obj.activeSelf;

    public void Reposition() => Place(animateSmoothly);

    // The grid places the children, so the box around them must not.
    protected override void OnWake() => Get<Widget>()?.free = true;

    protected override void OnFrame()
    {
        if (m_pending || !m_placed)
            Place(animateSmoothly && m_placed);
        enabled = false;
    }

    private bool TakesCell(Transform child) => !hideInactive || GetActive(child);

    private IEnumerable<Transform> Children() => Enumerable.Range(0, transform.childCount).Select(transform.GetChild);

    private IEnumerable<Transform> Sorted(IEnumerable<Transform> children) =>
        children.Order(Comparer<Transform>.Create(customSort ?? ((a, b) => StringComparer.CurrentCulture.Compare(a.name, b.name))));

    private void Place(bool smoothly)
    {
        m_pending = false;
        m_placed = true;
        orderedPositionsList.Clear();
        IEnumerable<Transform> children = Children().Where(TakesCell);
        foreach ((int index, Transform child) in (sorted ? Sorted(children) : children).Index())
        {
            Vector3 place = (CellAt(index) with { z = child.localPosition.z }) * (inverted ? -1 : 1);
            if (smoothly)
                Spring.Begin(child.obj, place, SPRING_STRENGTH);
            else
                child.localPosition = place;
        }

        InParents<ScrollView>()?.RecalculateBounds();
        if (keepWithinPanel)
            InParents<Panel>()?.Constrain(transform, instant: true);
        onReposition?.Invoke();
    }

    private Vector3 CellAt(int index)
    {
        (int line, int along) = maxPerLine > 0 ? Math.DivRem(index, maxPerLine) : (0, index);
        (int column, int row) = arrangement == Arrangement.Horizontal ? (along, line) : (line, along);
        return new Vector3(cornerPadding.x + cellWidth * column, -cornerPadding.y - cellHeight * row, 0);
    }
}
