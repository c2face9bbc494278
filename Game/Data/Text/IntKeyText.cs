using System.Reflection;

namespace Game.Data;

/// <summary>Names a text field (a string or a list of strings) for the third piece of a key.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class FieldNameAttribute(string name, string? copySuffix = "") : Attribute
{
    public string Name { get; } = name;

    /// <summary>What marks the text of a copied record; null leaves the field out of a copy.</summary>
    public string? CopySuffix { get; } = copySuffix;
}

/// <summary>
/// The texts of one design record in one language. Subclasses only declare fields with a <see cref="FieldNameAttribute"/>.
/// </summary>
public abstract class IntKeyText<T> : ITextData<int, T> where T : IntKeyText<T>, new()
{
    /// <summary>A slip in a key must not make a list of millions.</summary>
    public const int MAX_INDEX = 1000;
    protected const string COPY = "_copy";

    private static readonly SortedList<string, FieldInfo> s_fields = FindFields();

    [Serialize] private int m_id = -1;

    public static IReadOnlyList<string> SortedFieldNames { get; } = [.. s_fields.Keys];

    public int Key => m_id;

    public static T Create(int id) => new() { m_id = id };

    /// <summary>Empty for an unknown field. Reading past the end of a list makes it that long.</summary>
    public string Get(string fieldName, int fieldIndex) => ValueOf(fieldName) switch
    {
        string text => text,
        List<string> list when Reach(list, fieldIndex) => list[fieldIndex],
        _ => "",
    };

    /// <summary>How many texts the field holds; negative for an unknown one.</summary>
    public int GetCount(string fieldName) => ValueOf(fieldName) switch
    {
        List<string> list => list.Count,
        null => -1,
        _ => 1,
    };

    public bool TrySetValue(string fieldName, int fieldIndex, string? value)
    {
        switch (ValueOf(fieldName))
        {
            case string:
                s_fields[fieldName].SetValue(this, value ?? "");
                return true;
            case List<string> list when Reach(list, fieldIndex):
                list[fieldIndex] = value ?? "";
                return true;
            default:
                return false;
        }
    }

    public void CopyValueTo(T other)
    {
        foreach (FieldInfo info in s_fields.Values)
        {
            if (info.GetCustomAttribute<FieldNameAttribute>()!.CopySuffix is not { } suffix)
                continue;

            object? value = info.GetValue(this);
            info.SetValue(other, value is List<string> list ? new List<string>(list) : value + suffix);
        }
    }

    protected static string At(List<string> list, int index) => index >= 0 && index < list.Count ? list[index] : "";

    private object? ValueOf(string fieldName) => s_fields.GetValueOrDefault(fieldName)?.GetValue(this);

    private static bool Reach(List<string> list, int index)
    {
        if (index is < 0 or > MAX_INDEX)
            return false;

        while (list.Count <= index)
            list.Add("");
        return true;
    }

    private static SortedList<string, FieldInfo> FindFields()
    {
        var fields = new SortedList<string, FieldInfo>(StringComparer.Ordinal);
        for (Type? type = typeof(T); type is not null; type = type.BaseType)
        {
            foreach (FieldInfo info in type.GetFields(BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (info.GetCustomAttribute<FieldNameAttribute>()?.Name is not { } name)
                    continue;
                if (info.FieldType != typeof(string) && info.FieldType != typeof(List<string>))
                    throw new NotSupportedException($"Override this function for fieldName '{name}'");
                if (!fields.TryAdd(name, info))
                    throw new InvalidOperationException($"{typeof(T).Name}::{info.Name}: Link with name '{name}' already defined");
            }
        }
        return fields;
    }
}
