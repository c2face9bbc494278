namespace Game.UI;

/// <summary>Moves its object so that the middle of its widgets lies on the parent's origin, after laying out its grid or table.</summary>
public sealed class UICentrer_old : Component
{
    [Serialize] private bool _alignX, _alignY, _alignZ;
    [Serialize] private bool _sortTables = true;

    /// <summary>Aligns in the next frame; a clip may set it.</summary>
    [Serialize] private bool _centerNow;

    public bool alignX { get => _alignX; set => _alignX = value; }
    public bool alignY { get => _alignY; set => _alignY = value; }
    public bool alignZ { get => _alignZ; set => _alignZ = value; }
    public bool centerOnNextLateUpdate { get; set; }

    public void Align()
    {
        if (Get<UIGrid>() is { } grid)
        {
            grid.sorted = _sortTables;
            grid.Reposition();
        }
        else if (Get<Table>() is { } table)
        {
            table.sorted = _sortTables;
            table.Reposition();
        }

        Vector3 middle = Widget.BoundsOf(transform, transform.parent, inactive: false).center;
        transform.localPosition -= new Vector3(_alignX ? middle.x : 0, _alignY ? middle.y : 0, _alignZ ? middle.z : 0);
    }

    protected override void OnEnable() => Align();

    protected override void OnFrame()
    {
        if (_centerNow)
            Align();
        _centerNow = false;
    }

    protected override void OnLateFrame()
    {
        if (centerOnNextLateUpdate)
            Align();
        centerOnNextLateUpdate = false;
    }
}
