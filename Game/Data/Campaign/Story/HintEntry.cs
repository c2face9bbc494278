namespace Game.Data;

/// <summary>What a page of a hint shows.</summary>
public enum HintEntryType { Text = 0, Decks = 1 }

/// <summary>One page of a hint: a text, or example fleets.</summary>
public sealed class HintEntry
{
    [Serialize] private int m_hintId;
    [Serialize] private int m_index;
    [Serialize] private HintEntryType m_type;
    [Serialize] private HintDeck[] m_decks = [new(), new()];

    public HintEntryType Type => m_type;
    public string Text => TextStorage.Hints.Item(m_hintId).GetText(m_index);

    /// <summary>A page may show a single fleet; then the second one is empty.</summary>
    public HintDeck GetDeck(int index) => m_decks.ElementAtOrDefault(index) ?? new HintDeck();
}

/// <summary>An example fleet.</summary>
public sealed class HintDeck
{
    [Serialize] private int[] m_units = [-1, -1, -1, -1];

    /// <summary>One entry for each place; null where it is empty.</summary>
    public IReadOnlyList<HeroData?> Units => Array.ConvertAll(m_units, HeroData.Get);
}
