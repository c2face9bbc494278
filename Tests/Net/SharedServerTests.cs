/*
 * Follows one player through restarts of the game and of a shared server, whose address, word,
 * data or accounts may have changed in between. The setup gives him 777 silver on a first server
 * as client 1002; later tests use Outcome to see whether he was recognised. StartServer keeps the
 * port, so a new server answers at the old address, and swapping or deleting files in its data
 * folder makes it another server. Start brings the game up anew with the kept profile, and Close
 * must follow while the server still runs, or the last record would not arrive. Begin goes only as
 * far as the game itself, for tests that watch the login.
 */
using System.Text.Json.Nodes;
using Server;

namespace Tests;

/// <summary>
/// Whoever runs a server for friends learns what their games show it, and may be a guest of theirs. A player has won something there, and
/// comes again.
/// </summary>
public sealed class SharedServerTests : PlayerTest
{
    private const int SILVER = 777;

    private WindowRecorder m_windows = null!;
    private TestServer? m_server;
    /// <summary>
    /// Zero until the first server of a test has its port; the later ones are started on the same.
    /// </summary>
    private int m_port;

    private static string Database => Path.Combine(TestServer.DataFolder, "server.db");

    private static string Word => Path.Combine(TestServer.DataFolder, "word.txt");

    /// <summary>What the player has, and by which number the server knows him.</summary>
    private static (int Silver, int ClientId) Outcome => (Inventory.GetResource(CurrencyType.Silver), PlayerSession.ClientId);

    [SetUp]
    public void PlayOnce()
    {
        m_port = 0;
        // The profile starts empty, so no login of an earlier test can be found.
        Array.ForEach(Directory.GetFiles(App.savePath), File.Delete);
        StartServer();

        // So that the player isn't the first, whom each new server would know by the same number.
        new BareClient(m_server!.Entrance).LogIn("first").Dispose();
        // Number 1001 has gone to "first", so the player becomes 1002.
        Start();
        Inventory.AddResource(CurrencyType.Silver, SILVER);
        Close();
    }

    [TearDown]
    public void StopServer()
    {
        // A test may have closed its server already, so there can be nothing to stop.
        m_server?.Dispose();
        m_server = null;
    }

    [Test]
    public void WhoKnowsAllIdsGetsNobodysKey()
    {
        StartServer();
        // A former host can read these ids in his database. There are two, those of "first" and of
        // the player, and neither may be enough to obtain the account's key.
        List<string> ids = m_server!.State.Database.Query("SELECT platform_id FROM accounts", row => row.GetString(0));
        using var formerHost = new BareClient(m_server!.Entrance);

        Assert.That(ids.ConvertAll(id => formerHost.Call("AuthService/Reg", id, "", "", null).Code),
            Is.EqualTo(new[] { ServerResponseCodes.AuthError, ServerResponseCodes.AuthError }));
        Assert.That(ids, Has.None.Contains(GatelineController.UID[1..]), "the other servers' id");
        Start();
        Assert.That(Outcome, Is.EqualTo((SILVER, 1002)));
    }

    [TestCase("", ExpectedResult = 1002)]
    [TestCase("address", ExpectedResult = 1002)]
    [TestCase("word", ExpectedResult = 1002)]
    [TestCase("typed word", ExpectedResult = 1002)]
    [TestCase("older", ExpectedResult = 1002)]
    [TestCase("older", "address", "word", ExpectedResult = 1002)]
    public int TheServerIsKnownAgain(params string[] changes)
    {
        // The changes are made while neither game nor server runs, so both meet them at their next
        // start.
        if (changes.Contains("older"))
            ForgetWhatOlderGamesDidNotKnow();
        // A server that finds no word makes a new one, so the entrance noted by the game no longer
        // fits.
        if (changes.Contains("word"))
            File.Delete(Word);
        // Spaces, signs with a meaning in addresses and letters beyond ASCII have to survive the
        // way through the entrance.
        if (changes.Contains("typed word"))
            File.WriteAllText(Word, "Kettle & Night #7: 100% Tée, чай?");
        // The first visit may find the account by a fallback; the second proves that what was
        // noted then is enough.
        for (int visit = 0; visit < 2; visit++)
        {
            StartServer();
            Start(changes.Contains("address") ? "localhost" : "127.0.0.1");
            Assert.That((Outcome.Silver, m_windows.History), Is.EqualTo((SILVER, "")));
            Close();
        }

        // The last visit's number outlasts Close. With all changes at once neither the address nor
        // the word fits the note, and it must still be 1002.
        return PlayerSession.ClientId;
    }

