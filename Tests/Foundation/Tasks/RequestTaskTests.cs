/*
 * Checks how request tasks turn answers into results, how they space their retries and how
 * RequestUpdateTask repeats a request. Most requests here answer within Run, so results can be
 * read right after it; where delays count, frames of one second are stepped and the sending frames
 * compared. The retry settings are static and are put back after each test.
 */
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class RequestTaskTests : EngineTest
{
    [TearDown]
    public void RestoreSettings()
    {
        SimpleRequestTask.MaxRetriesDefault = 1;
        SimpleRequestTask.DefaultDelayBeforeRetry = 0;
    }

    [TestCase(OK, Banned, RequestTaskResult.Success)]
    [TestCase(Banned, OK, RequestTaskResult.Failure)]
    public void TheFirstAnswerWins(ServerResponseCodes first, ServerResponseCodes second, RequestTaskResult expected)
    {
        // Both answers come within the same call. The first fixes result and code, and the second
        // must not change either.
        var task = DelegateRemoteCallRequestTask.Create(answer =>
        {
            answer(first);
            answer(second);
        });
        task.Run();
        Assert.That((task.State, task.Result, task.ResponseCode), Is.EqualTo((TaskState.Completed, expected, first)));
    }

    [Test]
    public void AMissingCallFailsInsteadOfWaiting()
    {
        // With nothing to call no answer could ever come, so the task ends at once with
        // InternalError.
        var task = DelegateRemoteCallRequestTask.Create(null);
        task.Run();
        Assert.That((task.HasFinished, task.ResponseCode), Is.EqualTo((true, InternalError)));
    }

    [Test]
    public void RetriesKeepTheirDistance()
    {
        // The setting counts the first attempt too: three requests go out, two seconds apart, in
        // frames 0, 2 and 4, and none follows in the remaining steps.
        SimpleRequestTask.MaxRetriesDefault = 3;
        SimpleRequestTask.DefaultDelayBeforeRetry = 2;
        var sent = new List<int>();
        DelegateRemoteCallRequestTask.Create(answer =>
        {
            sent.Add(Time.frame);
            answer(NoData);
        }).Run();
        for (int i = 0; i < 10; i++)
            App.Step(1);
        Assert.That(sent.Select(frame => frame - sent[0]), Is.EqualTo(new[] { 0, 2, 4 }));
    }

    /// <summary>
    /// A version mismatch leaves the task without a result or error text. After LowerVersion the
    /// request is sent again and receives the scripted OK, which gives Success.
    /// </summary>
    [TestCase(HostUnreachable, ExpectedResult = "Failure error_host_unreachable")]
    [TestCase(InternalError, ExpectedResult = "Failure error_internal_error_on_server")]
    [TestCase(Maintenance, ExpectedResult = "Failure error_maintainance")]
    [TestCase(VersionMismatch, ExpectedResult = "None ", TestName = "a version mismatch keeps the request waiting")]
    [TestCase(LowerVersion, ExpectedResult = "Success ", TestName = "a lower version sends the request again")]
    public string DefaultHandling(ServerResponseCodes code)
    {
        var task = new Scripted(code, OK);
        task.Run();
        return $"{task.Result} {task.Error}";
    }

    [Test]
    public void PollingComesBackSoonerAfterAFailure()
    {
        // The list is static and may hold frames from an earlier run.
        FailsTwice.Sent.Clear();
        new RequestUpdateTask<FailsTwice>(cycle: 10, failureDelay: 3).Run();
        for (int i = 0; i < 20; i++)
            App.Step(1);
        // The first two requests fail and are repeated after 3 seconds each; the third succeeds,
        // so the next one waits the full cycle of 10, from frame 6 to 16.
        Assert.That(FailsTwice.Sent.Select(frame => frame - FailsTwice.Sent[0]), Is.EqualTo(new[] { 0, 3, 6, 16 }));
    }

    private sealed class Scripted(params ServerResponseCodes[] answers) : NetworkRequestTask
    {
        private int m_sent;

        protected override void Request()
        {
            // Each request takes the next scripted answer, so a test must supply one for every
            // request that it expects.
            ResponseCode = answers[m_sent++];
            if (ResponseCode == OK)
                FinishRequest(RequestTaskResult.Success);
            else
                defaultHandling(ResponseCode);
        }
    }

    private sealed class FailsTwice : RemoteCallRequestTask
    {
        public static List<int> Sent { get; } = [];

        protected override void Request()
        {
            Sent.Add(Time.frame);
            // Sent already includes the current request, so the third is the first to succeed.
            FinishRequest(Sent.Count > 2 ? OK : NoData);
        }
    }
}
