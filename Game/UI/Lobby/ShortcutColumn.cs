namespace Game.UI;

/// <summary>Which of the lobby's shortcuts show at one step of their column.</summary>
/// <param name="Places">For each shortcut its place from the top, or null.</param>
/// <param name="WantsUp">Something above the visible part bears a badge.</param>
/// <param name="WantsDown">Something below it does.</param>
public sealed record ShortcutColumn(int MaxOffset, int Offset, IReadOnlyList<int?> Places, bool WantsUp, bool WantsDown)
{
    /// <param name="hasContent">In the order of the column, as are the badges.</param>
    /// <param name="offset">How many shortcuts to pass over at the top. It counts those without content too.</param>
    public static ShortcutColumn Arrange(IReadOnlyList<bool> hasContent, IReadOnlyList<bool> hasBadge, int offset)
    {
        int max = hasContent.Count(content => content) - LobbyWindow.MaxVisibleShortcuts;
        offset = Math.Min(offset, max);

        int placed = 0;
        int?[] places = new int?[hasContent.Count];
        bool wantsUp = false;
        bool wantsDown = false;
        for (int i = 0; i < places.Length; i++)
        {
            if (placed < LobbyWindow.MaxVisibleShortcuts && i >= offset && hasContent[i])
                places[i] = placed++;
            else if (i < offset)
                wantsUp |= hasBadge[i];
            else if (placed == LobbyWindow.MaxVisibleShortcuts)
                wantsDown |= hasBadge[i];
        }

        return new ShortcutColumn(max, offset, places, wantsUp, wantsDown);
    }
}