    /// <summary>Such as those of the home network and of its router. With a new word the server is known by its address alone.</summary>
    [Test]
    public void EachAddressOfTheServerIsRemembered()
    {
        StartServer();
        Start("localhost");
        Close();
        File.Delete(Word);
        foreach (string address in (string[])["127.0.0.1", "localhost"])
        {
            StartServer();
            Start(address);
            Assert.That(Outcome, Is.EqualTo((SILVER, 1002)), address);
            Close();
        }
    }

    [Test]
    public void AProfileThatWasBroughtBackIsFoundAtEachAddress()
    {
        StartServer();
        Start("localhost");
        Close();
        StartServer();
        Start();
        using BareClient other = new BareClient(m_server!.Entrance).LogIn("other");
        // Puts another account's login in place of the player's while the game is connected by
        // number. The visit by name must then find this one and not the login noted there earlier.
        LocalAccounts.KeepLogin(GatelineController.UID,
            new UserAuthData { clientId = other.ClientId, key = other.Account!.key, installation = "other" });
        Close();

        StartServer();
        Start("localhost");
        Assert.That(PlayerSession.ClientId, Is.EqualTo(other.ClientId));
    }

    [Test]
    public void AnotherServerInTheSamePlaceIsAnother()
    {
        // An empty data folder makes a new server with the same address, where the player is the
        // first and gets 1001 without silver.
        Directory.Move(TestServer.DataFolder, TestServer.DataFolder + "-a");
        StartServer();
        Start();
        Assert.That(Outcome, Is.EqualTo((0, 1001)));
        Close();

        // The second server's folder has to be out of the way first, as a move needs a target that
        // doesn't exist.
        Directory.Move(TestServer.DataFolder, TestServer.DataFolder + "-b");
        Directory.Move(TestServer.DataFolder + "-a", TestServer.DataFolder);
        StartServer();
        // The visit to the other server must not have replaced the login for this one.
        Start();
        Assert.That(Outcome, Is.EqualTo((SILVER, 1002)));
    }

    /// <summary>Every friend knows the word, and may run a server himself.</summary>
    [Test]
    public void AnotherServerWithTheSameWordLearnsNothing()
    {
        StartServer();
        Start();
        string shown = ShowPlatformAccount();
        Close();
        string word = File.ReadAllText(Word);
        Directory.Move(TestServer.DataFolder, TestServer.DataFolder + "-a");
        Directory.CreateDirectory(TestServer.DataFolder);
        // Only the word is carried over, so the new server can be entered just like the first but
        // knows none of its accounts.
        File.WriteAllText(Word, word);

        StartServer();
        // With two accounts taken the player becomes 1003. A wrongly reused 1002 would be the
        // account of "second".
        Array.ForEach(["first", "second"], name => new BareClient(m_server!.Entrance).LogIn(name).Dispose());
        Start("localhost");
        Assert.That(Outcome, Is.EqualTo((0, 1003)));
        Assert.That(ShowPlatformAccount(), Is.Not.EqualTo(shown), "with it he could restore the profile of the first server");
    }

    /// <summary>One with the same word may let in everybody, only to learn it.</summary>
    [Test]
    public void EachAddressIsShownAnotherPlatformAccount()
    {
        List<string> shown = [];
        foreach (string address in (string[])["127.0.0.1", "localhost"])
        {
            StartServer();
            Start(address);
            shown.Add(ShowPlatformAccount());
            Close();
        }

        Assert.That(shown, Is.Unique);
    }

