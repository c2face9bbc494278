namespace Engine;

/// <summary>
/// Pixels or samples that a worker decodes while the game goes on. A template names many of them, and needs none before
/// its first picture; whoever asks earlier waits.
/// </summary>
internal sealed class Deferred<T>
{
    private readonly Lazy<T> m_value;

    /// <param name="standIn">Answers for what turns out to be unreadable, after the fault is logged.</param>
    public Deferred(Func<T> decode, Func<T> standIn, string path)
    {
        m_value = new Lazy<T>(() =>
        {
            try
            {
                return decode();
            }
            catch (ObjectDisposedException)
            {
                // Its bundle was closed meanwhile, so nobody wants it any more.
                return standIn();
            }
            catch (Exception error) when (error is InvalidDataException or IOException)
            {
                Log.Write(LogKind.Error, $"\"{path}\" can't be read: {error.Message}");
                return standIn();
            }
        });
        Task.Run(() => value);
    }

    public T value => m_value.Value;

    public bool isReady => m_value.IsValueCreated;
}
