namespace Game.UI;

/// <summary>One record of a <see cref="ScrollableList{DType, NType}"/>.</summary>
public class ScrollableItemData
{
    /// <summary>The same for two records of one thing, so that its row stays when the list is read anew.</summary>
    public virtual object Key => this;

    /// <summary>It has been taken out of its list.</summary>
    public bool removed { get; internal set; }

    /// <summary>It stays in the list, but no row shows it.</summary>
    public bool ignored { get; set; }

    /// <summary>Given on insertion and never renumbered, so a removal leaves a gap.</summary>
    public int index { get; internal set; }
}

/// <summary>A record that only wraps a value.</summary>
public class ScrollableItemData<TData>(TData data) : ScrollableItemData
{
    public TData Data { get; set; } = data;
}
