namespace Game.Modes;

/// <summary>
/// Plays like a newcomer who does what he is told: the light's bidding, or else the next dialog, the top window's main button, or a ready
/// ability. It knows no script, so a road that it can go is one for players.
/// </summary>
internal static class TutorialFollower
{
    private const string LIGHT = "lesson:light", NEXT_MAP = "portal:forward";
    private const float BETWEEN_ACTIONS = 0.4f;

    /// <summary>A newcomer looks for the next light before he presses something by himself.</summary>
    private const float PATIENCE = 4;

    /// <summary>A page that has just come he looks at first, since its light comes after it.</summary>
    private const float LOOK_SECONDS = 2;

    /// <summary>Then he leaves a page on which nothing is asked of him.</summary>
    private const float LONG_PATIENCE = 14;

    /// <summary>The map is free when nothing more has opened on it by itself for so long.</summary>
    private const float CALM = 1.5f;
    private const int DRAG_FRAMES = 12;

    /// <summary>The share of the screen, from its middle, that no border of the map's controls covers.</summary>
    private const float VISIBLE = 0.7f, SHORTER = 0.2f;

    /// <summary>What lies between two battles: the next one, and what the last one has brought.</summary>
    private static readonly Type[] s_onTheWay =
    [
        typeof(CampaignBriefingWindow), typeof(PirateDialogWindow), typeof(DeckWindow), typeof(LevelUpNotificationWindow),
        typeof(CampaignProgressRewardsWindow),
        typeof(NewItemWindow), typeof(DailyRewardsWindow), typeof(DailyRewardNotifWindow), typeof(PurchaseNotificationWindow),
    ];

    /// <summary>Buttons by their plate, the most inviting first.</summary>
    private static readonly string[] s_plates = ["button-main", "button-claim", "button"];

    /// <summary>What leads out of a page or a pop-up.</summary>
    private static readonly string[] s_exits = ["m_closeButton", "m_backButton", "m_buttonClose", "m_buttonBack"];

    /// <summary>The light that the player sees.</summary>
    private static FocusEffect? Light
    {
        get
        {
            if (!UICore.IsLoaded || UICore.Instance.GetWindow<FocusWindow>() is not { live: true } lights)
                return null;

            return FocusEffectController.EffectTypes.Where(kind => kind != FocusEffectType.Invalid)
                .Select(lights.GetEffect).FirstOrDefault(effect => effect is { live: true, Hiding: false });
        }
    }

    private static bool IsMapFree =>
        GameCore.Instance?.GameState == GameState.Campaign_EpisodeMap && GameStateTransitionTask.Started == 0 && !OverMap.Any();

    private static IEnumerable<Window> OverMap =>
        UICore.Instance.ActiveWindows.Where(
            window => window is not (CampaignPanel or StatusPanel or ChatWindow or FocusWindow or FadeWindow));

    /// <summary>"lesson:light" names, for scripts, the area that takes the player's tap.</summary>
    public static EngineObject? Find(string path) => path == LIGHT ? Light?.Collider : null;

    /// <summary><c>follow TYPE SECONDS</c>: plays until that lesson is completed.</summary>
    [DevCommand("follow")]
    public static IEnumerator Follow(string[] words)
    {
        const string USAGE = "follow TYPE SECONDS";
        TutorialType type = TutorialCommands.Parse(words.FirstOrDefault(), USAGE);
        return Play($"{type} was not completed", RecordCommands.ReadNumber(words[1..], USAGE),
            () => PlayerData.Current.Tutorial.IsCompleted(type), goal: null);
    }

    /// <summary>
    /// <c>win MISSION SECONDS</c>: plays until that mission is won and the map is free again. Where nothing is asked of him, the player
    /// flies there.
    /// </summary>
    [DevCommand("win")]
    public static IEnumerator Win(string[] words)
    {
        const string USAGE = "win MISSION SECONDS";
        MissionData mission = MissionData.Get(RecordCommands.ReadNumber(words[..Math.Min(words.Length, 1)], USAGE))
            ?? throw new ArgumentException(USAGE);
        double busy = Time.real;
        return Play($"Mission {mission.Id} was not won", RecordCommands.ReadNumber(words[1..], USAGE), IsWon, mission);

        bool IsWon()
        {
            if (!PlayerData.Current.IsMissionComplete(mission, MissionDifficulty.Normal) || !IsMapFree
                || ModalWindowManager.Instance.AnyTask())
                busy = Time.real;
            return Time.real - busy > CALM;
        }
    }