    /// <summary>
    /// An old note fits each server with its address. Once the login at "localhost" has settled
    /// where it belongs, an address never visited may find nothing to try. Begin suffices here,
    /// since only the candidates are asked for and no login is made.
    /// </summary>
    [Test]
    public void WhatAnOlderGameHasNotedIsNotTriedOnOthersForEver()
    {
        ForgetWhatOlderGamesDidNotKnow();
        StartServer();
        Start("localhost");
        Close();
        File.Delete(Word);
        StartServer();
        Begin("127.0.0.2");
        Assert.That(LocalAccounts.FindVisits(GatelineController.UID), Is.Empty);
    }

    [Test]
    public void AServerThatHasLostItsAccountsGetsTheSaveAndMayFindThemAgain()
    {
        // Without its database the server keeps its word but has no accounts, so the player
        // registers as 1001 and brings his save along.
        File.Move(Database, Database + "-lost");
        for (int visit = 0; visit < 2; visit++)
        {
            StartServer();
            Start();
            // The record is marked only at the first visit; at the second the server knows it
            // again.
            Assert.That((Outcome, DataSync.PlayerData!.OutlivedItsServer), Is.EqualTo(((SILVER, 1001), visit == 0)));
            Close();
        }

        // The server has created a new database in the meantime, hence the overwriting. The login
        // as 1002 must still be kept beside the newer 1001.
        File.Move(Database + "-lost", Database, overwrite: true);
        StartServer();
        Start();
        Assert.That(Outcome, Is.EqualTo((SILVER, 1002)));
    }

    /// <summary>A guest of both logs in where he believes to be known, and the host passes all on.</summary>
    [Test]
    public void WhoPassesALoginOnCannotPlayWithIt()
    {
        StartServer();
        // The guest's key serves here only to produce the answer to the host's challenge, as the
        // guest himself would.
        UserAuthData guest = LocalData.Load<UserAuthData>(LocalData.AuthDataFile)!;
        using var host = new BareClient(m_server!.Entrance) { Account = new PlayerKey { clientId = guest.clientId, key = guest.key } };
        host.Session = host.Call("AuthService/AuthChallangeResponse", guest.clientId, host.Solve()).As<SessionData>();

        // Had this empty record been accepted, the player's silver would be gone at the check
        // below.
        byte[] nothing = Rududa.Serialize(new PlayerData());
        Assert.That(host.Call("DataSyncService/CommitPlayerData", nothing).Code, Is.Not.EqualTo(ServerResponseCodes.OK));
        Start();
        Assert.That(Outcome, Is.EqualTo((SILVER, 1002)));
    }

    [Test]
    public void WhoComesAgainIsInTheChat()
    {
        StartServer();
        Start();
        var chat = new ChatClient(ChatObserverTask.ChatFactory);
        var addresses = new ChatConnectionStrings($"127.0.0.1:{m_server!.State.ChatPort}", "");
        chat.Connect(new ChatClientCredentials(addresses, PlayerSession.ClientId, "cn"));
        // ProcessMessages has to run in each round of waiting, because the chat moves on only
        // through it. The room is counted on the server, so a mere connection is not enough.
        Await(() => chat.ProcessMessages() && m_server.State.Get<ChatRooms>().CountIn(ChatRooms.COMMON) == 1);
        chat.Leave();
    }

    [Test]
    public void NobodyBearsTheBanOfAnother()
    {
        Directory.Move(TestServer.DataFolder, TestServer.DataFolder + "-a");
        StartServer();
        Array.ForEach(["first", "second"], name => new BareClient(m_server!.Entrance).LogIn(name).Dispose());
        // 1002 is the player's number on the first server, but here it belongs to "second".
        m_server!.State.Accounts.Ban(1002, int.MaxValue, default);
        Start();
        Assert.That((Outcome, m_windows.History), Is.EqualTo(((0, 1003), "")));

        m_server.State.Accounts.Ban(1003, int.MaxValue, default);
        // The start stops short of waiting for the login, as this one ends in a window.
        Begin("127.0.0.1");
        BeginLogin();
        Await(() => m_windows.History == "banned_user_key");
    }

