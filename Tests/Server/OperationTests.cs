/*
 * Holds the operations of the server against a table in text files and against the proxies of the
 * game, and then calls them to see their codes, signatures and sessions. The overloads of
 * Signature bring server methods and proxy methods into the same text as the first three parts of
 * a table row, so that sets of strings can be compared. The later tests use BareClient to send
 * calls that are altered, late, repeated or of another version. Tests that need other options
 * start a second GameServer in a folder of its own.
 */
using System.Net;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

[Category("Guard")]
public sealed class OperationTests : ServerTest
{
    private static readonly string s_folder = Path.Combine(App.projectPath!, "Tests", "Server", "Operations");

    /// <summary>
    /// One file for each service in Tests/Server/Operations. A line is an operation: its name, its parameters, its result, and the codes
    /// that a player with a new record may get who sends zeros and nulls.
    /// </summary>
    private static readonly string[][] s_table =
    [
        .. from file in Directory.GetFiles(s_folder, "*.txt")
           from line in File.ReadLines(file)
           where line.Length > 0
           select $"{Path.GetFileNameWithoutExtension(file)}/{line}".Split('|', StringSplitOptions.TrimEntries),
    ];

    /// <summary>
    /// Leaves out the fourth part, so new codes in the table change neither the comparison nor the
    /// sum of the version.
    /// </summary>
    private static IEnumerable<string> Agreed => s_table.Select(row => string.Join(" | ", row[..3]));

    [Test]
    public void TheServerHasJustTheOperationsOfTheTable()
    {
        string[] agreed = [.. Agreed], served = [.. Operation.All.Values.Select(Signature)];
        // Both differences are reported in one run, as a renamed operation shows up in each.
        Assert.Multiple(() =>
        {
            Assert.That(served.Except(agreed), Is.Empty,
                "Write what stands behind the stroke into the file of the service, in Tests/Server/Operations");
            Assert.That(agreed.Except(served), Is.Empty, "Games call these, and the server has them no longer, or in another form");
        });
    }

    /// <summary>A server sends games of another version away. One that calls other operations must be among them.</summary>
    [Test]
    public void OtherOperationsHaveAnotherVersion()
    {
        // Ordinal order makes the sum independent of the order of files and lines and of the
        // machine's culture.
        byte[] operations = Encoding.UTF8.GetBytes(string.Join('\n', Agreed.Order(StringComparer.Ordinal)));
        string version = VersionNumber.ServerVersionString, sum = Convert.ToHexString(SHA256.HashData(operations))[..8];
        string[] noted = File.ReadAllText(Path.Combine(s_folder, "version.sum")).Trim().Split(' ');

        // Fails if either half differs. With the same version the operations have changed and need
        // a new number; with another version only the note is out of date.
        Assert.That(noted, Is.EqualTo(new[] { version, sum }), version == noted[0]
            ? "Games of this version call other operations. Raise the last number in Content/builtin/bundleversion.txt, and write the new "
                + $"version and \"{sum}\" into Tests/Server/Operations/version.sum"
            : $"Write \"{version} {sum}\" into Tests/Server/Operations/version.sum");
    }

    [Test]
    public void EveryMethodOfAProxyHasItsLikeOnTheServer()
    {
        // DeclaredOnly keeps out inherited methods such as ToString, and IsSpecialName the
        // accessors of properties.
        string[] called =
        [
            .. typeof(ServiceCall).Assembly.GetTypes().Where(type => type.Name.EndsWith("ServiceProxy"))
                .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
                .Where(method => !method.IsSpecialName).Select(Signature),
        ];

        // An empty list would pass the next check without anything having been compared.
        Assert.That(called, Is.Not.Empty);
        Assert.That(called.Except(Operation.All.Values.Select(Signature)), Is.Empty, "Write them in Server/Services");
        Assert.That(Operation.All.Values.Select(Signature).Except(called), Is.Empty, "Write them in Game/Net/Proxies");
    }

