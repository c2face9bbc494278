namespace Game.UI;

/// <summary>Keeps a widget as large as the cells of a grid; by default those of its own object.</summary>
public sealed class UIWidgetGridFitter : Component
{
    [Serialize] private UIGrid? m_grid;
    [Serialize] private Widget? m_widget;

    public void ManualUpdate()
    {
        if ((m_grid ??= Get<UIGrid>()) is not { } grid || (m_widget ??= Get<Widget>()) is not { } widget)
            return;

        int along = (int)grid.bounds.size.x;
        int across = (int)grid.bounds.size.y;
        (widget.width, widget.height) = grid.arrangement == UIGrid.Arrangement.Horizontal ? (along, across) : (across, along);
    }

    protected override void OnFrame() => ManualUpdate();
}
