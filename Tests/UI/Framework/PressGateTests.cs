/*
 * Plays presses into the running game step by step and compares what they have ordered with what
 * they should have. The first test uses a page of its own with named buttons, the next two tap
 * real pages quickly at two frame rates, and the last presses the controls of every gallery page
 * once and twice. That last test rests on Open, which resets the game to the same start, and on
 * Press, which notes after each step what was queued, shown or paid. The noted state lives in the
 * fields and has to be brought up to date before a press, or old changes would count as its
 * orders.
 */
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// Whoever presses in haste orders once. The frames are as slow as those of a weak machine, on which a window takes longest to come.
/// </summary>
public sealed partial class PressGateTests : UITest
{
    /// <summary>
    /// In seconds. 90 ms are 3 steps and 150 ms are 5; a wait that is no multiple is cut down, so
    /// 200 ms become 6.
    /// </summary>
    private const float STEP = 0.03f;

    /// <summary>Until all that a press has ordered can be seen, and before a change of state would go on to another scene.</summary>
    private const int WATCHED_STEPS = 15;

    private const int PURSE = 10_000_000;

    /// <summary>High enough for a module to rise by a few.</summary>
    private const int LEVEL = 20;

    /// <summary>Of a usual and of a weak machine.</summary>
    private static readonly float[] s_frames = [FRAME, 1 / 24f];

    /// <summary>90 and 150 ms between the two presses.</summary>
    private static readonly int[] s_stepsBetween = [3, 5];

    private static readonly CurrencyType[] s_currencies =
        [CurrencyType.Gold, CurrencyType.Silver, CurrencyType.Stamina, CurrencyType.RaidTicket];

    private readonly List<string> m_orders = [];
    /// <summary>
    /// The first set holds what ran before any page was opened and must survive a reset. The second
    /// holds the queued tasks already noted, so that none is listed twice.
    /// </summary>
    private readonly HashSet<TaskBase> m_constantTasks = [], m_knownTasks = [];
    /// <summary>
    /// The value of Showing at the last look. A window shown again has another value, even if it
    /// was active at both looks.
    /// </summary>
    private readonly Dictionary<Window, int> m_knownShowings = [];
    private Dictionary<int, int> m_purse = [];
    private Window m_page = null!;

    /// <summary>No press on the page has ordered anything.</summary>
    private bool m_isPageNew;

    /// <summary>
    /// Looked up at each use, because every reset begins a new record.
    /// </summary>
    private static Inventory Bag => PlayerData.Current.Inventory;

