/*
 * Finds or builds the handler that stores a given type. Get looks in the shared table, and on a
 * miss Create chooses a handler by the kind of the type. Handlers of lists, dictionaries and enums
 * call Get again while they are constructed, so one request builds the handlers of the nested
 * types as well. The table is shared by all threads.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>The handler of each declared type, built on first use.</summary>
    internal static partial class TypeHelper
    {
        private static readonly ConcurrentDictionary<Type, Handler> s_handlers = new();

        public static Handler<T> Get<T>() => (Handler<T>)Get(typeof(T));

        public static Handler Get(Type type)
        {
            // This lookup comes first even during a registration, so finished handlers are reused.
            if (s_handlers.TryGetValue(type, out Handler? handler))
                return handler;

            // Two threads may build the same handler at once; GetOrAdd keeps one and gives it to
            // both. Value types are kept even during a registration, as their handlers lead to no
            // record description.
            handler = Create(type);

            // During a registration the handler may lead to an unfinished description, which no other thread must meet.
            return DataType.IsRegistering && !type.IsValueType ? handler : s_handlers.GetOrAdd(type, handler);
        }

        /// <summary>Constructs a generic type; an error of its constructor arrives unwrapped.</summary>
        public static T Construct<T>(Type definition, Type[] typeArguments, params object[] arguments) =>
            (T)definition.MakeGenericType(typeArguments).GetConstructors()[0]
                .Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null);

        /// <summary>
        /// The kinds are matched exactly, so a bare Reference falls through to the exception. An
        /// array passes its element handler to the constructor, since its element type cannot be
        /// taken from generic arguments.
        /// </summary>
        private static Handler Create(Type type) => GetTypeFlags(type) switch
        {
            TypeFlags.Bool => new BoolType(),
            TypeFlags.Byte => new ByteType(),
            TypeFlags.SByte => new SByteType(),
            TypeFlags.Char => new CharType(),
            TypeFlags.Short => new ShortType(),
            TypeFlags.UShort => new UShortType(),
            TypeFlags.Int => new IntType(),
            TypeFlags.UInt => new UIntType(),
            TypeFlags.Long => new LongType(),
            TypeFlags.ULong => new ULongType(),
            TypeFlags.Float => new FloatType(),
            TypeFlags.Double => new DoubleType(),
            TypeFlags.Decimal => new DecimalType(),
            TypeFlags.DateTime => new DateTimeType(),
            TypeFlags.String => new StringType(),
            TypeFlags.Enum => EnumTypeHelper.Create(type),
            TypeFlags.Array => Construct<Handler>(typeof(ArrayType<,>), [type, type.GetElementType()!], Get(type.GetElementType()!)),
            TypeFlags.List => Construct<Handler>(typeof(ListType<>), type.GenericTypeArguments),
            TypeFlags.Dictionary => Construct<Handler>(typeof(DictionaryType<,>), type.GenericTypeArguments),
            TypeFlags.Class or TypeFlags.Abstract or TypeFlags.Interface => Construct<Handler>(typeof(ObjectType<>), [type]),
            _ => throw new ArgumentException($"Type '{type.FullName}' is not suppoerted"),
        };
    }
}
