/*
 * Follows events from their JSON form through the bounded queue and its saved file to the server,
 * which takes only signed ones. SetUp provides the key and starts the manager, but the server's
 * address is set only by Connect, so a test decides when delivery can begin. Restart starts the
 * game again with the same profile and runs an optional step before the manager loads its saved
 * queue. Delivery takes time, so tests wait for the count to reach zero before they look at what
 * was received.
 */
namespace Tests;

public sealed class EventQueueTests : ServerTest
{
    private static EventManager Manager => EventManager.Instance;

    private static string[] Received => DailyLinesOf("events");

    [SetUp]
    public void StartReporting()
    {
        Environment.SetEnvironmentVariable(TAConfig.KEY_VARIABLE, TAConfig.Instance.Key);
        Begin();
    }

    /// <summary>
    /// The variable belongs to the whole process and would otherwise still be set for later tests.
    /// </summary>
    [TearDown]
    public void ForgetKey() => Environment.SetEnvironmentVariable(TAConfig.KEY_VARIABLE, null);

    /// <summary>
    /// Characters outside ASCII become lower-case escapes, the emoji as its two UTF-16 halves,
    /// while the slash stays as it is. NaN and infinity have no form in JSON and become null.
    /// </summary>
    [TestCase("a\"\\\b\f\n\r\t/é\u007f😀", ExpectedResult = "\"a\\\"\\\\\\b\\f\\n\\r\\t/\\u00e9\\u007f\\ud83d\\ude00\"")]
    [TestCase(0.1f, ExpectedResult = "0.1")]
    [TestCase(float.NaN, ExpectedResult = "null")]
    [TestCase(double.NegativeInfinity, ExpectedResult = "null")]
    [TestCase(long.MaxValue, ExpectedResult = "9223372036854775807")]
    [TestCase(MissionDifficulty.Hard, ExpectedResult = "\"Hard\"")]
    [TestCase((object)new object?[] { null, true, "x" }, ExpectedResult = "[null,true,\"x\"]")]
    public string ValuesAreWrittenTheSameOnEveryMachine(object value)
    {
        System.Globalization.CultureInfo culture = Thread.CurrentThread.CurrentCulture;
        // German writes a decimal comma, so a writer that followed the culture would turn 0.1 into
        // 0,1.
        Thread.CurrentThread.CurrentCulture = System.Globalization.CultureInfo.GetCultureInfo("de-DE");
        try
        {
            return EventJson.Write(value);
        }
        finally
        {
            Thread.CurrentThread.CurrentCulture = culture;
        }
    }

    [Test]
    public void AnEventOpensWithThePlayerAndKeepsThePlaceOfAKeyThatIsSetAgain()
    {
        TimeManager.SetTime(1000);
        var session = new LogicSession { SessionData = new SessionData { Id = [1, 0, 0, 0, 0, 0, 0, 0x80, 9, 9] } };
        session.AuthManager.UserAuthData = new UserAuthData { clientId = 7 };
        GameCore.Instance!.Session = session;

        // 1000 seconds become 1000000 milliseconds. The first eight bytes of the session id,
        // lowest first, read as a signed number give -9223372036854775807, and the two nines after
        // them don't count. User 8 replaces 7 in its old place, and the second "a" replaces the
        // first.
        string json = EventBuilder.Create("Test").SetValue("a", 1).SetUserId(8).SetValue("a", "b").GetEvent().Json;

        Assert.That(json, Is.EqualTo("""
            {"event_name":"Test","event_time":1000000,"uid":8,"sid":-9223372036854775807,"location_name":"None.Null","a":"b"}
            """));
    }

    [Test]
    public void EventsSurviveARestartAndArriveOnce()
    {
        string[] names = ["One", "Two", "Three", "Four", "Five", "Six", "Seven"];
        Array.ForEach(names, name => EventManager.SendSimpleMessage(name, "…"));
        // Store keeps an event under an id, apart from the queue. After the restart the count is
        // therefore 7 and not 8, id 0 is taken so that the next is 1, and Take hands the event out
        // once.
        Manager.Store(new Event("{\"event_name\":\"Held\"}"), Manager.GetNextEventId());
        Manager.Shutdown();
        EventManager.SendSimpleMessage("TooLate", null);

        Restart(Connect);
        Assert.That((Manager.EventCount, Manager.GetNextEventId()), Is.EqualTo((7, 1)));
        Manager.Send(Manager.Take(0)!);
        Assert.That(Manager.Take(0), Is.Null);
        Until(() => Manager.EventCount == 0);
        Assert.That(ReceivedNames(), Is.EquivalentTo([.. names, "Held"]));
        Assert.That(TakeLogged(LogKind.Log), Has.None.Contains("value: "), "a log may hold the name only");

        Manager.Shutdown();
        // A second start shows that delivered events are gone from the saved file as well.
        Restart();
        Assert.That(Manager.EventCount, Is.Zero);
    }

