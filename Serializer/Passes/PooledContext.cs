namespace Serializer;

public static partial class Rududa
{
    /// <summary>
    /// The state of one call. Each thread keeps a stack of idle ones, so a getter or callback may use the serializer itself.
    /// </summary>
    internal abstract class PooledContext<TSelf> : IDisposable where TSelf : PooledContext<TSelf>, new()
    {
        [ThreadStatic] private static TSelf? s_idle;

        private TSelf? m_nextIdle;

        public static TSelf Rent()
        {
            TSelf context = s_idle ?? new TSelf();
            s_idle = context.m_nextIdle;
            return context;
        }

        public void Dispose()
        {
            Reset();
            m_nextIdle = s_idle;
            s_idle = (TSelf)this;
        }

        /// <summary>Forgets the call, finished or failed, and lets go of its objects.</summary>
        protected abstract void Reset();
    }
}
