namespace Game.UI;

/// <summary>A face that takes the place of a built-in font, such as "bold", while its language is played.</summary>
public sealed class FontSetting
{
    private string m_name = "";

    /// <summary>The font that templates name.</summary>
    public Font? ReferenceAsset => Font.Find(m_name);

    public void Load(string folder)
    {
        string path = $"{folder}/{m_name}.ttf";
        if (DataLoader.AssetExist(BundleType.UI_Objects, path))
            ReferenceAsset?.replacement = DataLoader.LoadAsset<Font>(BundleType.UI_Objects, path);
        else
            KzLog.Error($"Couldn't load asset {path}");
    }

    /// <summary>Gives the built-in face back.</summary>
    public void Unload() => ReferenceAsset?.replacement = null;
}
