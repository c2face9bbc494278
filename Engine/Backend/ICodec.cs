// Shell: the bodies are still to come.
namespace Engine;

public interface ICodec  {
  Picture32? Decode(ReadOnlySpan<byte> file);
  byte[] Encode(Picture32 picture, ImageKind kind, int quality);
  Glyph Rasterise(FontFace face, int character, int pixels);
}
