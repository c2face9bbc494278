/*
 * Opens the gallery's samples under changing languages and widths and looks for faults that a
 * player would see: texts that do not fit, missing translations, covered controls, ways back that
 * do not work. Open shows a sample and waits for it; most tests then collect names of faulty
 * windows in a list and check it once at the end, so that one run tells of them all. Since windows
 * are kept and used again, the tests clear the stack and hide everything between samples.
 * PageRules and the helpers below FaultyLabels do the measuring.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>Opens each sample of each window, so that a broken one is found before a player finds it.</summary>
public sealed partial class EveryWindowTests : UITest
{
    private const int SMALLEST_TEXT = 18;
    private const float PAGE_LAYER = 10, POPUP_LAYER = 40;

    /// <summary>What a generated template has in place of each text.</summary>
    private const string UNWRITTEN = "…";

    /// <summary>
    /// The narrowest comes first, because languages that are looked at in a single width take only
    /// the first element. The last is 1920, so each full round ends at that width.
    /// </summary>
    private static readonly int[] s_widths = [1440, 2520, 1920];

    /// <summary>The first has other letters than English, so that whatever stays behind is found.</summary>
    private static readonly Language[] s_translations =
        [Language.Russian, Language.Ukrainian, Language.French, Language.Polish, Language.German, Language.English];

    /// <summary>In these a window is looked at in every width. German has the longest words of our languages.</summary>
    private static readonly Language[] s_languages = [Language.German, Language.English];

    private static IEnumerable<string> Entries => WindowGallery.Entries;

    [TestCaseSource(nameof(Entries))]
    public void OpensWholeInEveryShapeAndLanguageAndAnswersTheBackKey(string entry)
    {
        PlayerStart.Begin();
        // Only errors that this sample causes may count in the last check of the test.
        Logged.Clear();
        foreach (Language language in s_translations)
        {
            // The window is closed before the language changes, so that it opens in the new one.
            // Only the step from Russian to English below is made with the window open.
            WindowStack.DestroyWindowStack();
            UI.HideAllWindows();
            TextStorage.Language = language;
            Window window = Open(entry);

            // In the other languages, where there is least room.
            foreach (int width in s_languages.Contains(language) ? s_widths : s_widths[..1])
            {
                Backend.window.Resize(width, 1080);
                Frames(2);
                Assert.That(FaultyLabels(window).Select(label => $"{label.name}: {label.text}"), Is.Empty, $"{language} at {width}");
                Assert.That(PageRules.BrokenBy(window), Is.Empty, $"{language} at {width}");
            }

            if (language == Language.Russian && !IsWrittenOnce(entry))
                ChangeToEnglish(window);
            // Asks for the present language and not for that of the loop. It therefore holds in
            // the Russian round, after the change, and again in the last round, when the window
            // has been opened in English.
            if (TextStorage.Language == Language.English)
                Assert.That(CyrillicIn(window), Is.Empty, "these keep the last language: write them with SetTextById, or in OnFill");
        }

        Assert.That(ControlsUnderStatusPanel(entry), Is.Empty);
        // The order matters: the panel is measured against the window while it is still open, the
        // back key may then close it, and PressWayOut opens it again for itself.
        GoBack(entry);
        PressWayOut(entry);
        Assert.That(TakeLogged(LogKind.Error), Is.Empty);
    }

    /// <summary>There it shows the player and more buttons than anywhere else.</summary>
    [Test]
    public void TheStatusPanelCoversNothingOfTheLobby()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        // Makes sure that the panel shows its full contents; with fewer parts, the check below
        // would prove little.
        Assert.That(UI.GetWindow<StatusPanel>().All<Widget>().Select(widget => widget.name), Has.Member("m_profile"));
        Assert.That(ControlsUnderStatusPanel(UI.GetWindow<LobbyWindow>()), Is.Empty);
    }

    /// <summary>Another page may open while it still slides back, and its next entrance may be one of its own.</summary>
    [Test]
    public void EveryPageStandsInItsPlaceAfterAReturnThatWasCutShort()
    {
        PlayerStart.Begin();
        List<string> astray = [];
        foreach (string entry in UICore.WindowTypes.Select(type => WindowGallery.EntriesOf(type).First()))
        {
            if (WindowGallery.TaskFor(entry).Window.m_zLayer > PAGE_LAYER)
                continue;

            Window window = Open(entry);
            string home = PoseOf(window);
            Leave(window);
            // Runs the entrance of a return and stops it after three frames, while parts may still
            // be on their way. The next opening has to put them back where they stood at first.
            WindowTask task = WindowGallery.TaskFor(entry);
            task.IsReturn = true;
            task.Run();
            Frames(3);
            Leave(window);
            Open(entry);
            if (PoseOf(window) is var pose && pose != home)
                astray.Add($"{entry}: {pose}, not {home}");
            Leave(window);
        }

        Assert.That(astray, Is.Empty);

        static string PoseOf(Window window) =>
            string.Join(", ", window.transform.children.Where(part => part.obj.active).Select(Describe));

        static string Describe(Transform part)
        {
            // Places are rounded to whole units and scale and opacity to two decimals, so tiny
            // remains of an animation are no difference.
            Vector3 place = part.localPosition;
            return FormattableString.Invariant(
                $"{part.name} {place.x:0} {place.y:0} {part.localScale.x:0.##} {part.Get<Widget>()?.finalColor.a:0.##}");
        }

        static void Leave(Window window)
        {
            // Waiting until the window is idle lets its closing end, so the next opening does not
            // start in the middle of it.
            WindowStack.DestroyWindowStack();
            window.Hide();
            Until(window.IsIdle);
            UI.HideAllWindows();
        }
    }

    [Test]
    public void EveryOpenPopUpFollowsTheLanguage()
    {
        PlayerStart.Begin();
        foreach (string entry in Entries.Where(entry => WindowGallery.TaskFor(entry).Window.m_zLayer == POPUP_LAYER))
        {
            if (IsWrittenOnce(entry))
                continue;

            TextStorage.Language = Language.English;
            Window window = Open(entry);
            TextStorage.Language = Language.German;
            string[] switched = Read(window);
            UI.HideAllWindows();
            // The right side is read from the window as it opens in German from the start, so each
            // text that has not followed the change is a difference.
            Assert.That(switched, Is.EqualTo(Read(Open(entry))), entry);
            UI.HideAllWindows();
        }

        // A countdown goes on meanwhile.
        static string[] Read(Window window) => [.. window.All<Label>().Select(label => Digit().Replace(label.text, "0"))];
    }

    /// <summary>A page has no outside: whoever taps between its parts means nothing.</summary>
    [Test]
    public void NoPageIsLeftByATapBetweenItsParts()
    {
        PlayerStart.Begin();
        List<string> left = [];
        foreach (string entry in UICore.WindowTypes.Select(type => WindowGallery.EntriesOf(type).First()))
        {
            // The training's pop-up lies on the crew's page, and so in the layer of pages.
            Window window = WindowGallery.TaskFor(entry).Window;
            if (window.m_zLayer != PAGE_LAYER || window is CrewUpgradeBoostWindow or ComicsWindow || !window.BackgroundCollider)
                continue;

            Open(entry);
            // Calls the listener of the background directly, so neither the place of a tap nor
            // what lies above it matters.
            window.GetEventListener(window.BackgroundCollider!).onClick?.Invoke(window.BackgroundCollider!);
            Frames();
            // Leaving can also mean that a change of game state has begun while the window is
            // still active.
            if (!window.IsActive() || GameStateTransitionTask.Started > 0)
                left.Add(entry);
            WindowStack.DestroyWindowStack();
            UI.HideAllWindows();
        }

        Assert.That(left, Is.Empty);
    }

    /// <summary>
    /// A lost session closes them without an answer. The next opener would be paid what the one before had been promised.
    /// </summary>
    [Test]
    public void NoPopUpKeepsTheCallbacksOfItsOpener()
    {
        PlayerStart.Begin();
        List<string> kept = [];
        foreach (Type type in UICore.WindowTypes)
        {
            // Finds the callbacks by their type, so a new pop-up is covered without a change here.
            // Only public instance setters count, since those are what an opener can fill.
            List<PropertyInfo> callbacks = [.. type.GetProperties().Where(property =>
                property.PropertyType.IsAssignableTo(typeof(Delegate)) && property.SetMethod is { IsPublic: true, IsStatic: false })];
            string entry = WindowGallery.EntriesOf(type).First();
            if (callbacks is [] || WindowGallery.TaskFor(entry).Window.m_zLayer != POPUP_LAYER)
                continue;

            Window window = Open(entry);
            // Fills the callbacks after the opening, so that nothing but the closing can have
            // emptied them.
            callbacks.ForEach(callback => callback.SetValue(window, EmptyHandler.Of(callback.PropertyType)));
            WindowStack.DestroyWindowStack();
            UI.HideAllWindows();
            Until(window.IsIdle);
            kept.AddRange(callbacks.Where(callback => callback.GetValue(window) != null)
                .Select(callback => $"{type.Name}.{callback.Name}"));
        }

        Assert.That(kept, Is.Empty);
    }

    [TestCase("DeckWindow", "DeckWindow.m_enemy.m_enemyFleetShips[0].m_name", true)]
    [TestCase("BattleHud", "BattleHud.AbilityPanel.m_abilities[0].m_name", false)]
    [TestCase("ArenaDebriefingWindow", "ArenaDebriefingWindow.m_ships[0].m_shipWidget.m_name", false)]
    public void EveryShipsNameCanBeReadInEveryLanguage(string entry, string path, bool showsMobs)
    {
        PlayerStart.Begin();
        Open(entry);
        // One label of the open window takes all names in turn, so its real width and font
        // settings decide.
        var label = (Label)Dev.Find(path)!;
        foreach (Language language in s_translations)
        {
            TextStorage.Language = language;
            // The names are read only after the language has been set. Mobs count just where the
            // label can show them.
            IEnumerable<string> mobs = showsMobs ? MobStorage.Instance.Items.Select(mob => mob.Name) : [];
            Assert.That(HeroStorage.Instance.Items.Select(ship => ship.Name).Concat(mobs).Distinct().Where(IsTooLong), Is.Empty);
        }

        bool IsTooLong(string name)
        {
            // Writes the name and asks the label at once: it is too long when it does not fit, or
            // fits only in print smaller than 18.
            label.text = name;
            return !label.fits || label.printedFontSize < SMALLEST_TEXT;
        }
    }

    /// <summary>No battle shows the panel.</summary>
    private static string[] ControlsUnderStatusPanel(string entry)
    {
        Window window = WindowGallery.TaskFor(entry).Window;
        if (window is BattleHud or BattleStatisticsWindow or StatusPanel || window.All<UIButton2>() is [])
            return [];

        // The panel is shown over the open window for the measurement and hidden again, so that
        // the back key afterwards meets the window alone.
        UI.ShowWindow<StatusPanel>();
        Until(UI.GetWindow<StatusPanel>().IsActive);
        string[] covered = ControlsUnderStatusPanel(window);
        UI.HideWindow<StatusPanel>();
        Frames(2);
        return covered;
    }

    private static string[] ControlsUnderStatusPanel(Window window) =>
    [
        .. s_widths.SelectMany(width =>
        {
            // Two frames pass after each change of width before anything is measured, so that the
            // layout can follow.
            Backend.window.Resize(width, 1080);
            Frames(2);
            return PageRules.ControlsUnder(UI.GetWindow<StatusPanel>(), window).Select(fault => $"{fault} at {width}").ToList();
        }),
    ];

    private static Window Open(string entry)
    {
        Window window = WindowGallery.TaskFor(entry).Window;
        WindowGallery.Open(entry);
        Until(window.IsActive, $"{entry} opens");
        return window;
    }

    /// <summary>Nobody reaches the options while these are open: two offers of a battle, a flight's result, a chest's chances.</summary>
    private static bool IsWrittenOnce(string entry) => entry == "ScrollMessageWindow:Chances" || WindowGallery.TaskFor(entry).Window
        is DestroyerAbilitySelectWindow or DestroyerAbilityModifierSelectWindow or DebriefingWindow_Adventure;

    private static void ChangeToEnglish(Window window)
    {
        TextStorage.Language = Language.English;
        Frames(5);

        // Countdowns are written once a second.
        if (CyrillicIn(window) is not [])
            Seconds(1);
    }

    /// <summary>Names stay as their players have written them, and each language is offered in its own.</summary>
    private static string[] CyrillicIn(Window window) => window is ChangeLanguageWindow ? []
        : [.. window.All<Label>().Select(label => label.text).Where(text => Cyrillic().IsMatch(PlayersName().Replace(text, "")))];

    private static void GoBack(string entry)
    {
        Window window = WindowGallery.TaskFor(entry).Window;
        (window as DebriefingWindow)?.OnContinue = window.Close;
        Dev.Play("key Escape");
        Frames();
        bool leaves = !window.IsActive() || GameStateTransitionTask.Started > 0;
        // Works both ways: a window that the gallery lists as staying must not close either.
        Assert.That(leaves, Is.EqualTo(!WindowGallery.StaysOnBack(entry)), $"{entry} leaves");
    }

    /// <summary>The status panel, whose own way back is hidden beside many windows and in the first lessons, must not be needed.</summary>
    private static void PressWayOut(string entry)
    {
        // The panel leads out of others, and the chat only folds up.
        Window window = WindowGallery.TaskFor(entry).Window;
        // Hidden buttons count in this first look, which only saves opening windows that have no
        // such button at all.
        if (window is StatusPanel or ChatWindow || GameStateTransitionTask.Started > 0
            || !window.All<UIButton2>(inactive: true).Exists(IsWayOut))
            return;

        WindowStack.DestroyWindowStack();
        UI.HideAllWindows();
        Open(entry);
        // After the reopening only an active and enabled button is pressed. One that the sample
        // hides or disables is no way out here.
        if (window.All<UIButton2>().Find(IsWayOut) is not { isEnabled: true } wayOut)
            return;

        wayOut.OnAction?.Invoke();
        Frames();
        Assert.That(window.IsActive() && GameStateTransitionTask.Started == 0, Is.False, $"{entry} is left by {wayOut.name}");

        static bool IsWayOut(UIButton2 button) => button.name is "m_closeButton" or "m_buttonClose" or "m_backButton" or "m_buttonBack";
    }

    /// <summary>
    /// A label is faulty when it does not fit and is not meant to be clamped, when it shows a
    /// missing key or the template's "…", or when it is fixed, has text and leaves the screen or
    /// lies on another control's button. The last two are not asked of anything in a scroll view,
    /// where parts may well lie outside.
    /// </summary>
    private static IEnumerable<Label> FaultyLabels(Window window)
    {
        List<UIButton2> buttons = window.All<UIButton2>().FindAll(IsFixed);
        return window.All<Label>().Where(label => (!label.fits && label.overflow != Overflow.Clamp)
            || MissingKey().IsMatch(label.text) || label.text == UNWRITTEN
            || (label.text.Length > 0 && IsFixed(label) && (LeavesTheScreen(label) || buttons.Exists(button => Collide(label, button)))));
    }

    private static bool IsFixed(Component part) => part.Get<Widget>() && !part.InParents<ScrollView>();

    /// <summary>
    /// Areas are measured from the middle of the canvas, so the farther of both edges is compared
    /// with half its size. With a half width of 960, a label from -970 to -800 gives 970 - 960 = 10
    /// and is outside.
    /// </summary>
    private static bool LeavesTheScreen(Label label) =>
        AreaOf(label) is var area && (Vector2.Max(-area.min, area.max) - UiRoot.canvasSize / 2) is { x: > 0 } or { y: > 0 };

    /// <summary>The caption of one control lies under another.</summary>
    private static bool Collide(Label label, UIButton2 button) =>
        label.InParents<Collider>() is { } control && control.Get<IEnableable>() is not null
        && !label.transform.IsChildOf(button.transform) && !button.transform.IsChildOf(control.transform)
        && AreaOf(label).Overlaps(AreaOf(button));

    /// <summary>
    /// Corners 0 and 2 lie opposite each other. Both are taken into the space of the UI, so parts
    /// with different parents can be compared. The part must have a widget, which IsFixed has
    /// already checked for labels and buttons.
    /// </summary>
    private static Rect AreaOf(Component part)
    {
        Vector3[] corners = part.Get<Widget>()!.worldCorners;
        Vector2 low = UI.transform.PointToLocal(corners[0]), high = UI.transform.PointToLocal(corners[2]);
        return new Rect(low, high - low);
    }

    /// <summary>
    /// Matches a key in brackets such as "[Save_Failed]", but not "[Symbol_Gold]", and no tag in
    /// small letters such as "[sen]".
    /// </summary>
    [GeneratedRegex(@"\[(?!Symbol_)[A-Z][A-Za-z]+_\w+\]")]
    private static partial Regex MissingKey();

    [GeneratedRegex(@"\p{IsCyrillic}")]
    private static partial Regex Cyrillic();

    /// <summary>
    /// The shortest match is taken, so two names in one text are cut out one by one and the words
    /// between them are still searched.
    /// </summary>
    [GeneratedRegex(@"\[sen\].*?\[/sen\]")]
    private static partial Regex PlayersName();

    [GeneratedRegex(@"\d")]
    private static partial Regex Digit();
}
