namespace Game.Content;

/// <summary>
/// Finds the materials that a template or settings asset holds, and those of the templates that it names. Each is found once.
/// </summary>
internal sealed class MaterialSearch
{
    private readonly HashSet<int> m_searched = [];

    public List<Material> Found { get; } = [];

    public void Forget() => m_searched.Clear();

    public void Search(object? value)
    {
        switch (value)
        {
            case null:
            case EngineObject known when !known || !m_searched.Add(known.id):
                break;
            case Material material:
                Found.Add(material);
                break;
            case SceneObject template:
                template.All<Component>(inactive: true).ForEach(Search);
                break;
            case Renderer renderer:
                for (int part = 0; part < renderer.sharedMaterials.Length; part++)
                    Search(renderer.MaterialAt(part));
                break;
            case IList list:
                foreach (object? element in list)
                    Search(element);
                break;
            default:
                Search((value as Component)?.obj);
                foreach (Field field in Fields.Of(value.GetType()))
                {
                    if (MayLeadToMaterial(Fields.ElementOf(field.type) ?? field.type))
                        Search(field.Get(value));
                }
                break;
        }
    }

    // Of the engine's other classes none holds one; the game's own records may.
    private static bool MayLeadToMaterial(Type type) =>
        type == typeof(Material) || type == typeof(SceneObject) || type.IsAssignableTo(typeof(Component))
        || (type.IsClass && type.Assembly == typeof(MaterialSearch).Assembly);
}
