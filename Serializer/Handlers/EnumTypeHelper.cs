/*
 * Builds the handler for an enum and stores its value with the handler of the underlying integer.
 * Create picks the number type and constructs EnumType, whose bit casts turn one into the other
 * without boxing. Writing takes any value; only reading checks it against the declared ones.
 */
using System.Runtime.CompilerServices;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>Lets an enum travel as its underlying integer.</summary>
    private static class EnumTypeHelper
    {
        public static Handler Create(Type enumType)
        {
            Type underlying = Enum.GetUnderlyingType(enumType);
            // The range of type codes spans the eight integer types from sbyte to ulong, so an
            // enum over char, bool or nint is refused.
            if (Type.GetTypeCode(underlying) is < TypeCode.SByte or > TypeCode.UInt64)
                throw new ArgumentException($"Enum with underlying type '{underlying.Name}' is not supported");

            return TypeHelper.Construct<Handler>(typeof(EnumType<,>), [enumType, underlying]);
        }

        /// <summary>Flags keep every bit; an undeclared value of a plain enum reads as the first member in unsigned order.</summary>
        private sealed class EnumType<TEnum, TNumber> : Handler<TEnum>
            where TEnum : struct, Enum
            where TNumber : struct, IEquatable<TNumber>
        {
            private readonly Handler<TNumber> m_number = TypeHelper.Get<TNumber>();
            private readonly TNumber[] m_values = (TNumber[])Enum.GetValuesAsUnderlyingType<TEnum>();
            private readonly bool m_flags = typeof(TEnum).IsDefined(typeof(FlagsAttribute), inherit: false);

            public override int GetSize(TEnum value, Writer writer) => m_number.GetSize(Unsafe.BitCast<TEnum, TNumber>(value), writer);

            public override void Write(TEnum value, Writer writer) => m_number.Write(Unsafe.BitCast<TEnum, TNumber>(value), writer);

            public override TEnum Read(Reader reader)
            {
                TNumber number = m_number.Read(reader);
                // With A = -1 and B = 2, a stored 7 reads as B, since -1 sorts last when taken as
                // unsigned.
                return Unsafe.BitCast<TNumber, TEnum>(m_flags || m_values.AsSpan().Contains(number) ? number : m_values[0]);
            }
        }
    }
}
