using static Game.Content.RemoteFiles;

namespace Tests;

public sealed class RemoteFilesTests : DownloadTest
{
    [Test]
    public void WaitsForApprovalAndThenFetchesFourAtATime()
    {
        var held = new TaskCompletionSource();
        Server.Script = (ask, reply) => ask.First < 0 || held.Task.Wait(TimeSpan.FromSeconds(PATIENCE)) ? reply : null;
        (RemoteFiles set, IRemoteFile[] files, Routine running) = Start(6, approveRequired: true);

        Until(() => set.CurrentState == State.Approving);
        Frames(5);
        Assert.That((set.Size, Server.Ranges.Length), Is.EqualTo((6 * 600_000, 0)));

        set.Approve();
        Frames(2);
        Assert.That(files.Select(file => file.Downloading), Is.EqualTo(new[] { true, true, true, true, false, false }));
        held.SetResult();
        Until(() => running.done);
        Assert.That((set.CurrentState, set.DownloadedFiles, set.Progress), Is.EqualTo((State.Downloaded, 6, 1f)));
    }

    [Test]
    public void FailsWhenAllHaveGivenUpAndGoesOnAfterARetry()
    {
        var held = new TaskCompletionSource();
        Server.Script = (_, _) => held.Task.Wait(TimeSpan.FromSeconds(PATIENCE)) ? new ScriptedServer.Reply(404, []) : null;
        (RemoteFiles set, IRemoteFile[] files, Routine running) = Start(2, approveRequired: false);
        Assert.That(set.Retry(), Is.False);
        held.SetResult();
        Until(() => set.CurrentState == State.Fail);
        Assert.That((set.FailedFile, set.CurrentStats.GetErrorCode(), running.done), Is.EqualTo((files[0], "404", false)));

        Server.Script = (_, reply) => reply;
        Assert.That(set.Retry(), Is.True);
        Until(() => running.done);
        Assert.That((set.DownloadedFiles, set.CurrentStats.RetryCount), Is.EqualTo((2, 1)));
    }

    [Test]
    public void TheRoutineOfADisposedSetEnds()
    {
        (RemoteFiles set, _, Routine running) = Start(1, approveRequired: true, CreateRunner());
        set.Dispose();
        Until(() => running.done);
        Assert.That(set.CurrentState, Is.Not.EqualTo(State.Downloaded));
    }

    private (RemoteFiles, IRemoteFile[], Routine) Start(int count, bool approveRequired, IRemoteFileRunner? runner = null)
    {
        IRemoteFile[] files = [.. Enumerable.Range(0, count).Select(number => CreateFile(Final + number, Partial + number, Server.Url))];
        var set = new RemoteFiles([null, .. files], runner ?? new ZedivoRemoteFileRunner(), approveRequired);
        return (set, files, Unloadable.CreateHost("host").StartRoutine(set.Download()));
    }
}