    /// <summary>
    /// Numbers are the milliseconds from one press to the next, other words are a button's name or
    /// the back key. The second text lists what the handlers noted, followed by the windows still
    /// queued.
    /// </summary>
    [TestCase("order 90 order", "MessageWindow")]
    [TestCase("order 150 order", "MessageWindow")]
    [TestCase("order 150 other", "MessageWindow", TestName = "a finger on another button")]
    [TestCase("order 90 other", "MessageWindow", TestName = "another button while the release is shown")]
    [TestCase("order 150 Escape", "MessageWindow", TestName = "the back key after a button")]
    [TestCase("Escape 30 order", "DialogWindow", TestName = "a button after the back key")]
    [TestCase("Escape 60 Escape", "DialogWindow", TestName = "the back key twice")]
    [TestCase("order 1200 other", "MessageWindow", TestName = "a pop-up covers the page")]
    [TestCase("pay 300 pay", "paid")]
    [TestCase("pay 300 other", "paid")]
    [TestCase("pay 90 other", "paid")]
    [TestCase("pay 600 pay", "paid paid")]
    [TestCase("draw 900 draw", "paid", TestName = "what the server brings for the payment has just come into view")]
    [TestCase("draw 1200 draw", "paid paid")]
    [TestCase("level 300 level", "paid paid", TestName = "what is tapped on and on")]
    [TestCase("pay 300 level", "paid paid", TestName = "what is tapped on and on, after another payment")]
    [TestCase("ask 1200 m_buttonAccept 300 level", "paid", TestName = "what is tapped on and on, after a payment in the window over it")]
    [TestCase("level 90 level", "paid", TestName = "a double click on what is tapped on and on")]
    [TestCase("other 200 other", "other other", TestName = "what orders nothing is free at once")]
    [TestCase("other 90 turn", "other turned")]
    [TestCase("turn 90 other", "turned", TestName = "a button that the order before has changed")]
    [TestCase("end 90 other", "ended", TestName = "a button that the order before has removed")]
    [TestCase("turn 90 turn", "turned", TestName = "a button that says something else by now")]
    [TestCase("turn 400 turn", "turned turned")]
    [TestCase("wait 1200 other", "other", TestName = "what only waits leaves the page alive")]
    [TestCase("later 200 other", "other MessageWindow", TestName = "what waits for another state of the game holds nothing up")]
    public void APressWaitsForWhatTheOneBeforeHasOrdered(string presses, string orders)
    {
        List<string> ordered = [];
        PlayerStart.Begin();
        Bag.AddResource(CurrencyType.Gold, PURSE, ignoreCap: true);
        Window page = Show("<column><button name='order' text='Order'/><button name='other' text='Other'/><button name='pay' text='Pay'/>"
            + "<button name='draw' text='Draw'/><button name='level' text='Level'/><button name='ask' text='Ask'/>"
            + "<button name='wait' text='Wait'/><button name='later' text='Later'/>"
            + "<button name='turn' text='Claim'/><button name='end' text='End'/></column>");
        page.BindInputEvent(Window.InputEvent.ButtonBack, () => Modals.AddModalTask<DialogWindow>());
        Bind("order", () => Modals.AddModalTask<MessageWindow>());
        Bind("other", () => ordered.Add("other"));
        Bind("pay", Pay);
        // Changes its own label and that of "other", so one handler serves both the case of the
        // same button pressed again and that of its neighbour.
        Bind("turn", () =>
        {
            ordered.Add("turned");
            The<UIButton2>("turn").SetLabelText("Remove");
            The<UIButton2>("other").SetLabelText("Another");
        });
        Bind("end", () =>
        {
            ordered.Add("ended");
            EngineObject.DestroyNow(The<UIButton2>("other").obj);
        });
        // Pays at once and then waits for an answer that takes 0.4 s. This is why a second press
        // after 900 ms is still lost here, while "pay" is free again after 600.
        Bind("draw", () =>
        {
            Pay();
            page.StartRoutine(PollCover.Behind(page, new Answer(), static () => { }, isAwaited: true));
        });
        // Does the same as "pay". Only the flag IsTappedOn, set below, makes a second press after
        // 300 ms count.
        Bind("level", Pay);
        Bind("ask", () => Modals.AddModalTask<DialogWindow>(dialog => dialog.OnAcceptClick = Pay));
        // Nothing here sets off this task, so it stays queued. It is no WindowTask and therefore
        // doesn't appear in the result.
        Bind("wait", () => Modals.AddModalTask(new TriggerTask()));
        // The test never enters a battle, so this window stays in the queue and is listed at the
        // end, after "other", although it was ordered first.
        Bind("later", () => Modals.AddModalTask<MessageWindow>(predicate: state => state == GameState.Battle));
        The<UIButton2>("level").GetEventListener().IsTappedOn = true;

        foreach (string word in presses.Split(' '))
        {
            // A strike takes two steps itself, one down and one up, so these are taken off: 150 ms
            // are 5 steps, of which 3 are waited. For 30 ms this gives -1, which waits for
            // nothing, and the next press follows the release directly.
            if (int.TryParse(word, out int milliseconds))
                Step((int)(milliseconds / 1000f / STEP) - 2);
            else
                Strike(word);
        }

        Step(WATCHED_STEPS);
        ordered.AddRange(Modals.Tasks.OfType<WindowTask>().Select(task => task.WindowType.Name));
        Assert.That(string.Join(' ', ordered), Is.EqualTo(orders));

        static void Bind(string name, Action action) => The<UIButton2>(name).OnAction = action;

        void Pay()
        {
            Bag.ReduceResource(CurrencyType.Gold, 1);
            ordered.Add("paid");
        }

        static void Strike(string target)
        {
            Key key = target == "Escape" ? Key.Escape : Key.Mouse0;
            // The place is taken once, before the press, so the release falls on the same spot
            // even if the button has moved. The back key leaves the pointer where it is.
            Vector2 pixel = key == Key.Mouse0 ? PixelOf(The<Collider>(target)) : Backend.input.pointer;
            foreach (bool isDown in (bool[])[true, false])
            {
                App.Post(() =>
                {
                    Backend.input.pointer = pixel;
                    Backend.input.Set(key, isDown);
                });
                Step();
            }
        }
    }

