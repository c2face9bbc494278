using System.Runtime.CompilerServices;

// Figures read alike on all machines, whatever language a machine has.
[assembly: SetCulture("")]

namespace Tests;

/// <summary>Base of tests that touch the engine: each starts on an empty scene without a window, and fails on a logged exception.</summary>
public abstract class EngineTest
{
    protected const float FRAME = 1 / 60f;

    /// <summary>Monday, 5 January 2026, at noon.</summary>
    public const int START_TIME = 1767614400;

    /// <summary>Real seconds that only a failing test waits out, however busy the machine is.</summary>
    protected const float PATIENCE = 180;

    static EngineTest()
    {
        // A new player lives in the zone of the device, and his days would end at another hour on each machine.
        Environment.SetEnvironmentVariable("TZ", "UTC");
        TimeZoneInfo.ClearCachedData();
        App.reset += GameStatics.Restore;
    }

    /// <summary>What was logged during the test. A test that expects an exception takes it with <see cref="TakeLogged"/>.</summary>
    protected List<(LogKind Kind, string Text)> Logged { get; } = [];

    [SetUp]
    public void StartEngine()
    {
        TypeCatalog.Add(typeof(EngineTest).Assembly);
        App.StartHeadless(typeof(GameStart).Assembly);
        ForgetRealTablesAndTexts();
        ServerProcess.Patience = ContentConnection.ConnectLimit = ContentConnection.ReceiveLimit = TimeSpan.FromSeconds(PATIENCE);
        Logged.Clear();
        Log.echo = false;
        Log.received += Note;
        InitKzLog.EnableLogs();
        LogManager.Configure(new ZedivoDebugAppender());
    }

    [TearDown]
    public void FailOnLoggedExceptions()
    {
        Log.received -= Note;
        if (TestContext.CurrentContext.Result.Outcome.Status == NUnit.Framework.Interfaces.TestStatus.Failed)
            Logged.Where(entry => entry.Kind != LogKind.Log).TakeLast(20).ToList()
                .ForEach(entry => TestContext.Out.WriteLine($"{entry.Kind}: {entry.Text}"));
        Assert.That(TakeLogged(LogKind.Exception), Is.Empty);
    }

    protected static void Frames(int count = 1)
    {
        for (int i = 0; i < count; i++)
            App.Step(FRAME);
    }

    protected static void Seconds(float seconds) => Frames((int)MathF.Ceiling(seconds / FRAME));

    /// <summary>Steps until the condition holds; gives workers and sockets real time meanwhile.</summary>
    protected static void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        StepUntil(condition, FRAME, what);

    /// <summary>The same with the game's clock standing, so that no pause or cycle runs out while a slow machine takes its time.</summary>
    protected static void Await(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        StepUntil(condition, 0, what);

    /// <summary>A player who owns every ship that can be built, and fuel for many missions.</summary>
    protected static void BeginWithEveryShip()
    {
        PlayerStart.Begin();
        HeroCollection ships = PlayerData.Current.HeroCollection;
        foreach (HeroData hero in HeroStorage.Instance.Items.Where(hero => hero.Blueprint != null && !ships.Contains(hero.Id)))
            ships.Add(hero.Id);
        PlayerData.Current.Inventory.AddResource(CurrencyType.Stamina, 5000, ignoreCap: true);
    }

    /// <summary>Begins to log the game in, as its start does.</summary>
    protected static TaskBase BeginLogin()
    {
        return new DelegateTask(Steps(GameCore.Instance!)).Run();

        static IEnumerator Steps(GameCore core)
        {
            yield return Connection.Reach(core);
            yield return Connection.LogIn(core);
        }
    }

    /// <summary>Logs the game in, and waits for its configuration.</summary>
    protected static void LogIn()
    {
        TaskBase login = BeginLogin();
        Await(() => login.HasFinished && Connection.IsConfigured && VersionedCacheBase<ArenaConfig>.Instance.CachedDataReady);
    }

    protected List<string> TakeLogged(LogKind kind)
    {
        List<string> texts = [.. Logged.Where(entry => entry.Kind == kind).Select(entry => entry.Text)];
        Logged.RemoveAll(entry => entry.Kind == kind);
        return texts;
    }

    private static void StepUntil(Func<bool> condition, float step, string what)
    {
        long end = Environment.TickCount64 + (long)(PATIENCE * 1000);
        for (int frame = 0; !condition(); frame++)
        {
            if (Environment.TickCount64 > end)
                Assert.Fail($"Never happened: {what}");
            App.Step(step);
            if (frame % 8 == 7)
                Thread.Sleep(1);
        }
    }

    /// <summary>Left open by one test, they would answer where the next has installed none, and the order of tests would matter.</summary>
    private static void ForgetRealTablesAndTexts()
    {
        if (BundleManager.Instance.TryGetAssetBundle(BundleType.GameData, out _))
        {
            BundleManager.Instance.Unload(BundleType.GameData, unloadAllLoadedObjects: true);
            BundleManager.Instance.Unload(BundleType.Localization, unloadAllLoadedObjects: true);
            EngineObject.DestroyNow(TextStorage.Instance);
        }

        EngineObject.DestroyNow(BundleManager.Instance.obj);
    }

    private void Note(string text, string stack, LogKind kind) => Logged.Add((kind, kind == LogKind.Exception ? $"{text}\n{stack}" : text));
}
