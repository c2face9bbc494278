/*
 * Sends objects of polymorphic, abstract and generic classes through the serializer and back, to
 * check that a stored type id leads to the right class. The first two tests read the bytes under a
 * declared interface or base class and pass their findings to Require, which throws on false. In
 * the generic test, a failed copy shows as an exception from Serialize or Deserialize.
 */
using System.Diagnostics.CodeAnalysis;

namespace Serializer;

public static partial class Rududa
{
    public static partial class TestLowLevel
    {
        private static void TestPolymorphism()
        {
            ISomething one = new OneThing();
            one.secondThing = "1:one";
            byte[] data = Serialize(one);
            ISomething? result = ReadBack<ISomething>(data, typeof(ISomething));
            // The same bytes must read under the interface, whose list supplies the class, and
            // under OneThing itself.
            Require(result is OneThing && one.IsEqual(result) && one.IsEqual(Deserialize<OneThing>(data)));

            // The elements stand for ids 10, 11, none and 10, which the two reads below resolve
            // against different lists.
            data = Serialize(new List<ISomething?> { new OneThing(), new OtherThing(), null, new OneThing() });
            Require(ReadBack<List<ISomething?>>(data, typeof(List<ISomething>)) is [OneThing, OtherThing, null, OneThing]);

            // The second interface has a class of its own for id 10, and none for id 11.
            Require(ReadBack<List<ISomething2?>>(data, typeof(List<ISomething2>)) is [OneThing2, null, null, OneThing2]);
        }

        private static void TestAbstractClass()
        {
            var value = new AbstractIsBase { int1 = 17, str = "str" };
            // AnAbstractClass.IsEqual is false while its own something is null, so the final check
            // depends on this call.
            value.SetSomething(new OneThing { secondThing = "2:second" });
            value.SetMySomething(new OtherThing { secondThing = "6:six" });
            AnAbstractClass? result = ReadBack<AnAbstractClass>(Serialize(value), typeof(AnAbstractClass));
            Require(result is AbstractIsBase && result.IsEqual(value));
        }

        private static void TestGenericClass()
        {
            GenericValue<int>? ten = Copy(new GenericValue<int>(10));
            Copy(GetArrayWithRandomValues(LARGEST_SIZE, () => new GenericValue<int>(GetRandomInt())));

            // One after the other, the three nested size fields grow from two bytes to three.
            for (int length = 65515; length <= 65544; length++)
                Copy(new GenericValue<GenericValue<byte[]>>(new GenericValue<byte[]>(new byte[length])));

            Console.WriteLine(ten!.Value);

            static T? Copy<T>(T value) => Deserialize<T>(Serialize(value));
        }

        private static void Require([DoesNotReturnIf(false)] bool condition)
        {
            if (!condition)
                throw new ArgumentException("Polymorphism not working!");
        }
    }
}
