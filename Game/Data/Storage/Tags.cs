namespace Game.Data;

/// <summary>A set of tags. In every tag enumeration the value 0 means "no tag".</summary>
public class Tags<TEnum> where TEnum : struct, Enum
{
    [Serialize, Member(1)] protected List<TEnum> m_values = [];

    public List<TEnum> Values => m_values;

    public bool Has(TEnum tag) => m_values.Contains(tag);

    /// <summary>Whether the set holds this tag and no other; for the value 0, whether it is empty.</summary>
    public bool Is(TEnum tag) =>
        EqualityComparer<TEnum>.Default.Equals(tag, default) ? m_values.Count == 0 : m_values.Count == 1 && Has(tag);
}