    [Test]
    public void EveryOperationAnswersLegallyAndOnlyTheOpenOnesWithoutASession()
    {
        using BareClient player = SavedPlayer(), stranger = new(Address);
        using IDisposable all = Assert.EnterMultipleScope();
        // The scope gathers failures, so a wrong row does not hide those after it. The calls share
        // one player and run in the order of the table, each on the record as the earlier ones
        // left it.
        foreach (string[] row in s_table)
        {
            Operation operation = Operation.All[row[0]];
            // Zeros for value types and null for all others, as the table assumes.
            object?[] arguments = [.. operation.Parameters.Select(type => type.IsValueType ? Activator.CreateInstance(type) : null)];
            // Open are all operations of AuthService and InfoService, and of ZedivoService only
            // Auth.
            bool isOpen = row[0].Split('/') is ["AuthService" or "InfoService", _] or ["ZedivoService", "Auth"];

            BareClient.Answer answer = player.Call(row[0], arguments);
            // The last part may list several codes, parted by spaces; one of them must match.
            Assert.That(row[^1].Split(' '), Has.Member($"{answer.Code}"),
                $"{row[0]}: the fourth part of its line in Tests/Server/Operations says what a player with a new record gets");
            Assert.That(answer.IsSigned, Is.EqualTo(answer.Code == OK && !isOpen), row[0]);
            // The stranger has never logged in: an open operation must give him the player's code,
            // any other ExpiredSessionId.
            Assert.That(stranger.Call(row[0], arguments).Code, Is.EqualTo(isOpen ? answer.Code : ExpiredSessionId), row[0]);
            // With OK, a typed result must be readable as its type. In all other cases the body
            // must be empty, unless a raw operation has answered OK.
            if (answer.Code == OK && operation.Method.ReturnType.GenericTypeArguments is [var result])
                Assert.That(Rududa.Deserialize(answer.Body, result), Is.InstanceOf(result), row[0]);
            else
                Assert.That(answer.Body.Length > 0, Is.EqualTo(answer.Code == OK && row[2] == "raw"), row[0]);
        }
    }

    /// <summary>An operation that is marked as early but waits for something would keep a thread from the first players.</summary>
    [Test]
    public void EarlyOperationsAreAnsweredBeforeThereIsAConfiguration()
    {
        // The task of this TaskCompletionSource is never completed, so the server stays without
        // its tables for the whole test.
        using var server = new GameServer(new ServerSite(DataFolder + "2", IPAddress.Loopback), State.Options with
        {
            Tables = new TaskCompletionSource().Task,
        }, State.Log);
        using BareClient player = new BareClient($"{server.Site.Http.Address}").LogIn();
        // Login and this commit must themselves work without the tables; the calls below then meet
        // a player who has a record.
        Assert.That(player.Call("DataSyncService/CommitPlayerData", FillerRecord.Make(0, kilobytes: 1)).As<bool>());

        // Lists the operations that have not answered within a tenth of PATIENCE. A call that
        // throws makes Wait throw, and the test fails there.
        string[] waiting =
        [
            .. from operation in Operation.All.Values
               where operation.IsEarly
               let arguments = operation.Parameters.Select(type => type.IsValueType ? Activator.CreateInstance(type) : null).ToArray()
               where !Task.Run(() => player.Call(operation.Address, arguments)).Wait(TimeSpan.FromSeconds(PATIENCE / 10))
               select operation.Address,
        ];

        Assert.That(waiting, Is.Empty);
    }

