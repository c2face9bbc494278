/*
 * Guards against static state that outlives a start of the game. The test plants a foreign value
 * in each changeable static field for which Other can make one, starts the game headless and lists
 * the fields that still hold the planted value. Such a field needs a reset at start.
 */
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tests;

[Category("Guard")]
public sealed class StaticsTests : EngineTest
{
    [Test]
    public void NoneSurvivesANewStart()
    {
        List<(FieldInfo Field, object Planted)> fields =
            [.. from info in GameStatics.Changeable let planted = Other(info.FieldType,
                info.GetValue(null)) where planted != null select (info, planted)];
        fields.ForEach(entry => entry.Field.SetValue(null, entry.Planted));

        App.StartHeadless(typeof(GameStart).Assembly);

        Assert.That(fields.Where(entry => Equals(entry.Field.GetValue(null), entry.Planted))
            .Select(entry => NameOf(entry.Field)), Is.Empty);
    }

    /// <summary>
    /// The field behind an automatic property is called "&lt;Name&gt;k__BackingField"; this cuts it
    /// down to "Name".
    /// </summary>
    private static string NameOf(FieldInfo field) => $"{field.DeclaringType!.Name}.{field.Name.TrimStart('<').Split('>')[0]}";

    /// <summary>
    /// A value of that type which is not the given one; null for objects of the scene, which a start destroys, and where none can be made.
    /// </summary>
    private static object? Other(Type type, object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsAssignableTo(typeof(EngineObject)) || type.IsInterface || type.IsAbstract)
            return null;
        if (type == typeof(string))
            return "planted";
        if (type == typeof(bool))
            return value is not true;
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().FirstOrDefault(other => !other.Equals(value));
        // The value is 1, or 2 where the field already holds 1, so that it differs from the
        // current one.
        if (type.IsPrimitive)
            return Convert.ChangeType(Equals(value, Convert.ChangeType(1, type)) ? 2 : 1, type);
        if (type.IsArray)
            return Array.CreateInstance(type.GetElementType()!, 0);
        if (type.IsAssignableTo(typeof(Delegate)))
            return EmptyHandler.Of(type);
        // The object is made without running a constructor, so types without a parameterless one
        // work too. Other structs are passed over.
        return type.IsValueType ? null : RuntimeHelpers.GetUninitializedObject(type);
    }
}
