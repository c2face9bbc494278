namespace Game.Foundation;

/// <summary>A place in a grid.</summary>
public class Position(int x, int y)
{
    public int x { get; set; } = x;

    public int y { get; set; } = y;
}
