namespace Game.Foundation;

/// <summary>
/// A task that runs as long as the account is played. After a fault it begins anew, since nobody else would take up its work before the
/// next start of the game.
/// </summary>
public abstract class WatchTask : TaskBase
{
    private static readonly WaitForRealTime s_pauseAfterFault = new(5);

    /// <summary>Like <see cref="Routine"/>, and made again after each fault. It may yield tasks and waits, but no iterator.</summary>
    protected abstract IEnumerator Watch();

    protected sealed override IEnumerator Routine()
    {
        bool hasFailed;
        do
        {
            IEnumerator watch = Watch();
            using (watch as IDisposable)
            {
                while (Advance(watch, out hasFailed))
                    yield return watch.Current;
            }

            if (hasFailed)
                yield return s_pauseAfterFault;
        }
        while (hasFailed);
    }

    private bool Advance(IEnumerator watch, out bool hasFailed)
    {
        hasFailed = false;
        try
        {
            return watch.MoveNext();
        }
        catch (Exception error)
        {
            hasFailed = true;
            KzLog.Error($"{this} begins anew after a fault: {error}");
            return false;
        }
    }
}