    /// <summary>The next tap comes while the release of the last button is still being shown.</summary>
    [TestCase("ShipWindow:Levels", 0.2f, 4, "m_modules[0].m_upgradeLevelButton")]
    [TestCase("ShipWindow:Levels", 0.2f, 1, "m_modules[0].m_upgradeLevelButton", "m_modules[1].m_upgradeLevelButton",
        "m_modules[2].m_upgradeLevelButton", "m_modules[3].m_upgradeLevelButton")]
    [TestCase("FleetWindow", 0.2f, 1, "m_fleetFilter.m_roleFilters[0]", "m_fleetFilter.m_roleFilters[1]", "m_fleetFilter.m_roleFilters[2]")]
    [TestCase("OptionsWindow", 0.2f, 4, "m_fpsToggle", "m_battleShake", "m_qualityToggle", "m_soundToggle", "m_musicToggle")]
    [TestCase("BattleMenuWindow", 0.2f, 4, "m_battleShake", "m_qualityToggle", "m_soundToggle", "m_musicToggle")]
    [TestCase("MailWindow:Reader", 0.15f, 6, "m_openMail.m_nextButton")]
    [TestCase("VipPrivilegesWindow:Typical", 0.2f, 4, "m_rightButton")]
    [TestCase("ClanWarWindow:Phase2", 0.2f, 4, "m_streakRightButton")]
    [TestCase("DebriefingWindow_ClanBoss:ThreeFleets", 0.2f, 2, "m_nextFleetButton")]
    [TestCase("IAPStoreOffersWindow:Ship", 0.2f, 3, "m_pager.m_rightButton")]
    public void EachTapInARowCounts(string entry, float secondsBetween, int times, params string[] buttons)
    {
        string[] taps = [.. buttons.SelectMany(button => Enumerable.Repeat(button, times))];
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        GraphicSettings.CurrentMode = GraphicSettings.Mode.High;
        foreach (float frame in s_frames)
        {
            Open(entry);
            // Has to come after Open, which begins a new record and would lose these levels.
            PlayerData.Current.Level = LEVEL;
            PlayerData.Current.HeroCollection.Heroes.ForEach(static ship => ship.Level = ship.MaxLevel = LEVEL);
            List<string> heard = [];
            // Added beside the page's own handler, which still runs. What the tap really does to
            // the page thus gets its chance to swallow the next one.
            foreach (string button in buttons)
                ControlOf(button).OnAction += () => heard.Add(button);
            Tap(frame, secondsBetween, [.. taps.Select(button => ControlOf(button).boxCollider)]);
            Assert.That(heard, Is.EqualTo(taps), $"{1 / frame:0} frames a second");
        }

        UIButton2 ControlOf(string name) => ((Component)Dev.Find($"{m_page.name}.{name}")!).InChildren<UIButton2>()!;
    }

    [Test]
    public void AShipsCardOpensRightAfterATab()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        foreach (float frame in s_frames)
        {
            Open("FleetWindow");
            // Both colliders are looked up before the first tap, so the card is one that was there
            // before the filter changed.
            Tap(frame, 0.24f, ColliderOf("m_fleetFilter.m_roleFilters[0]"), ColliderOf("m_openedShips[0]"));
            Assert.That(OpenWindows, Does.Contain("ShipWindow"), $"{1 / frame:0} frames a second");
        }

