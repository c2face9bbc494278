/*
 * Supplies the enums and classes that the serializer tests write, read back and compare. Two
 * interfaces give id 10 to different classes with matching members, so data written for one can be
 * read as the other. An abstract class with one listed subclass covers inheritance and reused
 * member ids. The serializer goes by the As and Member attributes, while the tests compare results
 * through IsEqual.
 */
namespace Serializer;

public static partial class Rududa
{
    public static partial class TestLowLevel
    {
        /// <summary>
        /// Powers of ten on both sides of zero: as signed numbers they fit one byte up to 100, two
        /// up to 10000 and three beyond.
        /// </summary>
        private enum Color
        {
            Black = -1000000,
            White = -100000,
            Red = -10000,
            Green = -1000,
            Blue = -100,
            Yellow = -10,
            Orange = -1,
            Grey = 0,
            Pink = 1,
            Purple = 10,
            Brown = 100,
            Magenta = 1000,
            Violet = 10000,
            Silver = 100000,
            AlphaChanel = 1000000,
        }

        [Flags]
        private enum EFlag { Flag1 = 1, Flag2 = 2, Flag3 = 4, Flag4 = 8 }

        [As(10, typeof(OneThing)), As(11, typeof(OtherThing))]
        private interface ISomething
        {
            string? secondThing { get; set; }

            bool IsEqual(ISomething? s);
        }

        /// <summary>
        /// Shares only id 10 with ISomething. DataType.ForId finds no entry for 11 here, so a
        /// stored OtherThing reads as null, while the members of a OneThing fill a OneThing2.
        /// </summary>
        [As(10, typeof(OneThing2)), As(13, typeof(OtherThing2))]
        private interface ISomething2
        {
            string? secondThing { get; set; }
        }

        /// <summary>
        /// The empty primary constructor provides the parameterless one that
        /// DataType.CreateInstance needs, and the other constructor must chain to it.
        /// </summary>
        private sealed class GenericValue<T>()
        {
            [Member(1)] public T? Value;

            public GenericValue(T value) : this() => Value = value;
        }

        private sealed class OneThing : ISomething
        {
            [Member(1)] public int firstThing;
            [Member(2)] public string? secondThing { get; set; }

            public bool IsEqual(ISomething? s) => s is OneThing other && firstThing == other.firstThing && secondThing == other.secondThing;
        }

        private sealed class OneThing2 : ISomething2
        {
            [Member(1)] public int firstThing;
            [Member(2)] public string? secondThing { get; set; }

            public bool IsEqual(OneThing2? other) =>
                other is not null && firstThing == other.firstThing && secondThing == other.secondThing;
        }

        private sealed class OtherThing : ISomething
        {
            [Member(1)] public float firstThing;
            [Member(2)] public List<sbyte> someData = [1, 127, -1];
            [Member(3)] public string? secondThing { get; set; }

            public bool IsEqual(ISomething? s) =>
                s is OtherThing other && firstThing == other.firstThing && secondThing == other.secondThing
                && someData.SequenceEqual(other.someData);
        }

        private sealed class OtherThing2 : ISomething2
        {
            [Member(1)] public float firstThing;
            [Member(2)] public List<sbyte> someData = [1, 127, -1];
            [Member(3)] public string? secondThing { get; set; }

            public bool IsEquial(OtherThing2? other) =>
                other is not null && firstThing == other.firstThing && secondThing == other.secondThing
                && someData.SequenceEqual(other.someData);
        }

        /// <summary>
        /// CreateInstance throws for an abstract type, so reading as this class depends on the
        /// list: id 64 leads to AbstractIsBase, which can be created.
        /// </summary>
        [As(64, typeof(AbstractIsBase))]
        private abstract class AnAbstractClass
        {
            [Member(1)] public int int1;
            [Member(2)] public float float1 = 0.5f;
            /// <summary>
            /// Private fields are stored too, because MemberDeclaration.Of asks each class level
            /// for its own non-public members.
            /// </summary>
            [Member(3)] private ISomething? something;

            public void SetSomething(ISomething s) => something = s;

            public virtual bool IsEqual(AnAbstractClass a) =>
                int1 == a.int1 && float1 == a.float1 && something is not null && something.IsEqual(a.something);
        }

        /// <summary>Uses the ids of its base class again, and one of its names.</summary>
        private sealed class AbstractIsBase : AnAbstractClass
        {
            /// <summary>
            /// FullId keeps the levels apart: str at level 0 has 1, and int1 one level up has 1 *
            /// 1024 + 1 = 1025.
            /// </summary>
            [Member(1)] public string str = "";
            [Member(2)] public float float2 = 0.5f;
            [Member(3)] private ISomething? something;

            public void SetMySomething(ISomething s) => something = s;

            /// <summary>
            /// For the derived something, the reference comparison accepts null on both sides;
            /// otherwise IsEqual decides, and null on one side alone gives false.
            /// </summary>
            public override bool IsEqual(AnAbstractClass a) =>
                a is AbstractIsBase other && base.IsEqual(a) && str == other.str && float2 == other.float2
                && (something == other.something || something?.IsEqual(other.something) == true);
        }
    }
}
