using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// Plays without a plan: clicks what it sees, once or hastily, presses keys, drags, resizes the window, and sinks ships to get on.
/// </summary>
internal sealed class RandomPlayer(int seed)
{
    private const float STEP = 1 / 30f;
    private const int TOLD_ACTIONS = 20, MOST_STEPS_HOME = 60, MOST_GIFTS = 8;

    private static readonly (int Width, int Height)[] s_sizes = [(1920, 1080), (1440, 1080), (2520, 1080), (600, 900)];
    private static readonly float[] s_pauses = [0, 0, 0.1f, 0.2f, 0.4f, 0.9f, 1.6f];

    /// <summary>What a click in the lobby may lead to; a battle is met on the way.</summary>
    private static readonly string[] s_states = ["Lobby", "Campaign_EpisodeMap", "Hangar", "Containers", "Factory", "CrusadeMap"];

    /// <summary>What may happen to a player at any moment.</summary>
    private static readonly string[] s_events =
        ["server kill", "server start", "server clock +86400", "server clock +3600", "server forget-sessions", "resync",
            "server lose CommitPlayerData"];

    private static readonly Regex s_expectedError =
        new(@"^(\[Private beta test\]|HostUnreachable|(Update|Resync) \[|LostAndFound|\w+ data is not recieved)");
    private static readonly Regex s_gift = new("(?i)claim|collect|take|accept");
    private static readonly Regex s_wayBack = new("(?i)back|close|cancel|quit|skip|continue");

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    private readonly Random m_random = new(seed);
    private readonly List<string> m_actions = [];

    /// <summary>The game has a server of its own, and things may happen to it.</summary>
    public bool HasServer { get; init; }

    /// <summary>Presses whatever takes a press, also cards, the doors of the port, and what lies on the map.</summary>
    public bool IsCurious { get; init; }

    /// <summary>What he makes of the game's window.</summary>
    public (int Width, int Height)[] Sizes { get; init; } = s_sizes;

    /// <summary>The open windows from the back, without the curtain.</summary>
    public static List<Window> Windows =>
        [.. UICore.Instance.ActiveWindows.Where(window => window is not FadeWindow).OrderBy(window => window.Depth)];

    /// <summary>Real money can't be paid here, and a server that is away is no fault of the game's: both are logged.</summary>
    public static IEnumerable<string> Errors(IEnumerable<(LogKind Kind, string Text)> logged) => logged
        .Where(entry => entry.Kind is not (LogKind.Log or LogKind.Warning) && !s_expectedError.IsMatch(entry.Text))
        .Select(entry => entry.Text);

    public override string ToString() => $"Seed {seed}, after\n{string.Join('\n', m_actions.TakeLast(TOLD_ACTIONS))}";

    public static void Pass(float seconds)
    {
        for (float passed = 0; passed < seconds; passed += STEP)
            App.Step(STEP);
    }

    /// <summary>A few actions, some too close together for a window to open or close between them.</summary>
    public void Fidget()
    {
        for (int left = m_random.Next(2, 12); left > 0; left--)
        {
            Act();
            Pass(Pick(s_pauses));
        }

        Note("rest");
    }

    /// <summary>Starts a round somewhere else than the last one ended.</summary>
    public void OpenAnyPage()
    {
        Run($"state {Pick(s_states)}");
        if (Windows.OfType<LobbyWindow>().FirstOrDefault() is { } lobby && Controls(lobby) is [_, ..] controls)
            Click(Pick(controls), 1);
        Pass(1);
    }