        static Collider ColliderOf(string name) => ((Component)Dev.Find($"FleetWindow.{name}")!).InChildren<Collider>()!;
    }

    /// <summary>What the second press queues, shows or pays is the difference. Where taps in a row are meant, there may be one.</summary>
    [Test]
    public void EveryControlOfEveryPageOrdersOnceWhenItIsPressedTwice()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        // Taken before the first page opens. Whatever runs beyond this is stopped at each reset.
        m_constantTasks.UnionWith(TaskManager.Instance.Running);
        List<string> doubled = [];
        int met = 0, pressed = 0;
        foreach (string entry in WindowGallery.Entries)
        {
            Open(entry);
            // Names are kept instead of colliders, and listed before the first press, since
            // presses open the page anew and its controls with it.
            foreach (string name in ControlsOf(m_page).Select(NameOf).Distinct().ToList())
            {
                string? once = null;
                foreach (int steps in s_stepsBetween)
                {
                    met++;
                    string? twice = Press(entry, name, steps);
                    pressed += twice is null ? 0 : 1;
                    // Null means out of reach and an empty text that nothing was ordered, so
                    // neither can be doubled. The single press is only tried when there is
                    // something to compare, and its result serves both intervals.
                    if (twice is null or "" || twice == (once ??= Press(entry, name)))
                        continue;

                    // A page that opens for the first time may wait for its data, so the next try counts.
                    twice = Press(entry, name, steps);
                    once = Press(entry, name);
                    if (twice != once)
                        doubled.Add($"{entry}, {name} pressed twice within {steps * STEP} s: {twice}\n    instead of {once}");
                }
            }
        }

        Logged.Clear();
        Assert.That(doubled, Is.Empty);
        // Keeps the test from passing because hardly anything could be pressed: of 200 tries, more
        // than 150 must have reached their control.
        Assert.That(pressed, Is.GreaterThan(met * 3 / 4), "few are out of sight");
    }

    /// <summary>
    /// Controls meant to be tapped on and on are left out, because there a second order is right.
    /// The background only catches what misses the page.
    /// </summary>
    private static List<Collider> ControlsOf(Window page) => page.All<Collider>().FindAll(
        control => control.obj != page.BackgroundCollider && control.Get<UIFormEventListener>() is not { IsTappedOn: true });

    /// <summary>Cards that differ only in their figures do the same.</summary>
    private static string NameOf(Component control) => Figure().Replace($"{control.name} \"{control.InChildren<Label>()?.text}\"", "0");

    /// <summary>
    /// Takes the spaces within a number along, so that card3 "12 500" and card7 "900" both become
    /// card0 "0" and are tried once.
    /// </summary>
    [GeneratedRegex(@"\d[\d ]*")]
    private static partial Regex Figure();

    private static Vector2 PixelOf(Collider control) => UiCamera.ToPixel(control.obj, control.bounds.center);

    /// <summary>
    /// False for a control that something else covers at its centre, or that is out of view there.
    /// </summary>
    private static bool IsReached(Collider control) => UiCamera.HitAt(PixelOf(control)) == control.obj;

    /// <summary>Lifts the finger only a frame before the next tap, when the last button has shown nothing of its release.</summary>
    private static void Tap(float frame, float secondsBetween, params Collider[] controls)
    {
        double start = Time.real;
        foreach ((int index, Collider control) in controls.Index())
        {
            // Worked out only when this tap's turn comes, since the tap before may have moved the
            // control.
            Vector2 pixel = PixelOf(control);
            App.Post(() => Backend.input.pointer = pixel);
            App.Post(() => Backend.input.Set(Key.Mouse0, true));
            // Holds the button for at least one frame. Deadlines count from the common start, so
            // rounding to whole frames doesn't add up over many taps. At 24 frames a second and
            // 0.2 s between taps, the first is held until 0.2 - 0.0625 = 0.1375 s have passed, and
            // one more frame shows the release.
            do
                App.Step(frame);
            while (Time.real < start + (index + 1) * secondsBetween - frame * 1.5f);
            App.Post(() => Backend.input.Set(Key.Mouse0, false));
            App.Step(frame);
        }

        Settle();
    }

    private static void Step(int count = 1)
    {
        for (; count > 0; count--)
            App.Step(STEP);
    }

    /// <summary>With a new record, in which all can be paid, so that the same press has the same effect.</summary>
    private void Open(string entry)
    {
        // Copied to a list first, because stopping a task may change the collection being read.
        // The old page's tasks, queue and windows go before the record does, and the three steps
        // let that take effect.
        TaskManager.Instance.Running.Where(task => !m_constantTasks.Contains(task)).ToList().ForEach(task => task.Stop());
        Modals.RemoveAllTasks();
        WindowStack.DestroyWindowStack();
        UI.HideAllWindows();
        Step(3);

        DataSync.Shutdown();
        PlayerStart.Begin();
        foreach (CurrencyType currency in s_currencies)
            Bag.AddResource(currency, PURSE, ignoreCap: true);
        // Both generators start from the same value each time, so that a single and a double press
        // meet the same luck.
        SeededRandom.SeedAll(1);
        Rng.state = 1;
        m_page = WindowGallery.TaskFor(entry).Window;
        WindowGallery.Open(entry);
        Until(m_page.IsActive);
        m_isPageNew = true;
    }

    /// <summary>
    /// Of several controls with the same name, one that can be reached now is preferred. Otherwise
    /// the first is scrolled into view, if it lies in a list, and tested again after two steps.
    /// Null if there is none, or if it is still covered.
    /// </summary>
    private Collider? Find(string name)
    {
        List<Collider> alike = ControlsOf(m_page).FindAll(control => NameOf(control) == name);
        if (alike.Find(IsReached) is { } reached)
            return reached;
        if (alike is not [var hidden, ..] || ScrollView.Around(hidden.obj) is not { } view)
            return null;

        view.Reveal(hidden.transform);
        Step(2);
        return IsReached(hidden) ? hidden : null;
    }

    /// <summary>Presses a control of the page, and lists what that has ordered; null when it can't be pressed.</summary>
    /// <param name="stepsBetween">Until the second press, if there is one.</param>
    private string? Press(string entry, string name, int? stepsBetween = null)
    {
        // The open page is used again only as long as no press on it has ordered anything. If the
        // control isn't found there, the page is opened afresh and searched once more.
        Collider? control = m_isPageNew ? Find(name) : null;
        if (control is null)
        {
            Open(entry);
            control = Find(name);
        }

        if (control is null)
            return null;

        Vector2 pixel = PixelOf(control);
        Do(input => input.pointer = pixel);
        // The step just made, with the pointer moved but no button down, has noted what opening
        // the page queued, showed and changed in the purse. That is now the known state, and its
        // entries are thrown away here.
        m_orders.Clear();
        // The button is down for one step only. With 3 steps between, it is down at steps 0 and 3
        // and up at all others; with null the second comparison is never true, which leaves a
        // single press.
        for (int step = 0; step < WATCHED_STEPS; step++)
            Do(input => input.Set(Key.Mouse0, step == 0 || step == stepsBetween));
        m_isPageNew = m_orders.Count == 0;
        return string.Join(", ", m_orders);
    }

    private void Do(Action<InputState> action)
    {
        App.Post(() => action(Backend.input));
        Step();
        NoteOrders();
    }

    /// <summary>What was queued, shown and paid in this frame.</summary>
    private void NoteOrders()
    {
        // Add returns true only for a task not yet in the set, so this filters and remembers in
        // one go.
        m_orders.AddRange(Modals.Tasks.Where(m_knownTasks.Add)
            .Select(task => $"queues {(task as WindowTask)?.WindowType.Name ?? $"{task}"}"));
        foreach (Window window in UI.ActiveWindows)
        {
            // The backdrop goes along with some pages, and stays.
            if (m_knownShowings.GetValueOrDefault(window) != window.Showing && window is not LobbyBackgroundWindow)
                m_orders.Add($"shows {window.name}");
            m_knownShowings[window] = window.Showing;
        }

        // Distinct is needed because a repeated key would make ToDictionary throw.
        var purse = Bag.GetItems().Distinct().ToDictionary(item => item, Bag.GetCount);
        // Only losses count: an item that went from 5 to 3 gives "pays 2", one that is gone counts
        // as 0 now, and gains come out negative and are dropped.
        m_orders.AddRange(from entry in m_purse
            let paid = entry.Value - purse.GetValueOrDefault(entry.Key)
            where paid > 0
            select $"pays {paid} {ItemData.Get(entry.Key)?.Name}");
        m_purse = purse;
    }

    /// <summary>From a server that takes its time.</summary>
    private sealed class Answer : RequestTask
    {
        protected override IEnumerator Routine()
        {
            yield return Wait.RealSeconds(0.4f);
            FinishRequest(RequestTaskResult.Success);
        }
    }
}
