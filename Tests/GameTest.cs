using Server;

namespace Tests;

/// <summary>
/// Base of tests that play a mode from the tap to the server and back. The game has come up in its lobby and is logged in to a server
/// inside this process, whose clock begins at the same Monday noon. <see cref="UITest.Play"/> taps, and ends battles.
/// </summary>
public abstract class GameTest : UITest
{
    protected static PlayerData Me => PlayerData.Current;
    protected static Inventory Inventory => Me.Inventory;

    /// <summary>It outlives a <see cref="Restart"/>.</summary>
    protected TestServer Server { get; private set; } = null!;

    protected ServerState State => Server.State;

    /// <summary>Others can reach the server, too.</summary>
    protected virtual bool IsForFriends => false;

    public override void OpenInterface()
    {
        GameContent.Load();
        Server = new TestServer(isForFriends: IsForFriends);
        Server.Control($"clock {START_TIME - State.Now}");
        Start();
        Logged.Clear();
    }

    [TearDown]
    public void StopServer() => Server.Dispose();

    /// <summary>Quits, and starts again as the same player.</summary>
    /// <param name="secondsLater">The time between, for server and client.</param>
    protected void Restart(int secondsLater = 0)
    {
        DataSync.LocalSaveAll();
        Server.Control($"clock {secondsLater}");
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);
        Start();
    }

    /// <summary>The game ends in the middle of whatever it does, and starts again on the files that it has left.</summary>
    protected void Kill()
    {
        Prefs.Forget();
        int logged = Logged.Count;
        App.StartHeadless(typeof(GameStart).Assembly, keepProfile: true);

        // A process that ends has no time to complain.
        Logged.RemoveRange(logged, Logged.Count - logged);
        Start();
    }

    /// <summary>
    /// Makes a call as the game does, and waits for its answer: <c>Ask(InfoServiceProxy.RemoteInstance.GetServerTime)</c>.
    /// </summary>
    protected static (T? Result, ServerResponseCodes Code) Ask<T>(Action<Action<T?, ServerResponseCodes>> call)
    {
        (T?, ServerResponseCodes)? answer = null;
        call((result, code) => answer = (result, code));
        Await(() => answer != null);
        return answer!.Value;
    }

    /// <summary>The objects that belong to the player's record alone.</summary>
    protected static IEnumerable<(string Name, object Value)> Sections() =>
        from section in typeof(PlayerData).GetProperties()
        where section.IsDefined(typeof(MemberAttribute), false)
        let value = section.GetValue(Me)
        where value is not (null or ValueType or string or ItemData)
        select (section.Name, value);

    /// <summary>After each start. A test of the lessons stays where they begin.</summary>
    protected virtual void Arrive()
    {
        Me.Tutorial.CompleteEverything();
        PopupLogic.MarkNewsAsSeen(Me);
        Enter(GameState.Lobby);
    }

    private void Start()
    {
        Backend.UseNull(1920, 1080);
        Dev.findMore = GameStart.Find;
        Switches.Set("--server", Server.Entrance);
        TaskBase start = new GameCore.InitGameTask(GameCore.Create()).Run();
        Until(() => start.HasFinished);
        Arrive();
    }
}
