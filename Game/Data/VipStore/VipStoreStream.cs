/*
 * Turns the store's record objects into a binary stream and back, driven by reflection over their
 * writable public properties. Reading lets the decoder parse the bytes, then walks the decoded
 * records alongside the expected .NET type, which alone decides what is created. Writing starts at
 * the root and works through a queue: a referenced object gets an id at first sight and its own
 * record later, while strings, numbers and enums stand inline. Both directions share one cached
 * member table per type, so names agree. Reader and writer keep counters or ids for a single
 * stream, so each call makes a new one.
 */
using System.Formats.Nrbf;
using System.Reflection;
using System.Runtime.Serialization;
using System.Text;

namespace Game.Data;

/// <summary>
/// The store's records as a stream after the published format MS-NRBF. It names the class of everything that it holds, but a reader
/// takes only the data, by the names of members: nothing that a stream names is ever made.
/// </summary>
internal static class VipStoreStream
{
    private const string RECORDS = "Dov.UI.Windows.VIPStoreWindow.", LIBRARY = "VipStore", ENUM_MEMBER = "value__";
    /// <summary>
    /// Ids are shared by the library and the objects, so objects count on from here and the root
    /// gets 2.
    /// </summary>
    private const int LIBRARY_ID = 1;

    // Far more than any store holds, so that a damaged or hostile stream ends soon.
    private const int MAX_BYTES = 4 << 20, MAX_ITEMS = 2000, MAX_RECORDS = 200_000, MAX_DEPTH = 12;

    /// <summary>
    /// Enums listed here get their own prefix in the stream; a type that is not listed gets
    /// RECORDS.
    /// </summary>
    private static readonly Dictionary<Type, string> s_sharedEnums = new()
    {
        [typeof(VipStoreCategoryTypes)] = "Zar.Data.", [typeof(VipStoreSubCategoryTypes)] = "Zar.Data.",
        [typeof(Language)] = "Zar.Data.Text.", [typeof(CurrencyType)] = "Zar.Data.Items.",
    };

    /// <summary>
    /// Exceptions to the naming rule of MembersOf, looked up by property name alone, whatever class
    /// declares it. Award becomes _awardType, where the rule would give _award.
    /// </summary>
    private static readonly Dictionary<string, string> s_otherNames = new()
    {
        ["ColoredLabel"] = "_labelType", ["Award"] = "_awardType", ["Text"] = VipStoreData.Locale.Value.VALUE,
    };

    /// <summary>
    /// Filled by reflection at the first use of a type and shared by all calls, hence the
    /// concurrent dictionary. The arrays must not be changed.
    /// </summary>
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type,
        (string Name, PropertyInfo Property)[]> s_members = new();

    /// <summary>
    /// These numbers go into the stream as single bytes, so they are part of the format and cannot
    /// be renumbered.
    /// </summary>
    private enum Kind : byte
    {
        Header = 0, ClassWithId = 1, Class = 5, String = 6, Array = 7, Reference = 9, Null = 10, End = 11, Library = 12,
            PrimitiveArray = 15,
    }

    private enum MemberKind : byte { Primitive = 0, String = 1, Class = 4, PrimitiveArray = 7 }

    private enum Primitive : byte { Boolean = 1, Int32 = 8, Single = 11 }

    /// <exception cref="Exception">The stream is damaged, too large, or holds something else.</exception>
    public static object Read(byte[] bytes, Type type)
    {
        // Checked before decoding, because the decoder parses the whole stream at once.
        if (bytes.Length > MAX_BYTES)
            throw new SerializationException("The stream is too long");

        using var stream = new MemoryStream(bytes, writable: false);
        return new Reader().Read(NrbfDecoder.Decode(stream), type) ?? throw new InvalidCastException("The stream is empty");
    }

    public static byte[] Write(object root) => new Writer().Write(root);

    /// <summary>The members of a record, in the order of the format.</summary>
    private static (string Name, PropertyInfo Property)[] MembersOf(Type type) => s_members.GetOrAdd(type, static type =>
    [
        .. type.GetProperties().Where(property => property.CanWrite).OrderBy(property => property.MetadataToken)
            .Select(property => (s_otherNames.GetValueOrDefault(property.Name,
                $"_{char.ToLowerInvariant(property.Name[0])}{property.Name[1..]}"), property)),
    ]);

    private sealed class Reader
    {
        /// <summary>
        /// Values visited so far, nulls included, and the current nesting. Neither is reset, so a
        /// reader serves one stream.
        /// </summary>
        private int m_records, m_depth;

