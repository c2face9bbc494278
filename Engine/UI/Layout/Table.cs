namespace Engine;

public enum Flow { Row, Column, Grid }

/// <summary>Makes its object's widget a row, a column or a grid. Switched off, it leaves the children to code.</summary>
public class Table : Component
{
    [Serialize] public Flow flow { get; set => Change(ref field, value); }

    /// <summary>Of a grid; 0: as many as fit.</summary>
    [Serialize] public int columns { get; set => Change(ref field, value); }

    /// <summary>Of a grid; above 0, it is filled column by column and grows sideways.</summary>
    [Serialize] public int rows { get; set => Change(ref field, value); }
    [Serialize] public Vector2 gap { get; set => Change(ref field, value); }

    /// <summary>Of a grid; 0: as large as the largest child.</summary>
    [Serialize] public Vector2 cell { get; set => Change(ref field, value); }

    /// <summary>Where children stand across a row or column.</summary>
    [Serialize] public Align align { get; set => Change(ref field, value); } = Align.Center;

    /// <summary>Where children gather along a row or column that they don't fill.</summary>
    [Serialize] public Align pack { get; set => Change(ref field, value); }

    /// <summary>Children stand by <see cref="order"/>, or by name without one.</summary>
    [Serialize] public bool sorted { get; set => Change(ref field, value); }
    [Serialize] public bool hideInactive { get; set => Change(ref field, value); } = true;

    /// <summary><see cref="Reposition"/> also brings the enclosing scroll view back within its content.</summary>
    [Serialize] public bool keepInPanel { get; set; }
    public Comparison<Transform>? order { get; set => Change(ref field, value); }

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 padding
    {
        get => widget.padding;
        set => widget.padding = value;
    }

    public event Action? repositioned;

    private Widget widget => Get<Widget>() ?? AddWidget();

    /// <summary>Lays the children out at once, also those that code has moved.</summary>
    public void Reposition()
    {
        widget.layout.Invalidate(placeAll: true);
        widget.layout.Settle();
        if (keepInPanel)
            InParents<ScrollView>()?.Restrict(instant: true);
    }

    protected override void OnEnable() => widget.layout.Invalidate();

    protected override void OnDisable() => Get<Widget>()?.layout.Invalidate();

    internal void Arranged() => repositioned?.Invoke();

    internal void Sort(List<LayoutNode> children)
    {
        if (!sorted && order is null)
            return;
        var comparer = Comparer<Transform>.Create(order ?? ((a, b) => string.CompareOrdinal(a.obj.name, b.obj.name)));
        LayoutNode[] inOrder = [.. children.OrderBy(child => child.widget.transform, comparer)];
        children.Clear();
        children.AddRange(inOrder);
    }

    private Widget AddWidget()
    {
        Widget added = Add<Widget>();
        added.horizontalExtent = default;
        added.verticalExtent = default;
        added.pivot = Pivot.TopLeft;
        return added;
    }

    private void Change<T>(ref T stored, T value)
    {
        if (EqualityComparer<T>.Default.Equals(stored, value))
            return;
        stored = value;

        // A subclass may set its defaults before it stands on an object.
        obj?.Get<Widget>()?.layout.Invalidate();
    }
}