    /// <summary>Answers and closes what is open, as a player does who wants to go back to the lobby.</summary>
    public bool GoHome()
    {
        Run("server start");
        WaitOutCovers();
        int tries = 0;
        string last = "";
        for (int left = MOST_STEPS_HOME; left > 0; left--)
        {
            if (GameCore.Instance!.GameState == GameState.Lobby &&
                Windows.TrueForAll(window => window is LobbyBackgroundWindow or LobbyWindow or StatusPanel or ChatWindow))
                return true;

            // Most pages follow the back key. The others have a button that says so, close by a click beside them, or want an answer.
            string open = string.Join(' ', Windows.Select(window => window.name));
            tries = open == last ? tries + 1 : 0;
            last = open;
            List<Component> controls = [.. Windows.SelectMany(Controls).Where(control => control is { live: true })];
            switch (tries % 4)
            {
                // The back key would only go on with the battle.
                case 0 when Windows is [.., BattleMenuWindow]
                    && Dev.Find("BattleMenuWindow.m_quitButton") is UIButton2 { live: true, isEnabled: true } quit:
                    Click(quit, 1);
                    break;
                case 0 when Windows is [.., BattleMenuWindow, DialogWindow]
                    && Dev.Find("DialogWindow.m_buttonAccept") is UIButton2 { live: true } accept:
                    Click(accept, 1);
                    break;
                case 1 when controls.LastOrDefault(control => s_wayBack.IsMatch(control.name)) is { } wayBack:
                    Click(wayBack, 1);
                    break;
                case 2:
                    Click(control: null, 1);
                    break;
                case 3 when Windows.LastOrDefault(window => window is not StatusPanel) is { } top && Controls(top) is [_, ..] answers:
                    Click(Pick(answers), 1);
                    break;
                default:
                    Press(Key.Escape);
                    break;
            }

            Pass(1.5f);
            WaitOutCovers();
        }

        return false;
    }

    /// <summary>Follows a button of the lobby, if it is there today, and takes what that page has to give.</summary>
    public void TakeGifts(string path)
    {
        if (Dev.Find(path) is not UIButton2 { live: true, isEnabled: true } door)
            return;

        Click(door, 1);
        Pass(1);
        WaitOutCovers();
        for (int left = MOST_GIFTS; left > 0; left--)
        {
            Component? gift = Windows.SelectMany(Controls)
                .FirstOrDefault(control => control is UIButton2 { live: true, isEnabled: true } && s_gift.IsMatch(control.name));
            if (gift == null)
                break;

            Click(gift, 1);
            Pass(1);
            WaitOutCovers();
        }
    }

    /// <summary>An answer needs real time, of which the frames of a test take next to none.</summary>
    private static void WaitOutCovers()
    {
        for (var watch = Stopwatch.StartNew(); Windows is [] or [.., SpinnerWindow or ColliderWindow] && watch.Elapsed < s_patience;)
        {
            Pass(0.1f);
            Thread.Sleep(5);
        }
    }

    private static void Do(Action<InputState> action)
    {
        App.Post(() => action(Backend.input));
        App.Step(STEP);
    }

    private static void Tap(Key key)
    {
        Do(input => input.Set(key, true));
        Do(input => input.Set(key, false));
    }

    private static Vector2 PixelOf(Component part) => part is NodeBase && Camera.main is { } camera
        ? camera.WorldToScreen(part.transform.position)
        : UiCamera.ToPixel(part.obj, part.transform.position);

    private void Act()
    {
        BattleHud? hud = Windows.OfType<BattleHud>().FirstOrDefault();
        switch (m_random.Next(100))
        {
            case < 4 when HasServer:
                Run(Connection.LocalServer?.Running == null ? "server start" : Pick(s_events));
                break;
            case < 12:
                Press(Key.Escape);
                break;
            case < 18:
                Press(Key.Mouse1);
                break;
            case < 21:
                Resize(Pick(Sizes));
                break;
            case < 23:
                ChangeLanguage();
                break;
            case < 28:
                Drag(Windows.Count > 0 && Controls(Windows[^1]) is [_, ..] controls ? PixelOf(Pick(controls)) : AnyPixel());
                break;
            case < 42 when hud is not null:
                Drag(PixelOf(Pick(hud.AbilityPanel.Abilities)) - new Vector2(Screen.height * 0.05f, 0));
                break;
            case >= 80 when BattleCore.BattleInstance is { Round.State: RoundState.Run } battle && Time.scale > 0:
                Sink(OneIn(3) ? battle.Agressor : battle.Defender);
                break;
            default:
                Click();
                break;
        }
    }

