namespace Game.UI;

/// <summary>Cards that stand in one row fill a taller screen as a block of two columns, enlarged.</summary>
public sealed class TallBlock : Component
{
    private const int COLUMNS = 2;
    private const float TALL = 1.2f;

    private int m_usualColumns;

    /// <summary>By how much the cards of the block are enlarged.</summary>
    [Serialize] public float scale { get; set; } = 1.2f;

    protected override void OnWake()
    {
        m_usualColumns = Get<Table>()!.columns;
        OnFrame();
    }

    protected override void OnFrame()
    {
        bool isTall = UiRoot.canvasSize.y > TALL * UiRoot.canvasSize.x * 9 / 16;
        int columns = isTall ? COLUMNS : m_usualColumns;
        if (Get<Table>() is { } grid && grid.columns != columns)
        {
            grid.columns = columns;
            transform.localScale = Vector3.one * (isTall ? scale : 1);
        }
    }
}
