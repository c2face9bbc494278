namespace Game.UI;

/// <summary>
/// The sizes of the interface's pictures, so that a text can leave room for one without loading it. The builder writes it.
/// </summary>
public sealed class UITextureMetadataContainer : Asset
{
    private static UITextureMetadataContainer? s_instance;

    private List<Metadata> m_list = [];
    private Dictionary<string, Metadata>? m_metadataByName;

    public static UITextureMetadataContainer? Instance =>
        s_instance = s_instance.Alive() ?? Assets.BuiltIn<UITextureMetadataContainer>("data/ui_tex_metadata");

    /// <param name="create">Adds a record without a size where there is none.</param>
    public Metadata? GetMetadata(string texture, bool create = false)
    {
        if (m_metadataByName is null)
            UpdateCache();
        if (!m_metadataByName!.TryGetValue(texture, out Metadata? found) && create)
            m_list.Add(m_metadataByName[texture] = found = new Metadata { Texture = texture });
        return found;
    }

    /// <summary>Of several records with one name only the first stays.</summary>
    public void UpdateCache()
    {
        m_list = [.. m_list.DistinctBy(entry => entry.Texture)];
        m_metadataByName = m_list.ToDictionary(entry => entry.Texture);
    }

    public void RemoveMetadata(string textureName)
    {
        m_list.RemoveAll(entry => entry.Texture == textureName);
        ClearCache();
    }

    public void ClearCache() => m_metadataByName = null;

    /// <summary>One picture's name and its size in pixels.</summary>
    public sealed class Metadata
    {
        public string Texture { get; set; } = "";
        public int Width { get; set; }
        public int Height { get; set; }
    }
}