    private static IEnumerator Play(string failure, int seconds, Func<bool> isDone, MissionData? goal)
    {
        double lastLight = Time.real;
        double lastChange = Time.real;
        string open = "";
        for (double end = Time.real + seconds; !isDone();)
        {
            if (Time.real > end)
            {
                throw new ScriptException($"{failure} in {seconds} s\n{TutorialCommands.Describe()}\nopen: {Windows()}\n" +
                    $"in line: {string.Join(", ", ModalWindowManager.Instance.Tasks)}");
            }

            if (Light is not null)
                lastLight = Time.real;
            if (Windows() is var seen && seen != open)
            {
                lastChange = Time.real;
                open = seen;
            }
            yield return Act(Time.real - lastChange < LOOK_SECONDS ? 0 : Time.real - lastLight, goal);
            if (Time.real - Math.Max(lastLight, lastChange) > LONG_PATIENCE && GameCore.Instance?.GameState != GameState.Battle)
            {
                lastLight = Time.real;
                yield return LeavePort() ?? Leave();
            }

            yield return Wait.RealSeconds(BETWEEN_ACTIONS);
        }
    }

    private static string Windows() =>
        string.Join(' ', UICore.Instance.ActiveWindows.OrderBy(window => window.Depth).Select(window => window.name));

    /// <param name="darkness">Seconds without a light.</param>
    private static IEnumerator? Act(double darkness, MissionData? goal)
    {
        if (GameStateTransitionTask.Started > 0 || LoadScreen.Instance.live
            || UICore.Instance.TopWindow is TransitionWindow or AdSpotWindow)
            return null;

        if (Light is { } light && PixelOf(light.Collider) is var place && IsOnScreen(place) && UiCamera.HitAt(place) == light.Collider.obj)
            return light.DragTarget is { } target ? Drag(place, PixelOf(target)) : Tap(place);

        // A dialog that came before its light lies over it until it has been read.
        if (UICore.Instance.GetWindow<StoryWindow>() is { CWindowState: Window.WindowState.Active })
            return Tap(new Vector2(Screen.width, Screen.height) / 2);
        if (Ability() is { } ability)
            return Tap(PixelOf(ability.Get<Collider>()!));

        // A battle waits for whatever lies over it.
        bool isFighting = UICore.Instance.GetWindow<BattleHud>().live && OverMap.All(static window => window is BattleHud);
        if (darkness < PATIENCE || isFighting)
            return null;
        if (MissingShip is { } card)
            return Tap(PixelOf(card));
        return Button(goal is null) is { } button ? Tap(PixelOf(button.boxCollider)) : goal is null ? null : Approach(goal);
    }

    /// <summary>
    /// Taps the mission, or the side of the map where it lies, and closes what is in the way; from port he goes to the map first.
    /// </summary>
    private static IEnumerator? Approach(MissionData goal)
    {
        if (LeavePort() is { } leaving)
            return leaving;
        if (OverMap.Any())
            return OverMap.All(window => window.CWindowState == Window.WindowState.Active) ? Leave() : null;

        // Then he only looks whether anything else opens on the map.
        if (PlayerData.Current.IsMissionComplete(goal, MissionDifficulty.Normal))
            return null;
        if (NodeMapBase.InstanceBase is not { Ship.HasDestination: false }
            || (MapCommands.Find($"mission:{goal.Id}") ?? MapCommands.Find(NEXT_MAP)) is not Component node)
            return null;

        Vector2 middle = new Vector2(Screen.width, Screen.height) / 2;
        Vector2 distance = PixelOf(node.obj) - middle;
        float reach = Math.Max(Math.Abs(distance.x) / middle.x, Math.Abs(distance.y) / middle.y);

        // Where a control lies in the way, a shorter flight brings the map along too.
        for (float seen = VISIBLE; seen > 0; seen -= SHORTER)
        {
            Vector2 place = middle + distance * Math.Min(seen / reach, 1);
            if (UiCamera.HitAt(place) is null)
                return Tap(place);
        }

        return null;
    }

    private static IEnumerator? LeavePort() =>
        UICore.UIFormManager?.GetForm(Tag_UIForm.Lobby_CampaignButton)?.Get<Collider>() is { } way && IsFree(way)
            ? Tap(PixelOf(way)) : null;

    private static AbilityWidget? Ability() => UICore.Instance.GetWindow<BattleHud>() is { live: true } hud
        ? hud.All<AbilityWidget>().Find(ability => ability.IsActive && IsFree(ability.Get<Collider>()))
        : null;

