using System.Runtime.CompilerServices;

namespace Serializer;

public static partial class Rududa
{
    /// <summary>Counts the objects around the current one: a stack overflow could not be caught.</summary>
    internal struct Nesting
    {
        // The runtime's check leaves room for far more levels than these, and flat records are spared its cost.
        private const int LEVELS_PER_STACK_CHECK = 8;

        private int m_depth;

        public void Enter()
        {
            if (++m_depth % LEVELS_PER_STACK_CHECK == 0)
                RuntimeHelpers.EnsureSufficientExecutionStack();
            if (m_depth > MAX_NESTING)
                throw TooDeep();
        }

        public void Leave() => m_depth--;

        private static ArgumentException TooDeep() => new($"Objects are nested more than {MAX_NESTING} deep, or form a cycle");
    }
}