    [Test]
    public void EachChangedByteOfASignedCallIsNoticed()
    {
        using BareClient player = Player();
        (ArraySegment<byte> body, int parameterBytes) = player.Pack(7);
        // Signed once, over the unchanged body; the same signature goes with each altered copy.
        string signature = player.Sign(body);
        Assert.That(Send(body.ToArray()), Is.EqualTo(OK));
        for (int i = 0; i < body.Count; i++)
        {
            byte[] changed = body.ToArray();
            // Flipping the lowest bit gives another value whatever the byte was.
            changed[i] ^= 1;
            // The id begins one byte after the parameters: with 5 parameter bytes and an id of 36
            // characters it fills bytes 6 to 41. A change there names a session that the server
            // does not know, while a change elsewhere leaves the session valid and breaks the
            // signature.
            bool isInSessionId = i > parameterBytes && i <= parameterBytes + player.Session!.IdString.Length;
            Assert.That(Send(changed), Is.EqualTo(isInSessionId ? ExpiredSessionId : DataCorruption), $"byte {i}");
        }

        ServerResponseCodes Send(byte[] bytes) =>
            player.Send("RemoteDataService/ValidateArenaConfigRevision", bytes, parameterBytes, signature).Code;
    }

    [Test]
    public void WrongCallsGetTheirOwnAnswers()
    {
        using BareClient player = Player(), other = Player("B");
        // A valid session, but sent under the client id of somebody else.
        other.Session = player.Session;

        Assert.That(other.Call("DataSyncService/GetPlayerData").Code, Is.EqualTo(DataCorruption), "the session of another client");
        Assert.That(player.Call("InfoService/Ping", 1).Code, Is.EqualTo(DataCorruption), "a parameter too many");
        Assert.That(player.Call("AuthService/AuthRequest").Code, Is.EqualTo(DataCorruption), "a parameter too few");
        Assert.That(player.Call("InfoService/ToString").Status, Is.EqualTo(HttpStatusCode.NotFound));
        Assert.That(player.Http.GetAsync("InfoService/Ping").Result.StatusCode, Is.EqualTo(HttpStatusCode.NotFound));
        Assert.That(player.Call("AuthService/Reg", "Empty_", "", "", null).Code, Is.EqualTo(AuthError));
        Assert.That(player.Http.GetAsync("api/gs?version=0.0").Result.StatusCode, Is.EqualTo(HttpStatusCode.HttpVersionNotSupported));

        // Makes the server fail within the operation. Nothing brings the table back, so calls that
        // need records must come before.
        State.Database.Execute("DROP TABLE records");
        Assert.That(player.Call("DataSyncService/GetPlayerData").Code, Is.EqualTo(InternalError));
        // Each later call of this player carries the wrong version, so this stands last.
        player.Version = "0.0";
        Assert.That(player.Call("InfoService/Ping").Code, Is.EqualTo(VersionMismatch));
    }

    /// <summary>A router passes calls on to an address that nobody outside can reach.</summary>
    [Test]
    public void ACallerGoesOnUnderTheAddressThatHeKnows()
    {
        const string KNOWN = "127.0.0.9:4000";
        using BareClient player = Player();
        // Changes only the header; the connection still goes to the real address, as behind a
        // router.
        player.Http.DefaultRequestHeaders.Host = KNOWN;

        AuthResponse login = player.Call("AuthService/AuthRequest", player.ClientId).As<AuthResponse>();
        // The web address comes back just as the caller wrote it. The chat address joins the
        // caller's host with the server's own chat port, not with 4000.
        Assert.That((login.WebServerAddrs, login.ChatServerSocketAddrs), Is.EqualTo((KNOWN, $"127.0.0.9:{State.ChatPort}")));
        Assert.That(player.Call("InfoService/GetAssetBundlesUrl").As<string>(), Does.StartWith($"http://{KNOWN}/"));
    }

    [Test]
    public void AServerWithABackupNamesItsVersionToAClientOfAnother()
    {
        using var server =
            new GameServer(new ServerSite(DataFolder + "2", IPAddress.Loopback), State.Options with { HasBackup = true }, State.Log);
        using var client = new BareClient($"{server.Site.Http.Address}") { Version = "0.0" };
        // Sent through the bare HttpClient, since the test reads the headers of the answer. Ping
        // has no parameters, so their length is 0.
        using var call = new ReadOnlyMemoryContent(client.Pack().Body) { Headers = { { "x-dl", "0" } } };

        using HttpResponseMessage answer = client.Http.PostAsync("InfoService/Ping", call).Result;

        // GetValues throws if a header is missing, so both must be there.
        Assert.That(answer.Headers.GetValues("x-src").Concat(answer.Headers.GetValues("x-sv")),
            Is.EqualTo(new[] { "14", State.Options.Version }));
    }