    private static List<Component> Controls(Window window) => window is DialogWindow { MessageKey: "LobbyWindow_Quit" }
        ? []
        : [.. window.All<UIButton2>(), .. window.All<UICheckbox>()];

    private static IEnumerable<Component> Areas(Window window) => Controls(window) is []
        ? []
        : window.All<Collider>();

    private void Click()
    {
        IEnumerable<Window> seen = Windows.TakeLast(OneIn(4) ? 3 : 1);
        List<Component> controls = [.. IsCurious && OneIn(3) ? seen.SelectMany(Areas) : seen.SelectMany(Controls)];
        if (IsCurious && NodeMapBase.InstanceBase is { live: true } map && OneIn(4))
            controls = [.. map.Nodes.Where(node => node.IsClickable)];

        // Among the many buttons of the fleet's page, the one that leads on would hardly ever be met.
        if (Windows is [.., DeckWindow] && OneIn(3) && Dev.Find("DeckWindow.m_battleButton") is UIButton2 battleButton)
            controls = [battleButton];

        Click(controls.Count > 0 ? Pick(controls) : null, m_random.Next(1, 4));
    }

    private void Click(Component? control, int count)
    {
        Vector2 pixel = control is null ? new Vector2(5, 300) : PixelOf(control);
        Note($"click {count} times at {pixel} on {control?.name ?? "the background"} \"{control?.InChildren<Label>()?.text}\"");
        Do(input => input.pointer = pixel);
        for (; count > 0; count--)
            Tap(Key.Mouse0);
    }

    private void Drag(Vector2 from)
    {
        Vector2 to = AnyPixel();
        Note($"drag from {from} to {to}");
        Do(input => input.pointer = from);
        Do(input => input.Set(Key.Mouse0, true));
        Do(input => input.pointer = to);
        Pass(m_random.NextSingle() * (OneIn(8) ? 12 : 1));
        if (OneIn(3))
        {
            Press(OneIn(3) ? Key.Escape : Key.Mouse1);
            Pass(m_random.NextSingle());
        }

        Note("let go");
        Do(input => input.Set(Key.Mouse0, false));
    }

    private void Run(string command)
    {
        Note($"run {command}");
        Dev.Play($"run {command}");
    }

    private void Press(Key key)
    {
        Note($"press {key}");
        Tap(key);
    }

    private void Resize((int Width, int Height) size)
    {
        Note($"resize to {size}");
        Backend.window.Resize(size.Width, size.Height);
    }

    private void ChangeLanguage()
    {
        TextStorage.Language =
            Pick([Language.English, Language.German, Language.French, Language.Polish, Language.Russian, Language.Ukrainian]);
        Note($"change to {TextStorage.Language}");
    }

    private void Sink(Player side)
    {
        Note($"sink ships of the {side.Side}");
        foreach (Unit ship in side.Units.Where(ship => !ship.IsDead && !OneIn(4)).ToList())
            ship.Damage(new DamageIn(null, ship, UnitActionCause.Default, AbilityType.Active, 0) { Damage = 1e12 });
    }

    private void Note(string action) =>
        m_actions.Add($"{Time.real,7:0.00} [{string.Join(' ', Windows.Select(window => window.name))}] {action}");

    private Vector2 AnyPixel() => new(m_random.Next(Screen.width), m_random.Next(Screen.height));

    private bool OneIn(int count) => m_random.Next(count) == 0;

    private T Pick<T>(IReadOnlyList<T> choices) => choices[m_random.Next(choices.Count)];
}
