namespace Game.Foundation;

/// <summary>On a slot field: the component that the slot's template must carry.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class DynamicSceneObjectAttribute(Type type) : Attribute
{
    /// <summary>Null when the given type is no component.</summary>
    public Type? TypeInEditor { get; } = type.IsAssignableTo(typeof(Component)) ? type : null;

    public static Type? GetType(DynamicSceneObjectAttribute attribute) => attribute.TypeInEditor;
}

/// <summary>On a text field that names a sound clip.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AudioClipAsStringAttribute : Attribute;

/// <summary>On types and properties that a data viewer must not show.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Property)]
public sealed class NotViewableAttribute : Attribute;

/// <summary>On types that a data viewer must initialise in their own way.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CustomViewInitAttribute : Attribute;

/// <summary>Home of the marker for configuration variables.</summary>
public static class ConfigVar
{
    [AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
    public sealed class Bind(string name) : Attribute
    {
        public string Name { get; } = name;
    }
}
