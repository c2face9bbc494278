/*
 * Runs the game against a real TestServer, damages or deletes files between two starts, and checks
 * that the silver, the account and the absence of messages survive. PlayOnce earns the silver,
 * closes everything and keeps an intact copy of the profile under Sound. Each test then spoils
 * files while nothing runs, calls Start and looks at Outcome. Start and Close come in pairs,
 * because both game and server must let go of their files before these are changed; where a test
 * ends without Close, CloseServer disposes of the server.
 */
using System.Text.Json;

namespace Tests;

/// <summary>
/// A player who has won something closes the game and its server; then files of his profile are lost, and he starts again.
/// </summary>
public sealed class DamagedProfileTests : PlayerTest
{
    private const int SILVER = 777;

    private static readonly string s_database = Path.Combine("host", "server.db");

    private WindowRecorder m_windows = null!;
    private TestServer? m_server;
    /// <summary>
    /// Is 0 for the first start of a test, which lets the system choose a free port; later starts
    /// reuse that port, so the server comes back at the same address.
    /// </summary>
    private int m_port;

    /// <summary>
    /// A sibling of the save folder, so emptying the profile leaves it intact.
    /// </summary>
    private static string Sound => App.savePath + "-sound";

    /// <summary>What the player still has, and what he was told.</summary>
    private (int Silver, string Told) Outcome => (Inventory.GetResource(CurrencyType.Silver), m_windows.History);

    [SetUp]
    public void PlayOnce()
    {
        m_port = 0;
        Array.ForEach(Directory.GetFiles(App.savePath), File.Delete);
        Start();
        Inventory.AddResource(CurrencyType.Silver, SILVER);
        Close();
        // Must follow Close, or the copy could miss what was still on its way to the server or its
        // file.
        Copy(App.savePath, Sound);
    }

    [TearDown]
    public void CloseServer() => m_server?.Dispose();

    [Test]
    public void NoFileIsTheOnlyWayBack([Values] Damage damage)
    {
        // Empty files are left out, as there is nothing in them to damage. The check below keeps
        // the loop from passing merely because an important file was never written.
        string[] files = [.. Directory.GetFiles(Sound, "*", SearchOption.AllDirectories)
            .Where(file => new FileInfo(file).Length > 0).Select(file => Path.GetRelativePath(Sound, file))];
        Assert.That(files, Is.SupersetOf(new[] { LocalAccounts.FILE_NAME, LocalData.AuthDataFile, "prefs.json", s_database }));

        foreach (string file in files)
        {
            // Every round begins from the intact profile, so exactly one file is damaged at a time
            // and repairs of the round before don't help.
            Array.ForEach(Directory.GetFiles(App.savePath, "*", SearchOption.AllDirectories), File.Delete);
            Copy(Sound, App.savePath);
            damage.Inflict(Path.Combine(App.savePath, file));
            Start();
            Assert.That((Outcome, PlayerSession.ClientId), Is.EqualTo(((SILVER, ""), 1001)), file);
            // Where the flag is checked, it must be set for the server's database and for no other
            // file.
            if (damage != Damage.Flipped)
                Assert.That(DataSync.PlayerData!.OutlivedItsServer, Is.EqualTo(file == s_database), file);
            Close();
        }
    }

    [TestCase(LocalAccounts.FILE_NAME, "accounts.copy", ExpectedResult = 1001, TestName = "the last login names a lost account")]
    [TestCase(LocalAccounts.FILE_NAME, "accounts.copy", "host/server.db", ExpectedResult = 1001,
        TestName = "and its key still opens the save when the server is lost too")]
    public int AccountAfterTheLossOf(params string[] files)
    {
        Array.ForEach(files, file => File.Delete(Path.Combine(App.savePath, file)));
        Start();
        Assert.That(Outcome, Is.EqualTo((SILVER, "")));
        return PlayerSession.ClientId;
    }

    /// <summary>Older games noted neither the account's logins nor, with the last login, its id.</summary>
    [TestCase(LocalAccounts.FILE_NAME)]
    [TestCase("host/server.db")]
    public void AnOlderProfileOutlivesItToo(string lost)
    {
        string accounts = Path.Combine(App.savePath, LocalAccounts.FILE_NAME);
        (string uid, string name) = LocalAccounts.Load().UseLast();
        // Writes the list with nothing but Uid and Name, as the older form had it.
        File.WriteAllText(accounts, JsonSerializer.Serialize(new { List = new[] { new { Uid = uid, Name = name } } }));
        // The copy goes too, or the accounts in their present form would still lie beside the
        // rewritten list.
        File.Delete(Path.ChangeExtension(accounts, "copy"));
        UserAuthData login = LocalData.Load<UserAuthData>(LocalData.AuthDataFile)!;
        login.uid = null;
        LocalData.Save(login, LocalData.AuthDataFile);

        File.Delete(Path.Combine(App.savePath, lost));
        // For either lost file the first start marks the record as having outlived its server;
        // after a regular close the second start must find the mark gone.
        for (int start = 0; start < 2; start++)
        {
            Start();
            Assert.That((Outcome, DataSync.PlayerData!.OutlivedItsServer), Is.EqualTo(((SILVER, ""), start == 0)));
            Close();
        }
    }

    [Test]
    public void WithTheServersFileNoAccountIsLostAndLettersArriveAgain()
    {
        LocalAccounts.Account first = LocalAccounts.Load().UseLast();
        // The next start uses the account created last, hence the client id 1002 and no silver.
        LocalAccounts.Load().Create();
        Start();
        Assert.That((Outcome.Silver, PlayerSession.ClientId), Is.EqualTo((0, 1002)), "a new account begins with nothing of the other");
        Close();
        // The second account meets the new server first, so the first one has to find its way back
        // to a server that already knows somebody else.
        File.Delete(Path.Combine(App.savePath, s_database));
        Start();
        Close();

        var accounts = LocalAccounts.Load();
        accounts.Use(accounts.List.Find(account => account.Uid == first.Uid)!);
        Start();

        Assert.That(Outcome, Is.EqualTo((SILVER, "")));
        // The silver is kept, yet the inbox counters start from 0 again with the new server.
        Assert.That((Me.InboxCounter, Me.CommonInboxCounter, Me.PlatformInboxCounter), Is.EqualTo((0, 0, 0)));
    }

    private static void Copy(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
    }

    /// <summary>Comes up as after a click on the game's icon, as far as the player's record.</summary>
    private void Start()
    {
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        InstallTables();
        // The server has to listen and its address has to be set before the game is created and
        // logs in.
        m_server = new TestServer(m_port);
        m_port = m_server.Host.Site.Http.Address.Port;
        Switches.Set("--server", m_server.Address);
        // A new recorder for each start keeps messages of earlier starts out of Outcome.
        m_windows = new WindowRecorder();
        GameCore.Create();
        LogIn();
        TaskBase loading = new InitDataSyncTask().Run();
        Await(() => loading.HasFinished);
    }

    private void Close()
    {
        DataSync.CommitAll();
        // Waits until no channel is locked by an unanswered commit; disposing of the server
        // earlier could lose the last changes there.
        Await(() => !DataSync.IsAnyLock);
        m_server!.Dispose();
        // Tells CloseServer that nothing is left to dispose of.
        m_server = null;
    }
}