        /// <summary>
        /// Matches a decoded value against the type that the property or list declares; a mismatch
        /// throws. An object referenced twice is read twice, as two copies, so a loop of references
        /// ends only at the depth limit.
        /// </summary>
        public object? Read(object? value, Type type)
        {
            if (++m_records > MAX_RECORDS || m_depth > MAX_DEPTH)
                throw new SerializationException("The stream holds too much, or leads back to itself");

            m_depth++;
            // The order of the arms matters little except that the instance test comes after the
            // records. Lengths are tested before GetArray allocates: 2000 items pass, 2001 fall
            // through to the exception. An enum number without a name is kept as it is, since
            // Enum.ToObject does not check it.
            object? read = value switch
            {
                null => null,
                ClassRecord record when type.IsEnum => Enum.ToObject(type, record.GetInt32(ENUM_MEMBER)),
                ClassRecord record when type.IsClass && !type.IsArray && type != typeof(string) => ReadRecord(record, type),
                SZArrayRecord<float> numbers when type == typeof(float[]) && numbers.Length <= MAX_ITEMS => numbers.GetArray(),
                SZArrayRecord<SerializationRecord> { Length: <= MAX_ITEMS } list when type.IsArray =>
                    ReadList(list, type.GetElementType()!),
                PrimitiveTypeRecord single => Read(single.Value, type),
                _ when type.IsInstanceOfType(value) => value,
                _ => throw new InvalidCastException($"{value} is no {type.Name}"),
            };
            m_depth--;
            return read;
        }

        private object ReadRecord(ClassRecord record, Type type)
        {
            // Needs a parameterless constructor, whose property defaults survive wherever the
            // stream holds null.
            object made = Activator.CreateInstance(type)!;
            foreach ((string name, PropertyInfo property) in MembersOf(type))
            {
                // What is absent keeps the default, so that nobody has to ask whether a list is there.
                if (Read(record.GetRawValue(name), property.PropertyType) is { } value)
                    property.SetValue(made, value);
            }

            return made;
        }

        /// <summary>
        /// Unlike a member, a list item may not be null: one missing item fails the whole read.
        /// </summary>
        private Array ReadList(SZArrayRecord<SerializationRecord> list, Type element)
        {
            SerializationRecord?[] items = list.GetArray();
            var made = Array.CreateInstance(element, items.Length);
            for (int i = 0; i < items.Length; i++)
                made.SetValue(Read(items[i], element) ?? throw new SerializationException($"A {element.Name} is missing"), i);
            return made;
        }
    }

    private sealed class Writer
    {
        private readonly MemoryStream m_bytes = new();
        private readonly BinaryWriter m_out;
        /// <summary>
        /// Compares by reference, so that two equal but separate records keep separate ids.
        /// </summary>
        private readonly Dictionary<object, int> m_ids = new(ReferenceEqualityComparer.Instance);
        private readonly Queue<object> m_waiting = [];

        /// <summary>A class is described once; its other records name that one.</summary>
        private readonly Dictionary<Type, int> m_described = [];
        private int m_lastId = LIBRARY_ID;

        public Writer() => m_out = new BinaryWriter(m_bytes, Encoding.UTF8);

        public byte[] Write(object root)
        {
            // IdOf also puts the root into the queue, which gives the loop below its first item.
            Begin(Kind.Header, IdOf(root), -1, 1, 0);
            Begin(Kind.Library, LIBRARY_ID);
            m_out.Write(LIBRARY);
            while (m_waiting.TryDequeue(out object? next))
            {
                // A float[] is an Array too, so it has to be tested first.
                if (next is float[] numbers)
                    WriteNumbers(numbers);
                else if (next is Array list)
                    WriteList(list);
                else
                    WriteRecord(next, m_ids[next]);
            }

            m_out.Write((byte)Kind.End);
            return m_bytes.ToArray();
        }

        /// <summary>
        /// Cuts the namespace off and puts the stream's prefix there: VipStoreCategoryTypes becomes
        /// Zar.Data.VipStoreCategoryTypes. An array takes its element's name and adds brackets.
        /// </summary>
        private static string NameOf(Type type) => type.IsArray
            ? NameOf(type.GetElementType()!) + "[]"
            : s_sharedEnums.GetValueOrDefault(type, RECORDS) + type.FullName![(type.Namespace!.Length + 1)..];

