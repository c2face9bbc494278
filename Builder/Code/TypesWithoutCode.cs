using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Builder;

/// <summary>The compiler notes where a type is written only if no line of code tells it: interfaces, enumerations, plain records.</summary>
internal static class TypesWithoutCode
{
    private static readonly Guid s_kind = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");

    /// <param name="symbols">A portable .pdb file.</param>
    public static IReadOnlyList<(int Token, string File)> Read(string symbols)
    {
        using var provider = MetadataReaderProvider.FromPortablePdbStream(File.OpenRead(symbols));
        MetadataReader reader = provider.GetMetadataReader();
        return
        [
            .. from handle in reader.CustomDebugInformation
               let note = reader.GetCustomDebugInformation(handle)
               where reader.GetGuid(note.Kind) == s_kind
               let document = MetadataTokens.DocumentHandle(reader.GetBlobReader(note.Value).ReadCompressedInteger())
               select (MetadataTokens.GetToken(note.Parent), reader.GetString(reader.GetDocument(document).Name)),
        ];
    }
}
