namespace Game.Core;

/// <summary>Four places, front, left, right and back, each with one ship or none.</summary>
public abstract class HeroDeckBase
{
    public const int DeckSize = 4;

    public static IReadOnlyList<HeroDeckType> Types { get; } = Enum.GetValues<HeroDeckType>();

    public abstract int Size { get; }

    /// <summary>How many places hold a ship.</summary>
    public int Count => FilledPlaces.Count();

    public bool IsFull => Count == Size;

    internal IEnumerable<int> FilledPlaces => Enumerable.Range(0, Size).Where(place => !IsEmpty(place));

    /// <summary>-1 in a full deck.</summary>
    protected int FirstEmptyPlace => Enumerable.Range(0, Size).FirstOrDefault(IsEmpty, -1);

    /// <summary>Whether the place is free, or holds a ship that the tables do not know.</summary>
    public abstract bool IsEmpty(int index);

    public abstract bool Contains(int heroId);

    public abstract void RemoveByIndex(int index);

    public bool IsEmpty() => Count == 0;

    public void RemoveAll()
    {
        for (int place = 0; place < Size; place++)
            RemoveByIndex(place);
    }
}
