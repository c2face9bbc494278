using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>Rows placed along one parameter; any of their numbers can be read between the rows and beyond both ends.</summary>
public class LerpableTable<TItem> where TItem : LerpableItem
{
    [Serialize] protected List<TItem> m_items = [];

    public float GetValue(float parameter, Func<TItem, float> getter) =>
        GetNearestItems(parameter, out TItem? left, out TItem? right)
            ? GetValue(parameter, left, right, getter)
            : throw new InvalidOperationException("Invalid table");

    public int GetAndFloorValue(float parameter, Func<TItem, float> getter) => (int)MathF.Floor(GetValue(parameter, getter));

    /// <summary>Halves go to the even neighbour, unlike in <see cref="LinearTableFunction.EvaluateAndRoundToInt"/>.</summary>
    public int GetAndRoundValue(float parameter, Func<TItem, float> getter) => (int)MathF.Round(GetValue(parameter, getter));

    public float GetValue(float parameter, TItem left, TItem right, Func<TItem, float> getter) =>
        getter(left) + GetLerpCoeff(parameter, left, right) * (getter(right) - getter(left));

    public float GetLerpCoeff(float parameter, TItem left, TItem right) =>
        (parameter - left.Parameter) / (right.Parameter - left.Parameter);

    /// <summary>The two rows to read between; false when there are no two with different parameters.</summary>
    public bool GetNearestItems(float parameter, [NotNullWhen(true)] out TItem? left, [NotNullWhen(true)] out TItem? right)
    {
        SortItems();
        (left, right) = (null, null);
        if (m_items.Count < 2)
            return false;

        int index = 1;
        while (index < m_items.Count - 1 && !(parameter <= m_items[index].Parameter))
            index++;

        (left, right) = (m_items[index - 1], m_items[index]);
        return left.Parameter != right.Parameter;
    }

    public void SortItems() => m_items.Sort(static (a, b) => a.Parameter.CompareTo(b.Parameter));
}

/// <summary>A row of a <see cref="LerpableTable{TItem}"/>.</summary>
public class LerpableItem
{
    [Serialize] protected float m_parameter;

    public float Parameter => m_parameter;
}
