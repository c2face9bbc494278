namespace Game.Foundation;

/// <summary>Names of types as a developer writes them.</summary>
public static class TypeNames
{
    /// <summary><c>WindowTask&lt;Lobby&gt;</c> for a generic type, <c>Owner.Method</c> for the class behind an iterator.</summary>
    public static string ReadableName(this Type type)
    {
        if (type.Name.StartsWith('<') && type.DeclaringType is { } owner)
            return $"{owner.ReadableName()}.{type.Name.TrimStart('<').Split('>')[0]}";

        return type.IsGenericType
            ? $"{type.Name.Split('`')[0]}<{string.Join(", ", type.GetGenericArguments().Select(ReadableName))}>"
            : type.Name;
    }
}
