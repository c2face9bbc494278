namespace Game.Foundation;

/// <summary>Operations on any list.</summary>
public static class ListExtension
{
    /// <summary>Shuffles in place with the shared random source.</summary>
    public static void Shuffle<T>(this IList<T> list)
    {
        for (int count = list.Count; count > 1; count--)
        {
            int drawn = RandomStatic.Next(count);
            (list[drawn], list[count - 1]) = (list[count - 1], list[drawn]);
        }
    }
}
