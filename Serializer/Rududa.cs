using System.Buffers;

namespace Serializer;

/// <summary>The binary format of saves, server calls and cached configuration. Every operation is safe on any thread.</summary>
public static partial class Rududa
{
    public const byte Version = 1;
    public const int HeaderSize = 2;
    public const int MaxMemberId = 1024;
    public const int MaxInheritanceDepth = 32;

    /// <summary>How deep objects may nest. The limit turns a cycle into an error instead of a stack overflow.</summary>
    public const int MAX_NESTING = 1000;

    /// <summary>Key in <see cref="Exception.Data"/>: the member that failed, such as <c>PlayerData.Heroes[12].Modules</c>.</summary>
    public const string MEMBER_PATH = "MemberPath";

    /// <summary>Key in <see cref="Exception.Data"/>: the byte position that a failed read had reached.</summary>
    public const string BYTE_POSITION = "BytePosition";

    private const byte IgnoreDataSizeBlockMark = 0x80;
    private const byte NullReference = 0;
    private const byte SELF_MARKER = 0xFF;
    private const int MinDataSize = 1;

    /// <summary>Writes a value as its run-time type; null gives an empty array. The value must not change meanwhile.</summary>
    public static byte[] Serialize(object? instance)
    {
        if (instance is null)
            return [];

        byte[] data = Write(instance, static size => GC.AllocateUninitializedArray<byte>(size)).Array!;
        return LZ4Compression ? LZ4Encode(data) : data;
    }

    /// <summary>Appends the bytes of <see cref="Serialize"/> to a stream, without leaving an array of them behind.</summary>
    public static void SerializeTo(Stream output, object? instance)
    {
        if (instance is null)
            return;

        ArraySegment<byte> data = Write(instance, static size => ArrayPool<byte>.Shared.Rent(size));
        output.Write(LZ4Compression && LZ4EncodeFunc is not null ? LZ4Encode(data.ToArray()) : data.AsSpan());
        ArrayPool<byte>.Shared.Return(data.Array!);
    }

    /// <summary>
    /// Reads a value of the declared type. An empty array gives the default, a class that the type does not list gives null.
    /// Damaged data throws, with <see cref="MEMBER_PATH"/> and <see cref="BYTE_POSITION"/> in the exception's data.
    /// </summary>
    public static T? Deserialize<T>(byte[] data)
    {
        T? instance = default;
        Deserialize(data, ref instance);
        return instance;
    }

    /// <summary>
    /// Fills an existing record in place, or creates the value. A failure leaves the record half read:
    /// who has something to lose reads into a fresh object and swaps.
    /// </summary>
    public static void Deserialize<T>(byte[] data, ref T instance)
    {
        ArgumentNullException.ThrowIfNull(data);
        instance = data.Length == 0
            ? default!
            : Read(data, typeof(T), instance, static (reader, _, target) => TypeHelper.Get<T>().ReadRoot(target, reader));
    }

    /// <summary>Reads a value whose declared type is known only at run time.</summary>
    public static object? Deserialize(byte[] data, Type type)
    {
        ArgumentNullException.ThrowIfNull(data);
        return ReadObject(data, type);
    }

    /// <summary>Reads a value from the beginning of an array that may be longer.</summary>
    public static object? Deserialize(byte[] data, int length, Type type, ReadLimits limits)
    {
        ArgumentNullException.ThrowIfNull(data);
        return ReadObject(new ArraySegment<byte>(data, 0, length), type, limits);
    }

    private static ArraySegment<byte> Write(object instance, Func<int, byte[]> allocate)
    {
        Handler handler = TypeHelper.Get(instance.GetType());
        using var writer = Writer.Rent();
        writer.Begin(handler.GetRootSize(instance, writer), allocate);
        handler.WriteRoot(instance, writer);
        return writer.Finish();
    }

    private static object? ReadObject(ArraySegment<byte> data, Type type, ReadLimits? limits = null)
    {
        if (data.Count == 0)
            return type.IsValueType ? Activator.CreateInstance(type) : null;

        return Read<object?>(data, type, null, static (reader, declared, _) => TypeHelper.Get(declared).ReadRootObject(reader), limits);
    }

    /// <summary>Runs one read behind the header and tells its failure where it happened.</summary>
    private static T Read<T>(ArraySegment<byte> data, Type type, T target, Func<Reader, Type, T, T> read, ReadLimits? limits = null)
    {
        using var reader = Reader.Rent();
        try
        {
            reader.Limits = limits ?? ReadLimits.None;
            reader.Open(data);
            return read(reader, type, target);
        }
        catch (Exception error)
        {
            error.Data[MEMBER_PATH] = reader.DescribePath(type);
            error.Data[BYTE_POSITION] = reader.Position;
            throw;
        }
    }
}
