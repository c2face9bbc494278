namespace Game.Content;

/// <summary>Keeps a set of files going.</summary>
public interface IRemoteFileRunner
{
    /// <summary>Steps of a routine that ends when the set is downloaded or disposed.</summary>
    IEnumerator Download(RemoteFiles files);
}

/// <summary>Steps the set on a worker, because starting a file waits for its connection.</summary>
public sealed class ThreadPoolRemoteFileRunner : IRemoteFileRunner
{
    private const int STEP_MILLISECONDS = 100;

    public IEnumerator Download(RemoteFiles files)
    {
        // Every start-up runs sets without files, which must not cost it a single frame.
        if (files.TotalFiles == 0)
            files.Update();
        else
            ThreadPool.QueueUserWorkItem(Work, files, preferLocal: false);

        while (!files.IsOver)
            yield return null;
    }

    private static void Work(RemoteFiles files)
    {
        for (files.Update(); !files.IsOver; files.Update())
            Thread.Sleep(STEP_MILLISECONDS);
    }
}

/// <summary>Steps the set once a frame, for the web build, which has no threads.</summary>
public sealed class ZedivoRemoteFileRunner : IRemoteFileRunner
{
    public IEnumerator Download(RemoteFiles files)
    {
        for (files.Update(); !files.IsOver; files.Update())
            yield return null;
    }
}
