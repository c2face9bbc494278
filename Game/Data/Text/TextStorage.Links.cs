using System.Reflection;

namespace Game.Data;

// Static text fields that follow the language by themselves.
public sealed partial class TextStorage
{
    private static readonly Dictionary<Type, List<TextLink>> s_links = [];

    /// <summary>Fills the class's static fields that carry a <see cref="LinkAttribute"/>, now and at every switch of language.</summary>
    public static void CreateLinks(Type type)
    {
        List<TextLink> links = s_links[type] = [];
        foreach (FieldInfo info in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (info.FieldType != typeof(string) || info.GetCustomAttribute<LinkAttribute>() is not { } mark)
                continue;

            // The runtime refuses every write to a read-only static field once its class is initialised.
            if (info.IsInitOnly || info.IsLiteral)
                KzLog.Warning($"Create text link: Field '{type.Name}::{info.Name}' is readonly. Language changes not supported");
            else
                links.Add(new TextLink(mark.Key, info));
        }
        links.ForEach(link => link.Update());
    }

    private static void UpdateLinks()
    {
        foreach (TextLink link in s_links.Values.SelectMany(links => links))
            link.Update();
    }

    /// <summary>Ties a static text field to a key; see <see cref="CreateLinks"/>.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    public sealed class LinkAttribute(string key) : Attribute
    {
        public string Key { get; } = key;
    }

    private sealed class TextLink(string key, FieldInfo field)
    {
        public void Update() => field.SetValue(null, GetText(key));
    }
}
