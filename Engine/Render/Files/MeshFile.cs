/*
 * Packs a Mesh into bytes and back. Write sends the mark and the arrays through a ZLibStream; Read
 * inflates everything first, checks the mark and fills a new Mesh. The format names no fields, so
 * WriteArrays and the public Read must keep the same order and element types. The private generic
 * Write and Read handle one array each, a count followed by its raw memory.
 */
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A mesh as bundles keep it: a mark, then its arrays, each with its length in front; all of it deflated to a third.</summary>
public static class MeshFile
{
    private const int MARK = 0x3148534D; // "MSH1"

    public static byte[] Write(Mesh mesh)
    {
        using var stream = new MemoryStream();
        // Disposing the writer finishes the compressed stream, so it must happen before ToArray,
        // which still works on a closed MemoryStream.
        using (var writer = new BinaryWriter(new ZLibStream(stream, CompressionLevel.Optimal)))
            WriteArrays(writer, mesh);
        return stream.ToArray();
    }

    /// <exception cref="InvalidDataException">It is no mesh, or a damaged one.</exception>
    public static Mesh Read(byte[] file)
    {
        using var reader = new BinaryReader(Inflate(file));
        try
        {
            if (reader.ReadInt32() != MARK)
                throw new InvalidDataException("it is no mesh");

            // Initializers run in the order written here, which must be that of WriteArrays.
            var mesh = new Mesh
            {
                vertices = Read<Vector3>(reader),
                normals = Read<Vector3>(reader),
                uvs = Read<Vector2>(reader),
                uvs2 = Read<Vector2>(reader),
                colors = Read<Color32>(reader),
            };
            for (int part = 0, parts = reader.ReadInt32(); part < parts; part++)
                mesh.SetTriangles(Read<int>(reader), part);
            // All the vectors come before the first kind; the strings have no count and are read
            // one for each vector as the list is built.
            mesh.anchors = [.. Read<Vector4>(reader).Select(place => new MeshAnchor(reader.ReadString(), (Vector3)place, place.w))];
            return mesh;
        }
        catch (EndOfStreamException)
        {
            throw new InvalidDataException("the mesh ends too early");
        }
    }

    /// <summary>
    /// Inflates to memory because the length check in Read needs Length and Position, which a
    /// ZLibStream can't tell. Four times the packed size is only the starting capacity.
    /// </summary>
    private static MemoryStream Inflate(byte[] file)
    {
        using var packed = new ZLibStream(new MemoryStream(file), CompressionMode.Decompress);
        var whole = new MemoryStream(file.Length * 4);
        packed.CopyTo(whole);
        whole.Position = 0;
        return whole;
    }

    private static void WriteArrays(BinaryWriter writer, Mesh mesh)
    {
        writer.Write(MARK);
        Write(writer, mesh.vertices);
        Write(writer, mesh.normals);
        Write(writer, mesh.uvs);
        Write(writer, mesh.uvs2);
        Write(writer, mesh.colors);
        writer.Write(mesh.subMeshes);
        for (int part = 0; part < mesh.subMeshes; part++)
            Write(writer, mesh.GetTriangles(part));
        // The radius travels in w beside the position, so that an anchor fits in one Vector4.
        Write<Vector4>(writer, [.. mesh.anchors.Select(anchor => (Vector4)anchor.position with { w = anchor.radius })]);
        foreach (MeshAnchor anchor in mesh.anchors)
            writer.Write(anchor.kind);
    }

    private static void Write<T>(BinaryWriter writer, T[] items) where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items.AsSpan()));
    }

    private static T[] Read<T>(BinaryReader reader) where T : unmanaged
    {
        uint count = reader.ReadUInt32();
        // A uint times an int is a long here, so a huge count can't wrap around. Ten ints need 40
        // bytes; with 39 left this throws before the array is allocated, and the caller turns it
        // into InvalidDataException.
        if (count * Unsafe.SizeOf<T>() > reader.BaseStream.Length - reader.BaseStream.Position)
            throw new EndOfStreamException();

        var items = new T[count];
        // BinaryReader reads no further than it was asked to, so its base stream stands just
        // behind the count.
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