    /// <summary>An empty fleet goes nowhere, however often he presses its button. So he puts a ship in, as the game tells him.</summary>
    private static Collider? MissingShip =>
        UICore.Instance.TopWindow is DeckWindow { CWindowState: Window.WindowState.Active } page && page.GetSelectedDeck().IsEmpty()
            ? page.ShipWidgets.Where(static card => card is { live: true, HasLock: false }).Select(static card => card.Get<Collider>())
                .FirstOrDefault(IsFree)
            : null;

    /// <summary>The best button of the frontmost window that has one. Whoever has a goal is not led away from it.</summary>
    private static UIButton2? Button(bool anywhere)
    {
        // What a page on the way asks is answered too, such as whether a fleet may leave a place free.
        bool isUnderWay = UICore.Instance.ActiveWindows.Any(static page => page is CampaignBriefingWindow or DeckWindow);
        IEnumerable<Window> answered = UICore.Instance.ActiveWindows.OrderByDescending(window => window.Depth)
            .Where(static window => window is { CWindowState: Window.WindowState.Active } and not (
                BattleHud or CampaignPanel or LobbyWindow or StatusPanel))
            .Where(window => anywhere || window is DebriefingWindow || s_onTheWay.Contains(window.GetType())
                || (isUnderWay && window is DialogWindow));
        return answered.Select(BestOf).FirstOrDefault(button => button is not null);
    }

    /// <summary>Of equal ones the first; below the results of a battle, the way on stands at the right.</summary>
    private static UIButton2? BestOf(Window window) => window.All<UIButton2>()
        .Where(button => RankOf(button) >= 0 && button.isEnabled && IsFree(button.boxCollider))
        .OrderBy(RankOf).ThenByDescending(button => window is DebriefingWindow ? PixelOf(button.boxCollider).x : 0).FirstOrDefault();

    private static int RankOf(UIButton2 button) => Array.IndexOf(s_plates, button.buttonSprite?.spriteName?.Split('/')[^1]);

    private static bool IsFree(Collider? area) => area is { live: true } && UiCamera.HitAt(PixelOf(area)) == area.obj;

    private static bool IsOnScreen(Vector2 pixel) => pixel is { x: >= 0, y: >= 0 } && pixel.x <= Screen.width && pixel.y <= Screen.height;

    private static Vector2 PixelOf(Collider area) => UiCamera.ToPixel(area.obj, area.bounds.center);

    private static Vector2 PixelOf(SceneObject target) =>
        Camera.main is { } camera ? camera.WorldToScreen(target.transform.position) : default;

    private static UIButton2? ExitOf(Window? window) =>
        window?.All<UIButton2>().Find(button => s_exits.Contains(button.name) && IsFree(button.boxCollider));

    /// <summary>By its button, else by the key. Some pop-ups have neither, and close by a tap beside them.</summary>
    private static IEnumerator Leave()
    {
        Window? left = UICore.Instance.TopWindow;
        if (ExitOf(left) is { } exit)
        {
            yield return Tap(PixelOf(exit.boxCollider));
            yield break;
        }

        yield return Press(Key.Escape);
        yield return Wait.RealSeconds(BETWEEN_ACTIONS);
        if (left is { CWindowState: Window.WindowState.Active } && UICore.Instance.TopWindow == left)
            yield return Tap(new Vector2(1, Screen.height / 2));
    }

    private static IEnumerator Press(Key key)
    {
        yield return Change(input => input.Set(key, true));
        yield return Change(input => input.Set(key, false));
    }

    private static IEnumerator Tap(Vector2 pixel) => Drag(pixel, pixel);

    private static IEnumerator Drag(Vector2 from, Vector2 to)
    {
        yield return Change(input => input.pointer = from);
        yield return Change(input => input.Set(Key.Mouse0, true));
        for (int step = 1; step <= DRAG_FRAMES && from != to; step++)
        {
            float share = (float)step / DRAG_FRAMES;
            yield return Change(input => input.pointer = Vector2.Lerp(from, to, share));
        }

        yield return Wait.RealSeconds(0.1f);
        yield return Change(input => input.Set(Key.Mouse0, false));
    }

    /// <summary>Lands where a window's events do: after the poll, before the interface hears them.</summary>
    private static IEnumerator Change(Action<InputState> change)
    {
        App.Post(() => change(Backend.input));
        yield return null;
    }
}