    [TestCase("lose Reg")]
    [TestCase("lose AuthChallangeResponse")]
    public void ALostAnswerCostsNoAccount(string fault)
    {
        // With a new local account the next login has to register, which would make the player
        // 1003.
        LocalAccounts.Load().Create();
        StartServer();
        // The server does its work and only the answer is lost. A repetition that registered again
        // would yield 1004.
        m_server!.Control(fault);
        Begin("127.0.0.1");
        TaskBase login = BeginLogin();
        Await(() => m_windows.History != "");
        m_windows.Click();
        Await(() => login.HasFinished);

        Assert.That(PlayerSession.ClientId, Is.EqualTo(1003));
        // A fresh start shows that the account was also written down and not just held in memory.
        Begin("127.0.0.1");
        LogIn();
        Assert.That(PlayerSession.ClientId, Is.EqualTo(1003));
    }

    [Test]
    public void AFullDiskCostsNoAccount()
    {
        // A directory under this name keeps the game from writing the copy of its accounts, much
        // as a full disk would.
        string obstacle = Path.Combine(App.savePath, "accounts.copy");
        LocalAccounts.Load().Create();
        StartServer();
        // A file may already stand there and would prevent the directory.
        File.Delete(obstacle);
        Directory.CreateDirectory(obstacle);
        Begin("127.0.0.1");
        TaskBase login = BeginLogin();
        Await(() => m_windows.History == "error_server_cant_write");

        Directory.Delete(obstacle);
        // The repeated attempt has to end with 1003: the failed write must not have used up a
        // number.
        m_windows.Click();
        Await(() => login.HasFinished);
        Begin("127.0.0.1");
        LogIn();
        Assert.That(PlayerSession.ClientId, Is.EqualTo(1003));
    }

    [Test]
    public void ARefusalThatPassesCostsNoAccount()
    {
        StartServer();
        // The refusal holds for one answer. Taking it for final would make the game register anew
        // and lose the 777 silver.
        m_server!.Control($"code AuthChallangeResponse {(int)ServerResponseCodes.WrongChallangeResponse}");
        Start();
        Assert.That((Outcome, m_windows.History), Is.EqualTo(((SILVER, 1002), "")));
    }

    /// <summary>The game's own server numbers its players alike, and so does each other.</summary>
    [Test]
    public void LettersOfOneServerAreNotFoundOnAnother()
    {
        StartServer();
        Start();
        // The letter is filed under 1002, a number that the next server will give the same player
        // again.
        LocalSettings.Instance.AddToMail(PlayerSession.ClientId, new PlayerMessage { Id = "here" });
        LocalSettings.Instance.Save();
        Close();
        Directory.Move(TestServer.DataFolder, TestServer.DataFolder + "-a");

        StartServer();
        // Takes 1001, so both servers know the player as 1002 and the number can't tell them
        // apart.
        new BareClient(m_server!.Entrance).LogIn("first").Dispose();
        Start();
        Assert.That((Outcome.ClientId, LocalSettings.Instance.GetPlayerMessages(1002).Count), Is.EqualTo((1002, 0)));
        Close();

        Directory.Move(TestServer.DataFolder, TestServer.DataFolder + "-b");
        Directory.Move(TestServer.DataFolder + "-a", TestServer.DataFolder);
        // The letters have to be found by the server itself and not by its word.
        File.Delete(Word);
        StartServer();
        Start();
        Assert.That(LocalSettings.Instance.GetPlayerMessages(1002).Select(letter => letter.Id), Is.EqualTo(new[] { "here" }));
    }

