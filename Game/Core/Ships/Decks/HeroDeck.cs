namespace Game.Core;

/// <summary>A fleet by ship ids, as the player record saves it.</summary>
public sealed class HeroDeck : HeroDeckBase, ICallbacks
{
    private const int NO_ROLE = int.MaxValue - 1;
    private const int NO_SHIP = int.MaxValue;

    [Member(11), Key("h")] private int[] m_heroes = new int[DeckSize];

    public override int Size => m_heroes.Length;

    public int this[int index] => m_heroes[index];

    /// <summary>Orders places by the ships' rows, front first and empty places last; a pair of ships takes the middle.</summary>
    public static void Sort<T>(ref T[] heroes, Func<T, int> getId, Func<T> getInvalidValue) =>
        heroes = Arrange(heroes, hero => GetRow(getId(hero)), getInvalidValue);

    public override bool IsEmpty(int index) => !HeroData.Exist(m_heroes[index]);

    public override bool Contains(int heroId) => m_heroes.Contains(heroId);

    public override void RemoveByIndex(int index) => m_heroes[index] = HeroCollection.INVALID_ID;

    public bool Add(int heroId, bool sort = true)
    {
        if (!SetAtSlot(heroId, FirstEmptyPlace))
            return false;

        if (sort)
            Sort();
        return true;
    }

    /// <summary>Replaces whatever the place held, unless the ship is in the deck already.</summary>
    public bool SetAtSlot(int heroId, int slotIndex)
    {
        if (Contains(heroId) || !IsPlace(slotIndex))
            return false;

        m_heroes[slotIndex] = heroId;
        return true;
    }

    public void RemoveByHeroId(int heroId, bool sort = true)
    {
        m_heroes.AsSpan().Replace(heroId, HeroCollection.INVALID_ID);
        if (sort)
            Sort();
    }

    /// <summary>Takes out every ship that may not fight, and closes the gaps if there was one.</summary>
    public void Withdraw(IReadOnlyCollection<int> heroIds)
    {
        List<int> leaving = [.. FilledPlaces.Where(place => heroIds.Contains(m_heroes[place]))];
        leaving.ForEach(RemoveByIndex);
        if (leaving.Count > 0)
            Sort();
    }

    public void swapByIndexes(int indexOne, int indexTwo)
    {
        if (IsPlace(indexOne) && IsPlace(indexTwo))
            (m_heroes[indexOne], m_heroes[indexTwo]) = (m_heroes[indexTwo], m_heroes[indexOne]);
    }

    public void Sort() => Sort(ref m_heroes, id => id, () => HeroCollection.INVALID_ID);

    public HeroDeck Clone() => new() { m_heroes = [.. m_heroes] };

    /// <summary>Brings a stored deck of any length to four places.</summary>
    public void Init() => Array.Resize(ref m_heroes, DeckSize);

    void ICallbacks.AfterDeserialize() => Init();

    private static int GetRow(int heroId) => HeroData.Get(heroId) is { } hero ? (int?)hero.Role?.Row ?? NO_ROLE : NO_SHIP;

    private static T[] Arrange<T>(T[] places, Func<T, int> getRow, Func<T> getEmpty)
    {
        T[] sorted = [.. places.OrderBy(getRow)];
        if (sorted.Length > 2 && sorted.Count(place => getRow(place) != NO_SHIP) == 2)
            (sorted[0], sorted[1], sorted[2]) = (getEmpty(), sorted[0], sorted[1]);
        return sorted;
    }

    private bool IsPlace(int index) => (uint)index < Size;
}
