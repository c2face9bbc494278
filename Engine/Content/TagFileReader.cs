namespace Engine;

/// <summary>Reads an asset that is written in tags and compiled like a template: a clip, a controller, a material.</summary>
internal abstract class TagFileReader<T>(AssetKind kind) : AssetReader(kind, typeof(T)) where T : Asset
{
    public sealed override object Decode(byte[] bytes) => PackedTemplate.Unpack(bytes);

    public sealed override EngineObject Make(object decoded, string path, ContentReport report) =>
        Read(Templates.NodeOf((PackedTemplate)decoded, path, report));

    public sealed override bool Reload(EngineObject living, object decoded, string path, ContentReport report)
    {
        Renew((T)living, (T)Make(decoded, path, report));
        return true;
    }

    protected abstract T Read(TemplateNode root);

    protected abstract void Renew(T living, T newer);
}
