/*
 * Joins ids with spaces and parses them back, keeping order and duplicates.
 */
using System.Globalization;

namespace Server;

/// <summary>A few ids in one column.</summary>
internal static class IdList
{
    public static string Write(IEnumerable<int> ids) => string.Join(' ', ids);

    /// <summary>
    /// Empty text gives an empty list; anything but an int between spaces throws.
    /// </summary>
    public static List<int> Read(string text) =>
        [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(id => int.Parse(id, CultureInfo.InvariantCulture))];
}
