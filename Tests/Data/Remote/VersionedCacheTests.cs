/*
 * Checks the cache that keeps a downloaded TitanConfig on disk and asks the server whether its
 * revision is still current, and the task that refreshes it. Cache replaces the server by two
 * delegates on the shared instance, which note their calls and reply at once from the fields
 * below. A test sets those fields, gets the record, and compares both the record and the calls.
 * Restart starts the application again but keeps the profile, so a copy on disk can be found by
 * the next start.
 */
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class VersionedCacheTests : EngineTest
{
    private readonly List<string> m_calls = [];
    private (TitanConfig? Record, ServerResponseCodes Code) m_served;
    /// <summary>
    /// Separate from the code in m_served, so that the question can fail while a download would
    /// succeed.
    /// </summary>
    private ServerResponseCodes m_validationCode;

    private static string CacheFile => Path.Combine(App.cachePath, "Cached_TitanConfig.bin");

    /// <summary>
    /// NUnit by default runs the tests of a fixture on one instance, so without this a test would
    /// inherit the answers of the one before.
    /// </summary>
    [SetUp]
    public void Serve()
    {
        m_calls.Clear();
        m_served = (new TitanConfig { Revision = 3 }, OK);
        m_validationCode = OK;
    }

    [Test]
    public void TheFirstStartDownloadsAndTheNextOnlyAsks()
    {
        Assert.That(Get()?.Revision, Is.EqualTo(3));
        Assert.That(Calls, Is.EqualTo("fetch"));

        Restart();
        Assert.That(Get()?.Revision, Is.EqualTo(3));
        Assert.That(Calls, Is.EqualTo("validate 3"));

        Restart();
        // The server now has revision 4, so the copy with 3 is refused and a download follows the
        // question.
        m_served.Record = new TitanConfig { Revision = 4 };
        Assert.That(Get()?.Revision, Is.EqualTo(4));
        Assert.That(Calls, Is.EqualTo("validate 3, fetch"));
    }

    /// <summary>Two hosts number their seasons alike, and each may have rules of his own for them.</summary>
    [Test]
    public void TheRulesOfAHostStayAtHisServer()
    {
        string[][] servers = [[], ["--server", "there:1337/word"], ["--server", "there:1337/another"]];
        // The revision is the same everywhere, so DivisionSize tells whose record came back.
        // Server 0 keeps its copy, while servers 1 and 2 share one file: 2 has overwritten the
        // copy of 1, which must fetch again at the end.
        foreach ((int server, string calls) in ((int, string)[])
            [(0, "fetch"), (1, "fetch"), (2, "fetch"), (0, "validate 3"), (2, "validate 3"), (1, "fetch")])
        {
            Restart(servers[server]);
            m_served.Record = new TitanConfig { Revision = 3, DivisionSize = server };
            Assert.That((Get()?.DivisionSize, Calls), Is.EqualTo(((int?)server, calls)));
        }

        Assert.That(Directory.GetFiles(App.cachePath, "Cached_TitanConfig*"), Has.Length.EqualTo(2));
    }

    [Test]
    public void ADamagedFileCostsOneErrorAndOneDownload()
    {
        // A fixed pattern of bytes, wrapped at 256, so that each run reads the same damage. No
        // revision can be taken from it, hence a download without a question.
        File.WriteAllBytes(CacheFile, [.. Enumerable.Range(1, 200).Select(i => (byte)(i * 37))]);
        Assert.That(Get()?.Revision, Is.EqualTo(3));
        Assert.That((Calls, TakeLogged(LogKind.Error).Count), Is.EqualTo(("fetch", 1)));
    }

    [TestCase(OK, TestName = "An answer without a record")]
    [TestCase(DataCorruption, TestName = "An unreadable answer")]
    [TestCase(HostUnreachable, TestName = "No answer")]
    public void LeavesTheOldRecordAndIsAFailure(ServerResponseCodes code)
    {
        Get();
        Restart();
        m_served = (null, code);
        // Revision 4 makes the stored 3 outdated, which forces the download that then fails. The
        // short form of Get can't be used here, as it reads the revision from a record that is
        // null.
        VersionedCacheBase<TitanConfig> cache = Cache(currentRevision: 4);

        // The caller gets null and not the stale record, which stays in CachedData but no longer
        // counts as ready.
        Assert.That((Get(cache), cache.CachedDataReady, cache.CachedData?.Revision), Is.EqualTo(((TitanConfig?)null, false, (int?)3)));

        // The server has said already that the copy is outdated.
        m_calls.Clear();
        m_served = (new TitanConfig { Revision = 4 }, OK);
        // A retry goes straight to the download. The calls were cleared by hand because Cache,
        // which normally does so, isn't called again.
        Assert.That((Get(cache)?.Revision, Calls), Is.EqualTo(((int?)4, "fetch")));
    }

    [Test]
    public void AFailedQuestionChangesNothing()
    {
        VersionedCacheBase<TitanConfig> cache = Cache(currentRevision: 3);
        Get(cache);
        // The reply still says that revision 3 is current, but a failure code outweighs it: the
        // caller gets null and the copy remains ready.
        m_validationCode = HostUnreachable;
        Assert.That((Get(cache), cache.CachedDataReady), Is.EqualTo(((TitanConfig?)null, true)));
    }

    [Test]
    public void RefreshingGoesOnAfterFailuresAndFaultyListeners()
    {
        List<RequestTaskResult> results = [];
        m_served = (null, OK);
        // Called before Init on purpose: without a cache this must do nothing, and it adds no
        // result below.
        RemoteDataUpdateTask<TitanConfig>.RequestUpdate();
        RemoteDataUpdateTask<TitanConfig>.Init(Cache(currentRevision: 3));
        RemoteDataUpdateTask<TitanConfig>.OnRequestCompleted = (result, _) =>
        {
            results.Add(result);
            throw new InvalidOperationException("on purpose");
        };

        RemoteDataUpdateTask<TitanConfig>.RequestUpdate();
        Frames(5);
        Assert.That(results, Is.EqualTo(new[] { RequestTaskResult.Failure }));

        m_served = (new TitanConfig { Revision = 3 }, OK);
        // Nobody requests the second update; the task repeats it by itself once the delay after a
        // failure is over.
        Seconds(RemoteDataUpdateTask<TitanConfig>.s_failureDelay + 1);
        Assert.That(results, Is.EqualTo(new[] { RequestTaskResult.Failure, RequestTaskResult.Success }));
        // One error for each result: the listener's exception is logged and doesn't stop the
        // refreshing.
        Assert.That(TakeLogged(LogKind.Error), Has.Exactly(2).Contains("on purpose"));
    }

    [Test]
    public void WhoeverWaitsForAnUpdateIsReleasedByANewCache()
    {
        VersionedCacheBase<TitanConfig> cache = Cache(currentRevision: 3);
        // Never replies, so the update stays pending until Init is called again, even with the
        // same cache.
        cache.OnRequestRemoteData = _ => { };
        RemoteDataUpdateTask<TitanConfig>.Init(cache);
        RemoteDataUpdateTask<TitanConfig>.RequestUpdate();
        Frames(2);
        Assert.That(RemoteDataUpdateTask<TitanConfig>.IsUpdating);

        RemoteDataUpdateTask<TitanConfig>.Init(cache);
        Assert.That(RemoteDataUpdateTask<TitanConfig>.IsUpdating, Is.False);
    }

    [Test]
    public void TheBuiltInRecordReplacesNoneOfTheServer()
    {
        TitanConfig served = TitanConfig.Current = Get()!;
        // Current already holds a record from the server, and installing the built-in content must
        // leave that very object in place.
        new RemoteContent().Install();
        Assert.That(TitanConfig.Current, Is.SameAs(served));
    }

    private string Calls => string.Join(", ", m_calls);

    private static void Restart(params string[] switches)
    {
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        Switches.Set(switches);
    }

    /// <summary>
    /// Takes the served revision as the current one, so a stored copy is confirmed exactly when its
    /// revision equals that of the served record.
    /// </summary>
    private TitanConfig? Get() => Get(Cache(m_served.Record!.Revision));

    private static TitanConfig? Get(VersionedCacheBase<TitanConfig> cache)
    {
        List<TitanConfig?> answers = [];
        cache.GetData(answers.Add);
        // Single fails unless the callback has run exactly once before GetData returns.
        return answers.Single();
    }

    /// <summary>
    /// Starts a new list of calls. The current revision is fixed by this call, whereas m_served and
    /// m_validationCode are read at each reply and may be changed afterwards.
    /// </summary>
    private VersionedCacheBase<TitanConfig> Cache(int currentRevision)
    {
        m_calls.Clear();
        VersionedCacheBase<TitanConfig> cache = VersionedCacheBase<TitanConfig>.Instance;
        cache.OnRequestRemoteData = reply =>
        {
            m_calls.Add("fetch");
            reply(m_served.Record, m_served.Code);
        };
        cache.OnValidateCachedData = (revision, reply) =>
        {
            m_calls.Add($"validate {revision}");
            reply(revision == currentRevision, m_validationCode);
        };
        return cache;
    }
}
