/*
 * Checks that CodeWarmer.Compile compiles the methods of the given types without running their
 * static initialisers. The nested types count their initialisation in one shared field, which is
 * still zero after warming and two after the first use, while the JIT count of this thread stands
 * still.
 */
using System.Runtime;

namespace Tests;

public sealed class CodeWarmerTests
{
    private static int s_initialised;

    [Test]
    public void WarmedCodeIsCompiledButNothingOfItHasRun()
    {
        CodeWarmer.Compile([typeof(Cold), typeof(ColdFields)]);
        Assert.That(s_initialised, Is.Zero, "static state belongs to the main thread");

        long compiled = JitInfo.GetCompiledMethodCount(currentThread: true);
        // Cold raises the counter to 1 and ColdFields to 2, so the sum is 1 + 2 + 2 = 5.
        int sum = Cold.Read() + ColdFields.Read() + new ColdFields().Virtual();
        long compiledSince = JitInfo.GetCompiledMethodCount(currentThread: true) - compiled;
        Assert.That((sum > 0, s_initialised, compiledSince), Is.EqualTo((true, 2, 0L)));
    }

    private static class Cold
    {
        static Cold() => s_initialised++;

        public static int Read() => s_initialised;
    }

    private class ColdFields
    {
        private static readonly int s_number = ++s_initialised;

        public static int Read() => s_number;

        public virtual int Virtual() => s_number;
    }
}
