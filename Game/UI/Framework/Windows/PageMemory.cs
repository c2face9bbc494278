namespace Game.UI;

/// <summary>
/// How the player has left a page: what he had chosen there, and how far he had scrolled. It belongs to the page's place in the stack,
/// since its window may have shown something else meanwhile.
/// </summary>
internal sealed class PageMemory
{
    private readonly Dictionary<ScrollView, Vector2> m_places = [];
    private Action? m_choose;

    /// <param name="choose">Makes the player's choice again.</param>
    /// <param name="views">Those that are to be found as they are now.</param>
    public void Take(Action? choose, IEnumerable<ScrollView> views)
    {
        m_choose = choose;

        // A list that is still waited for keeps its place from the time before.
        foreach (ScrollView view in views)
            m_places.TryAdd(view, view.scrolled);
    }

    /// <summary>For a list that has to begin anew.</summary>
    public void Forget(ScrollView view) => m_places.Remove(view);

    public void Choose() => m_choose?.Invoke();

    /// <summary>
    /// In each frame: a list may still be filling, or wait for the server. Whatever the player does meanwhile comes first.
    /// </summary>
    public void Follow()
    {
        if (m_places.Count == 0)
            return;

        if (Input.Held(Key.Mouse0) || Input.wheel != 0)
            m_places.Clear();
        Scroll();
    }

    public void Scroll()
    {
        foreach ((ScrollView view, Vector2 place) in m_places)
        {
            if (!view.exists || (view.live && view.Return(place)))
                m_places.Remove(view);
        }
    }
}
