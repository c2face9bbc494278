namespace Tests;

/// <summary>Builds design records as a table would, by field name: <c>Make&lt;HeroData&gt;(new { m_id = 11001 })</c>.</summary>
public static class Records
{
    public static T Make<T>(object fields) where T : new() => Fill(new T(), fields);

    /// <summary>
    /// Sets the named fields. A nested anonymous object fills the record that stands there; an array becomes the field's list.
    /// </summary>
    public static T Fill<T>(T record, object fields)
    {
        foreach (System.Reflection.PropertyInfo property in fields.GetType().GetProperties())
        {
            Field field = Fields.Find(record!.GetType(), property.Name)
                ?? throw new ArgumentException($"{record.GetType().Name} has no field {property.Name}");
            field.Set(record, ConvertTo(field.type, property.GetValue(fields), field.Get(record)));
        }

        return record;
    }

    public static LinearTableFunction Table(params (float Param, float Value)[] points)
    {
        var table = new LinearTableFunction();
        foreach ((float param, float value) in points)
            table.Add(param, value);
        return table;
    }

    /// <summary>The contents of a tag set.</summary>
    public static object Tagged<T>(params T[] tags) => new { m_values = tags };

    private static object? ConvertTo(Type type, object? value, object? present)
    {
        if (value == null || type.IsInstanceOfType(value))
            return value;
        if (value is IEnumerable items && Fields.ElementOf(type) is { } element)
            return Fields.NewCollection(type, [.. items.Cast<object?>().Select(item => ConvertTo(element, item, null))]);
        return value is IConvertible ? Convert.ChangeType(value, type) : Fill(present ?? Fields.New(type), value);
    }
}
