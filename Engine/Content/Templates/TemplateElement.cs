namespace Engine;

/// <summary>
/// A built-in lower-case tag of templates. Each subclass in the engine is found by itself. Its three steps run for the whole template one
/// after the other. Attributes that it doesn't take go to the fields of the object's components.
/// </summary>
public abstract class TemplateElement(params string[] names)
{
    private static readonly Dictionary<string,
        TemplateElement> s_byTag = TypeCatalog.CreateAll<TemplateElement>(typeof(TemplateElement).Assembly)
        .SelectMany(element => element.m_names.Select(name => (name, element)))
        .ToDictionary();

    private readonly string[] m_names = names;

    /// <summary>False for a tag that only says something about the object around it; the tags below it are then its own business.</summary>
    public virtual bool makesObject => true;

    internal static IEnumerable<string> tags => s_byTag.Keys;

    /// <summary>Adds the element's components, with <see cref="TemplateNode.Add{T}"/>. Parents come first.</summary>
    public virtual void Create(TemplateNode node) { }

    /// <summary>Takes the element's attributes. All objects and components exist by now.</summary>
    public virtual void Configure(TemplateNode node) { }

    /// <summary>All fields are set. Children come first.</summary>
    public virtual void Finish(TemplateNode node) { }

    internal static TemplateElement? For(string tag) => s_byTag.GetValueOrDefault(tag);

    private sealed class Plain() : TemplateElement("object", "scene");
}

/// <summary>A component with a grammar of its own inside its tag. What it doesn't take goes to its fields.</summary>
public interface ITagReader
{
    void Read(TemplateNode node);
}

/// <summary>
/// A rule that every template must keep. Each class with this interface, in the engine or the game, is run by the checker.
/// </summary>
public interface ITemplateCheck
{
    /// <param name="root">The built template; <see cref="TemplateNode.Error"/> reports with file and line.</param>
    void Check(TemplateNode root);
}