    [Test]
    public void AChallengeIsGoodOnceAndForAMinute()
    {
        using BareClient player = Player();
        byte[] solution = player.Solve();
        // The tuple is evaluated from left to right: the first response uses the challenge up, and
        // the second is refused.
        Assert.That((Respond(solution), Respond(solution)), Is.EqualTo((OK, WrongChallangeResponse)));

        // The new solution is thrown away on purpose, so the variable still holds the one for the
        // earlier challenge.
        player.Solve();
        Assert.That(Respond(solution), Is.EqualTo(WrongChallangeResponse), "the answer to an earlier challenge");

        solution = player.Solve();
        // Two seconds more than the minute that a challenge lasts.
        Control("clock +62");
        Assert.That(Respond(solution), Is.EqualTo(WrongChallangeResponse));

        ServerResponseCodes Respond(byte[] hash) => player.Call("AuthService/AuthChallangeResponse", player.ClientId, hash).Code;
    }

    [Test]
    public void ThePreviousSessionOutlivesANewLoginByAMinute()
    {
        using BareClient before = Player(), after = Player();
        // Both log in to the same account: the first login creates it and the second finds it.
        Assert.That((after.ClientId, before.Account!.IsNewAccount, after.Account!.IsNewAccount),
            Is.EqualTo((before.ClientId, true, false)));
        // Still within the minute, although the second login has already made a newer session.
        Assert.That(before.Call("InboxService/GetReceivedIndex").Code, Is.EqualTo(OK));

        Control("clock +62");

        Assert.That(before.Call("InboxService/GetReceivedIndex").Code, Is.EqualTo(ExpiredSessionId));
        Assert.That(after.Call("InboxService/GetReceivedIndex").Code, Is.EqualTo(OK));
    }

    /// <summary>
    /// A RawReply counts as bytes; otherwise the result is the generic argument of the return type,
    /// and a type without one has no result.
    /// </summary>
    private static string Signature(Operation operation) => Signature(operation.Address, operation.Parameters,
        operation.Method.ReturnType == typeof(RawReply) ? typeof(byte[])
        : operation.Method.ReturnType.GenericTypeArguments.FirstOrDefault());

    /// <summary>
    /// The last parameter of a proxy method is its callback, so it is cut from the parameters. If
    /// it has two generic arguments, the first is the result; otherwise there is none.
    /// InfoServiceProxy.Ping gets the address "InfoService/Ping".
    /// </summary>
    private static string Signature(MethodInfo proxy)
    {
        Type[] types = [.. proxy.GetParameters().Select(parameter => parameter.ParameterType)];
        string address = $"{proxy.DeclaringType!.Name.Replace("Proxy", "")}/{proxy.Name}";
        return Signature(address, types[..^1], types[^1].GenericTypeArguments is [var result, _] ? result : null);
    }

    /// <summary>
    /// Must give the very text of the table, with framework names: parameters int and
    /// List&lt;int&gt; without a result end in "| Int32 List&lt;Int32&gt; | ".
    /// </summary>
    private static string Signature(string address, Type[] parameters, Type? result) =>
        $"{address} | {string.Join(' ', parameters.Select(Name))} | " +
            $"{(result == typeof(byte[]) ? "raw" : result == null ? "" : Name(result))}";

    /// <summary>
    /// The plain name of a generic type would leave out its element, and lists of different things
    /// would look the same.
    /// </summary>
    private static string Name(Type type) => type.IsGenericType ? $"List<{type.GenericTypeArguments[0].Name}>" : type.Name;
}