        /// <summary>
        /// Enums and lists count as classes here. Another primitive type would need a case here, in
        /// WriteType and in WriteValue.
        /// </summary>
        private static MemberKind KindOf(Type type) => type switch
        {
            _ when type == typeof(int) || type == typeof(bool) => MemberKind.Primitive,
            _ when type == typeof(string) => MemberKind.String,
            _ when type == typeof(float[]) => MemberKind.PrimitiveArray,
            _ => MemberKind.Class,
        };

        private void Begin(Kind kind, params int[] numbers)
        {
            m_out.Write((byte)kind);
            Array.ForEach(numbers, m_out.Write);
        }

        /// <summary>
        /// Queues an object only when it is new, so it is written once however often it is
        /// referenced, and loops end. A reference may therefore precede the record it points to.
        /// </summary>
        private int IdOf(object value)
        {
            if (m_ids.TryGetValue(value, out int known))
                return known;

            m_waiting.Enqueue(value);
            return m_ids[value] = ++m_lastId;
        }

        private void WriteNumbers(float[] numbers)
        {
            Begin(Kind.PrimitiveArray, m_ids[numbers], numbers.Length);
            m_out.Write((byte)Primitive.Single);
            Array.ForEach(numbers, m_out.Write);
        }

        private void WriteList(Array list)
        {
            Begin(Kind.Array, m_ids[list]);
            m_out.Write((byte)0); // one dimension that begins at 0
            m_out.Write(1);
            m_out.Write(list.Length);
            WriteType(list.GetType().GetElementType()!, withKind: true);
            // A null item throws, because it cannot be a dictionary key.
            foreach (object item in list)
                Begin(Kind.Reference, IdOf(item));
        }

        private void WriteRecord(object record, int id)
        {
            // An enum is written as a class with one int member: Gold gives value__ = 2.
            bool isEnum = record is Enum;
            (string Name, Type Type, object? Value)[] members = isEnum
                ? [(ENUM_MEMBER, typeof(int), Convert.ToInt32(record))]
                : Array.ConvertAll(MembersOf(record.GetType()),
                    member => (member.Name, member.Property.PropertyType, member.Property.GetValue(record)));
            if (m_described.TryGetValue(record.GetType(), out int model))
            {
                // Only the id, the id of the first record of this type, and the values follow;
                // names and types are taken from that record.
                Begin(Kind.ClassWithId, id, model);
            }
            else
            {
                m_described[record.GetType()] = id;
                Begin(Kind.Class, id);
                m_out.Write(NameOf(record.GetType()));
                m_out.Write(members.Length);
                Array.ForEach(members, member => m_out.Write(member.Name));
                // All names, then all kinds, then all type details, each in the order of members;
                // the values below must keep that order too.
                Array.ForEach(members, member => m_out.Write((byte)KindOf(member.Type)));
                Array.ForEach(members, member => WriteType(member.Type, withKind: false));
                m_out.Write(LIBRARY_ID);
            }

            Array.ForEach(members, member => WriteValue(member.Value));
        }

        /// <summary>What a reader must know of a member beyond its kind.</summary>
        private void WriteType(Type type, bool withKind)
        {
            if (withKind)
                m_out.Write((byte)KindOf(type));
            // A string needs nothing beyond its kind, so it has no case.
            switch (KindOf(type))
            {
                case MemberKind.Primitive:
                    m_out.Write((byte)(type == typeof(int) ? Primitive.Int32 : Primitive.Boolean));
                    break;
                case MemberKind.PrimitiveArray:
                    m_out.Write((byte)Primitive.Single);
                    break;
                case MemberKind.Class:
                    m_out.Write(NameOf(type));
                    m_out.Write(LIBRARY_ID);
                    break;
            }
        }

        private void WriteValue(object? value)
        {
            // Numbers and flags stand bare, since the class description has already told their
            // type; everything else begins with a record kind.
            switch (value)
            {
                case null:
                    Begin(Kind.Null);
                    break;
                case int number:
                    m_out.Write(number);
                    break;
                case bool flag:
                    m_out.Write(flag);
                    break;
                case string text:
                    // Each use of a string gets a new id and its full text, even if the same text
                    // came before.
                    Begin(Kind.String, ++m_lastId);
                    m_out.Write(text);
                    break;
                case Enum:
                    // Values have no identity, and stand where they are used.
                    WriteRecord(value, -++m_lastId);
                    break;
                default:
                    Begin(Kind.Reference, IdOf(value));
                    break;
            }
        }
    }
}
