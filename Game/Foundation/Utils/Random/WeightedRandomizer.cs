namespace Game.Foundation;

/// <summary>Picks items with a probability in proportion to their weights.</summary>
public class WeightedRandomizer<T> where T : notnull
{
    private Dictionary<T, string?> m_names = [];

    /// <summary>The weights themselves, not a copy.</summary>
    public Dictionary<T, double> Data { get; private init; } = [];

    public int Count => Data.Count;

    public double GetWeight(T item) => Data.GetValueOrDefault(item);

    public double GetWeightSum() => Data.Values.Sum();

    public string? GetName(T item) => m_names.GetValueOrDefault(item, "");

    public T? GetByName(string? name) => m_names.FirstOrDefault(entry => entry.Value == name).Key;

    /// <summary>Adds or overwrites an item; weight 0 removes it.</summary>
    public bool Set(T item, double weight, string? name = "")
    {
        if (weight == 0)
        {
            Remove(item);
            return true;
        }

        Data[item] = weight;
        m_names[item] = name;
        return true;
    }

    public bool Remove(T item) => Data.Remove(item) && m_names.Remove(item);

    /// <summary>Draws an item, which stays in the set; the default value when there is none.</summary>
    public T? Next() => Pick(RandomStatic.NextDouble());

    /// <summary>The item that a draw in [0, 1] stands for.</summary>
    public T? Pick(double draw)
    {
        double total = GetWeightSum();
        double sum = 0;
        foreach ((T item, double weight) in Data)
        {
            sum += weight;
            if (draw <= sum / total)
                return item;
        }

        return default;
    }

    public WeightedRandomizer<T> GetCopy() => new() { Data = new(Data), m_names = new(m_names) };

    public override string ToString() => string.Concat(Data.Select(entry => FormattableString.Invariant($"{entry.Value} ({entry.Key})\n")));
}