    /// <summary>The host shuts somebody out, for which his server is away for a moment.</summary>
    [Test]
    public void WhoIsPlayingReadsThatTheWordIsAnother()
    {
        StartServer();
        Start();
        StopServer();
        // As many failures as the channel tolerates in a row, so the window opens without waiting
        // for the regular pings.
        for (int call = 0; call < RemoteWebService.MAX_PING_FAIL_STREAK; call++)
            Connection.Repeat();
        Await(() => m_windows.History == "error_host_unreachable");

        // The new server listens at the same port with a new word, while the running game still
        // holds the old one.
        File.Delete(Word);
        StartServer();
        m_windows.Last.OnClick!();
        Await(() => m_windows.History == "(error_host_unreachable) error_uninvited");
    }

    /// <summary>The host has updated his server while somebody plays.</summary>
    [Test]
    public void AnOlderGameIsToldToUpdateAndLosesNothing()
    {
        StartServer();
        Start();
        // Holds for the next commit alone, so the login further down meets a server that accepts
        // the game.
        m_server!.Control($"code CommitPlayerData {(int)ServerResponseCodes.VersionMismatch}");
        Inventory.AddResource(CurrencyType.Silver, 5);
        DataSync.CommitAll();
        Await(() => m_windows.History == "version_mismatch_key");

        // The server has refused the 5 silver, so they exist only in this save, from which the
        // next start must bring them.
        DataSync.LocalSaveAll();
        ForgetWhatOlderGamesDidNotKnow();
        Start();
        Assert.That((Outcome, m_windows.History), Is.EqualTo(((SILVER + 5, 1002), "")));
    }

    private static string ShowPlatformAccount()
    {
        // The plugin has to call back before GetPlayerData returns, for nothing waits here and the
        // id would still be null.
        string? id = null;
        ISocialPlugin plugin = SocialPluginBase.GetPluginBySocialType(SocialType.Empty, isAutoLogin: true)!;
        plugin.GetPlayerData(user => id = user.socialNetworkUid, null);
        return id!;
    }

    /// <summary>Older games kept the login by the address alone, and showed all servers the channel's id.</summary>
    private static void ForgetWhatOlderGamesDidNotKnow()
    {
        string path = Path.Combine(App.savePath, LocalAccounts.FILE_NAME);
        JsonNode file = JsonNode.Parse(File.ReadAllText(path))!;
        JsonObject logins = file["List"]![0]!["Logins"]!.AsObject();
        (string server, JsonNode? login) = logins.Single();
        // A JSON node can have only one parent, so the login must be detached before it is added
        // under its shorter name. Single above demands that exactly one server has been visited.
        logins.Clear();
        logins.Add(server.Split('/')[0], login);
        // The checksum was made for the content before this change and would no longer fit.
        file.AsObject().Remove("Checksum");
        File.WriteAllText(path, file.ToJsonString());
    }

    private void StartServer()
    {
        // With port 0 the system chooses one, and the next line keeps it for later starts. An
        // earlier server must be stopped before, as it would still hold the port.
        m_server = new TestServer(m_port, isForFriends: true);
        m_port = m_server.Host.Site.Http.Address.Port;
    }

    /// <summary>Comes up as after a click on the game's icon, as far as the player's record.</summary>
    private void Start(string host = "127.0.0.1")
    {
        Begin(host);
        LogIn();
        TaskBase loading = new InitDataSyncTask().Run();
        Await(() => loading.HasFinished);
    }

    private void Begin(string host)
    {
        // The game starts from scratch, but its files remain, and from these it must recognise the
        // server.
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        InstallTables();
        // The host is exchanged while port and word stay, so the same server appears under another
        // address.
        Switches.Set("--server", m_server!.Entrance.Replace("127.0.0.1", host));
        // A new recorder belongs to each start, so the history tells only of the current run.
        m_windows = new WindowRecorder();
        GameCore.Create();
    }

    private void Close()
    {
        DataSync.CommitAll();
        // The commit is still under way here. Stopping the server before the locks are gone would
        // lose the record.
        Await(() => !DataSync.IsAnyLock);
        StopServer();
    }
}
