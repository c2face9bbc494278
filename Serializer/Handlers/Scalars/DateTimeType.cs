namespace Serializer;

public static partial class Rududa
{
    internal static partial class TypeHelper
    {
        /// <summary>The ticks alone: whatever its kind was, a date-time reads back as UTC without conversion.</summary>
        private sealed class DateTimeType() : CompactHandler<DateTime>(sizeof(long))
        {
            protected override ulong ToBits(DateTime value) => (ulong)value.Ticks;

            protected override DateTime FromBits(ulong bits) => new((long)bits, DateTimeKind.Utc);
        }
    }
}
