namespace Game.UI;

/// <summary>A cell of a grid: column and row.</summary>
public readonly record struct Position(int x, int y);

// Questions about rows and columns are answered from a list of their own, which every layout empties.
public partial class UIGrid
{
    private const int ONE_COLUMN = -1;

    public List<SceneObject> orderedPositionsList { get; set; } = [];

    /// <summary>Lists all children, also inactive ones, in their sorted order.</summary>
    public void SaveOrder() => orderedPositionsList = [.. Sorted(Children()).Select(child => child.obj)];

    public int GetActiveCount() => orderedPositionsList.Count;

    public int GetOrder(Position position) => position.x + position.y * maxPerLine;

    public SceneObject GetObjectAtPos(int x, int y) => orderedPositionsList[GetOrder(new Position(x, y))];

    public int GetElemOrder(SceneObject element) => orderedPositionsList.IndexOf(element);

    public SceneObject GetPreviousElement(SceneObject element) => orderedPositionsList[GetElemOrder(element) - 1];

    public Position GetPosition(SceneObject element) => (maxPerLine, GetElemOrder(element)) switch
    {
        (0, var index) => new Position(index, 0),
        (ONE_COLUMN, var index) => new Position(0, -index),
        (_, var index) => new Position(index % maxPerLine, index / maxPerLine),
    };

    /// <summary>(-1, -1) for what isn't listed.</summary>
    public Position GetElemPosition(SceneObject element) => GetElemOrder(element) < 0 ? new Position(-1, -1) : GetPosition(element);

    public bool IsFirstInRow(SceneObject element) => BeginsRow(GetElemOrder(element));

    public bool IsLastInRow(SceneObject element) => BeginsRow(GetElemOrder(element) + 1);

    public bool IsFirstInTable(SceneObject element) => GetElemOrder(element) == 0;

    public void InsertOrderedElement(SceneObject element, int index) => orderedPositionsList.Insert(index, element);

    public void AddOrderedElement(SceneObject element) => orderedPositionsList.Add(element);

    public void RemoveOrderedElement(SceneObject element) => orderedPositionsList.Remove(element);

    /// <summary>The element and all after it.</summary>
    public List<SceneObject> getRightRelativeTo(SceneObject element) => orderedPositionsList[GetElemOrder(element)..];

    public void DestroyElementFromTable(params IEnumerable<SceneObject> elements)
    {
        foreach (SceneObject element in elements.ToList())
        {
            RemoveOrderedElement(element);
            Destroy(element);
        }
    }

    /// <summary>Names each element by its number.</summary>
    public void DebugPositions()
    {
        foreach ((int index, SceneObject element) in orderedPositionsList.Index())
            element.name = Figures.Id(index);
    }

    private bool BeginsRow(int index) => maxPerLine == 0 ? index == 0 : index % maxPerLine == 0;
}
