namespace Server;

/// <summary>Lets so many go on at once. Whoever waits for his turn keeps no thread.</summary>
public sealed class Turns(int atOnce)
{
    private readonly SemaphoreSlim m_free = new(atOnce);

    /// <summary>The turn ends when the answer is disposed of.</summary>
    /// <param name="gone">Ends the waiting.</param>
    public async Task<Turn> Take(CancellationToken gone)
    {
        await m_free.WaitAsync(gone);
        return new Turn(m_free);
    }

    /// <summary>The default one is that of work that needs none.</summary>
    public readonly struct Turn(SemaphoreSlim? free) : IDisposable
    {
        public void Dispose() => free?.Release();
    }
}
