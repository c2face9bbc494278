/*
 * Prints stored bytes as an indented tree for inspection. Dump opens a reader and starts a Dumper,
 * which descends from records to members, collections and scalars, following the declared types.
 * It must consume exactly the bytes that the handlers would, so a change to the layout of records
 * or collections has to be repeated here. Indentation and the reader's path move together.
 */
using System.Globalization;
using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// Prints a stored value as a tree, line by line, so that damaged data shows everything up to the break.
    /// Without a type the value is taken for a record, and only its member numbers, framing and sizes can be told.
    /// </summary>
    public static void Dump(byte[] data, Type? type, TextWriter output)
    {
        // An empty array stands for null. A missing type becomes object, for which DumpRecord
        // looks up no description, so its members print as unknown.
        if (data.Length == 0)
            output.WriteLine("null");
        else
            Read(data, type ?? typeof(object), output, static (reader, declared, text) => new Dumper(reader, text).DumpRoot(declared));
    }

    /// <summary>Walks the bytes rather than the objects: it runs no code of the records and shows what they would skip.</summary>
    private sealed class Dumper(Reader reader, TextWriter output)
    {
        private int m_indent;

        public TextWriter DumpRoot(Type type)
        {
            // A record at the top level has no size prefix, so it must not go through DumpNested.
            if (IsRecord(type))
                DumpRecord("", type);
            else
                DumpValue("", type);
            return output;
        }

        private void DumpValue(string label, Type type)
        {
            // OpenCollection is tried last because it consumes bytes, which a record or scalar
            // still needs. An unsupported type goes to ReadScalar, where the handler lookup
            // throws.
            TypeFlags flags = GetTypeFlags(type);
            if (IsRecord(type))
                DumpNested(label, type);
            else if (flags is not (TypeFlags.Array or TypeFlags.List or TypeFlags.Dictionary))
                Line(label + ReadScalar(type));
            else if (reader.OpenCollection())
                DumpCollection(label, type);
            else
                Line(label + "null");
        }

        private void DumpNested(string label, Type declared)
        {
            byte width = reader.ReadByte();
            if (width == NullReference)
            {
                Line(label + "null");
                return;
            }

            // The frame limits what remains to this record, which is how DumpRecord knows where to
            // stop.
            int outerEnd = reader.EnterFrame(reader.ReadEnd(width));
            DumpRecord(label, declared);
            reader.LeaveFrame(outerEnd);
        }

        private void DumpRecord(string label, Type declared)
        {
            // Taken before the type id is read, so the printed size includes that byte.
            int size = reader.Remaining;
            byte typeId = reader.ReadByte();
            DataType? stored = declared == typeof(object) ? null : DataType.Get(declared).ForId(typeId);
            // Printed before the members are read, so the heading is there even if a member is
            // damaged.
            Line($"{label}{(stored is null ? "?" : NameOf(stored.Type))} (type id {typeId}, {size} bytes)");
            Enter(stored);
            while (reader.Remaining > 0)
            {
                (ushort id, bool isValueKind) = reader.ReadMemberHeader();
                int index = stored?.GetMemberIndex(id) ?? DataType.InvalidMemberIndex;
                // Set before the value is read, so that the path points at this member if reading
                // fails.
                reader.SetPathIndex(index);
                if (index == DataType.InvalidMemberIndex)
                    DumpUnknown(id, isValueKind);
                else
                    DumpMember(stored!.Members[index]);
                // Cleared so that the next header is not attributed to the member just finished.
                reader.SetPathIndex(DataType.InvalidMemberIndex);
            }
            Leave();
        }

        private void DumpMember(DataMember member)
        {
            KeyAttribute? key = member.Info.GetCustomAttribute<KeyAttribute>();
            string label = key is null ? $"{member.Id} {member.Name} = " : $"{member.Id} \"{key.Name}\" {member.Name} = ";
            // The marker stands in place of a value, so it has to be tested before the declared
            // type is used to read one.
            if (reader.PeekByte() == SELF_MARKER)
            {
                reader.ReadByte();
                Line(label + "(its owner)");
            }
            else
            {
                DumpValue(label, member.Type);
            }
        }

        private void DumpUnknown(ushort id, bool isValueKind)
        {
            // Measured behind the header, so the printed size covers the value alone. The kind
            // from the header is enough to skip it without knowing the type.
            int start = reader.Position;
            reader.SkipValue(isValueKind);
            Line($"{id} ? ({(isValueKind ? "count-prefixed" : "size-prefixed")}, {reader.Position - start} bytes)");
        }

        private void DumpCollection(string label, Type type)
        {
            Type[] parts = type.IsArray ? [type.GetElementType()!] : type.GenericTypeArguments;
            // Only arrays store a rank; lists and dictionaries have a single length. An array of 2
            // x 3 gives a count of 6, and its elements are numbered 0 to 5 in one run.
            int[] lengths = new int[type.IsArray ? ArrayShape.ReadRank(reader) : 1];
            int count = ArrayShape.ReadLengths(reader, lengths);
            Line($"{label}{NameOf(type)} ({string.Join(" x ", lengths)})");
            Enter(null);
            for (int i = 0; i < count; i++)
            {
                reader.SetPathIndex(i);
                // Two type arguments mean a dictionary, one a list or an array.
                if (parts is [var key, var value])
                    DumpEntry(i, key, value);
                else
                    DumpValue($"[{i}] = ", parts[0]);
            }
            Leave();
        }

        private void DumpEntry(int index, Type key, Type value)
        {
            if (key.IsValueType || key == typeof(string))
            {
                // The key is read while the label is built, before DumpValue reads the value,
                // which matches the stored order.
                DumpValue($"[{ReadScalar(key)}] = ", value);
                return;
            }

            // Other keys may print as several lines and cannot serve as a label, so key and value
            // each get an entry of their own.
            DumpValue($"key {index} = ", key);
            DumpValue($"value {index} = ", value);
        }

        /// <summary>An enum is read as its number, so that an undeclared value shows as stored.</summary>
        private string? ReadScalar(Type type) =>
            TypeHelper.Get(type.IsEnum ? type.GetEnumUnderlyingType() : type).ReadRootObject(reader) switch
            {
                null => "null",
                var number when type.IsEnum => Enum.ToObject(type, number).ToString(),
                string text => $"\"{Escape(text)}\"",
                char unit => $"'{Escape(unit.ToString())}'",
                DateTime time => time.ToString("O"),
                var other => Convert.ToString(other, CultureInfo.InvariantCulture),
            };

        /// <summary>Stored texts come from players too; their control characters must not reach a terminal.</summary>
        private static string Escape(string text) =>
            string.Concat(text.Select(unit => char.IsControl(unit) ? $"\\u{(int)unit:X4}" : unit is '"' or '\\' ? $"\\{unit}" : $"{unit}"));

        /// <summary>
        /// Each call needs its Leave. Collections pass null, since their path index is a position
        /// and not a member.
        /// </summary>
        private void Enter(DataType? owner)
        {
            m_indent += 2;
            reader.EnterPath(owner);
        }

        private void Leave()
        {
            m_indent -= 2;
            reader.LeavePath();
        }

        private void Line(string text) => output.WriteLine(new string(' ', m_indent) + text);
    }
}