    [Test]
    public void TheQueueNeverGrowsWithoutEnd()
    {
        for (int i = 0; i < 1003; i++)
            EventManager.SendSimpleMessage($"E{i}", null);
        Assert.That(Manager.EventCount, Is.EqualTo(1000));
        Manager.Save();
        // Of E0 to E1002 the oldest three had to go, so the saved queue begins with E3.
        Assert.That(LocalData.Load<EventManager.PersistentData>(LocalData.TAnalyticsDataFile)!.Events[0].Json, Does.Contain("\"E3\""));
    }

    [Test]
    public void ADamagedQueueCostsOnlyItself()
    {
        Manager.Shutdown();
        // Written after Shutdown, which saves the queue and would otherwise replace the nonsense.
        File.WriteAllText(Path.Combine(App.savePath, LocalData.TAnalyticsDataFile), "nonsense");
        Restart();
        Assert.That((Manager.IsInit, Manager.EventCount), Is.EqualTo((true, 0)));
        TakeLogged(LogKind.Error);
    }

    [Test]
    public void AnExceptionSendsOnlyTheNewsOfItAndThenEndsTheGame()
    {
        EventManager.SendSimpleMessage("Before", null);
        Connect();
        new SceneObject("reporter").Add<ErrorReporter>();
        Log.Write(new InvalidOperationException("it broke"));
        TakeLogged(LogKind.Exception);

        // The clock stands, so only the event's arrival can end the game.
        Await(() => App.exitCode == 1);

        Assert.That(string.Join('\n', Received),
            Does.Match("\"error_name\":\"exception\",\"error_text\":\"[^\"]*it broke").And.Not.Contain("Before"));
        // No Connect this time, so nothing can leave the queue and the count shows what was saved:
        // "Before" alone, without the exception's event, which has already arrived.
        Restart();
        Assert.That(Manager.EventCount, Is.EqualTo(1), "what was queued waits for the next start");
    }

    /// <summary>
    /// The signature is made from the first text, while the second, if given, is sent in its place.
    /// The texts answered with 400 are signed correctly and refused for their form: two lines, an
    /// array, a JSON text cut short.
    /// </summary>
    [TestCase("{\"event_name\":\"A\"}", null, ExpectedResult = 200)]
    [TestCase("{\"event_name\":\"A\"}", "{\"event_name\":\"B\"}", ExpectedResult = 401, TestName = "one changed byte is refused")]
    [TestCase("{\"a\":1}\n{}", null, ExpectedResult = 400)]
    [TestCase("[1]", null, ExpectedResult = 400)]
    [TestCase("{\"event_name\":", null, ExpectedResult = 400)]
    public int OnlySignedEventsAreTaken(string signed, string? sent)
    {
        using var client = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, $"http://{Address}/events/post");
        request.Headers.TryAddWithoutValidation("Authorization", new Event(signed).Sign);
        request.Content = new StringContent(sent ?? signed);
        int status = (int)client.Send(request).StatusCode;
        Assert.That(Received, Has.Length.EqualTo(status == 200 ? 1 : 0));
        return status;
    }

    [Test]
    public void WishesAboutPersonalDataAreKeptForEver()
    {
        Connect();
        EventManager.SendDeletePersonalData();
        EventManager.SendComicsStart();
        Until(() => Manager.EventCount == 0);
        // Both events arrive, but only the wish for deletion goes into this file.
        Assert.That(File.ReadAllLines(Path.Combine(DataFolder, "events", "personal-data.jsonl")),
            Has.Length.EqualTo(1).And.All.Contain("Delete"));
    }

    private static void Begin()
    {
        GameCore.Create();
        Manager.Init();
    }

    private static void Restart(Action? before = null)
    {
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        // Runs between the new start and the manager's, so that an address set here is known when
        // sending begins.
        before?.Invoke();
        Begin();
    }

    private void Connect()
    {
        Switches.Set("--server", Address);
        NetConfig.Instance.UseLocalServer(Address);
    }

    /// <summary>
    /// Splitting {"event_name":"One" at its quotes puts the name at index 3, which holds because
    /// each event opens with that key.
    /// </summary>
    private static IEnumerable<string> ReceivedNames() => Received.Select(line => line.Split('"')[3]);
}
