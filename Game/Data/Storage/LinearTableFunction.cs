namespace Game.Data;

/// <summary>A function given by points: straight between them, and continued along the end segments beyond both ends.</summary>
public sealed class LinearTableFunction(string paramName, string valueName)
{
    private static readonly Logger s_log = LogManager.GetLogger(typeof(LinearTableFunction));

    [Serialize, Member(1)] private List<ParameterValuePair> m_list = [];
    [Serialize, Member(2)] private string m_paramName = paramName;
    [Serialize, Member(3)] private string m_valueName = valueName;
    private List<ParameterValuePair>? m_cachedSortedList;
    private LinearTableFunction? m_cachedInverse;

    public LinearTableFunction() : this("x", "y")
    {
    }

    public string paramName => m_paramName;
    public string valueName => m_valueName;
    public int Count => m_list.Count;

    /// <summary>The points in stored order; assigning copies them.</summary>
    public IReadOnlyList<ParameterValuePair> list
    {
        get => m_list;
        set => SetList(value);
    }

    /// <summary>At least one point, and no two at the same parameter.</summary>
    public bool IsValid => Count > 0 && Segments.All(segment => segment.From.Param != segment.To.Param);

    /// <summary>Valid, and strictly rising or strictly falling.</summary>
    public bool IsBijection =>
        IsValid && (Segments.All(s => s.To.Value > s.From.Value) || Segments.All(s => s.To.Value < s.From.Value));

    /// <summary>The table with its axes swapped; null when there is no inverse.</summary>
    public LinearTableFunction? CachedInverse => m_cachedInverse ??= Invert();

    private List<ParameterValuePair> Sorted =>
        m_cachedSortedList is { Count: > 0 } ? m_cachedSortedList : m_cachedSortedList = [.. m_list.OrderBy(point => point.Param)];

    private IEnumerable<(ParameterValuePair From, ParameterValuePair To)> Segments => Sorted.Zip(Sorted.Skip(1));

    /// <summary>Names the axes. Tables that the server sends are named by the record that holds them.</summary>
    public void SetNames(string paramName, string valueName)
    {
        m_paramName = paramName;
        m_valueName = valueName;
    }

    public void SetList(IEnumerable<ParameterValuePair> points)
    {
        m_list = [.. points.Select(point => new ParameterValuePair(point.Param, point.Value))];
        DropCaches();
    }

    public void Add(float parameter, float value)
    {
        m_list.Add(new ParameterValuePair(parameter, value));
        DropCaches();
    }

    public float Evaluate(float parameter)
    {
        if (m_list.Count == 1)
            return m_list[0].Value;

        List<ParameterValuePair> points = Sorted;
        if (points.Count < 2)
            return 0;

        int index = 1;
        while (index < points.Count - 1 && !(parameter <= points[index].Param))
            index++;

        ParameterValuePair low = points[index - 1];
        ParameterValuePair high = points[index];
        return high.Param == low.Param
            ? float.NaN
            : low.Value + (parameter - low.Param) / (high.Param - low.Param) * (high.Value - low.Value);
    }

    /// <summary>Adds a half and cuts towards zero, so -0.7 gives 0. NaN gives 0; what is out of range saturates.</summary>
    public int EvaluateAndRoundToInt(float parameter) => (int)(Evaluate(parameter) + 0.5f);

    public int EvaluateAndTruncate(float parameter) => (int)Evaluate(parameter);

    public LinearTableFunction Clone() => new(m_paramName, m_valueName) { list = m_list };

    private LinearTableFunction? Invert()
    {
        if (!IsBijection)
        {
            s_log.Error("Can't inverse, the function is not a bijection");
            return null;
        }

        var inverse = new LinearTableFunction(m_valueName, m_paramName);
        foreach (ParameterValuePair point in m_list)
            inverse.Add(point.Value, point.Param);
        if (inverse.IsBijection)
            return inverse;

        s_log.Error("The inversed function is not a bijection");
        return null;
    }

    private void DropCaches()
    {
        m_cachedSortedList = null;
        m_cachedInverse = null;
    }
}

/// <summary>One point of a <see cref="LinearTableFunction"/>. Changing it does not drop the table's caches.</summary>
public sealed class ParameterValuePair(float param, float value)
{
    [Serialize, Member(1)] private float m_param = param;
    [Serialize, Member(2)] private float m_value = value;

    public ParameterValuePair() : this(0, 0)
    {
    }

    public float Param
    {
        get => m_param;
        set => m_param = value;
    }

    public float Value
    {
        get => m_value;
        set => m_value = value;
    }
}
