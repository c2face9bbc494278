/*
 * Keeps a file's bytes as they were read and decodes them as UTF-8 on the first use of the text,
 * without a leading byte order mark.
 */
using System.Text;

namespace Engine;

/// <summary>A file as it is.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    public byte[] bytes { get; } = bytes;

    public string text => field ??= Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF');

    protected internal override long byteSize => bytes.Length;

    private sealed class Reader() : AssetReader(AssetKind.Text, typeof(TextAsset))
    {
        public override EngineObject Make(object decoded, string path, ContentReport report) => new TextAsset((byte[])decoded);
    }
}
