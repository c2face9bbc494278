namespace Engine;

/// <summary>A table that is a grid from the start.</summary>
public class CanvasGrid : Table
{
    public CanvasGrid() => flow = Flow.Grid;

    /// <summary>The number of columns; 0: as many as fit.</summary>
    public int constraint
    {
        get => columns;
        set => columns = value;
    }
}
