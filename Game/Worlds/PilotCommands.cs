/*
 * Plays the space adventure, the Endless Portal and the side-scroller by writing keys and pointer
 * into the input state. Pilot picks a coroutine by the words of the command; each finds its open
 * game or throws, then decides once a frame and posts the input through Change. When its loop
 * ends, it lets the keys or the button go and yields a line of text as the result. DriftPilot
 * chooses the course in the adventure, IsBelowGap the taps, and FindPlace with Judge the fighter's
 * next place.
 */
using System.Globalization;

namespace Game.Worlds;

/// <summary>Flies the three small games for scripts, with keys and pointer alone.</summary>
public static class PilotCommands
{
    /// <summary>
    /// A gate counts as the next one until it lies BEHIND_GATE behind the ship. TAP_BELOW is how
    /// far under the gap's middle the ship may sink before a tap, and REACTION the seconds of
    /// falling that are added in advance.
    /// </summary>
    private const float BEHIND_GATE = 2.4f, TAP_BELOW = 1.05f, REACTION = 0.06f;

    /// <summary>How far ahead a fighter looks, and in which steps.</summary>
    private const float FORESIGHT = 0.9f, STEP = 0.09f;

    /// <summary>
    /// The order must match the array in Steer: left and right for x, then down and up for y.
    /// </summary>
    private static readonly Key[] s_keys = [Key.Left, Key.Right, Key.Down, Key.Up];

    /// <summary>
    /// <c>pilot exit</c>, <c>pilot tour</c> and <c>pilot mines</c> fly the ways of that name through the space adventure.
    /// <c>pilot gates N</c> passes so many gates and then falls; <c>pilot score N</c> fights until it has so many points.
    /// They end with the game.
    /// </summary>
    [DevCommand("pilot")]
    public static IEnumerator Pilot(string[] words) => words switch
    {
        ["exit" or "tour" or "mines"] => FlyWay(words[0]),
        ["gates", var count] => FlyGates(int.Parse(count, CultureInfo.InvariantCulture)),
        ["score", var points] => Fight(int.Parse(points, CultureInfo.InvariantCulture)),
        _ => throw new ArgumentException("pilot exit, tour, mines, gates N or score N"),
    };

    // Posted, a change lands where a window's events do.
    private static void Change(Action<InputState> change) => App.Post(() => change(Backend.input));

    /// <summary>
    /// The children of the scene object "route NAME" are the waypoints, flown in the order of their
    /// index.
    /// </summary>
    private static IEnumerator FlyWay(string name)
    {
        SpaceAdventureWorldMap map = WorldObjectBase.WorldMap ?? throw new ArgumentException("The space adventure is not open");
        Transform way = SceneObject.Find($"route {name}")?.transform ?? throw new ArgumentException($"The scene has no \"route {name}\"");
        var pilot = new DriftPilot(map, [.. Enumerable.Range(0, way.childCount).Select(i => way.GetChild(i).position.XZ())], name switch
        {
            "tour" => DriftPilot.Manner.Collects,
            "mines" => DriftPilot.Manner.Rams,
            _ => DriftPilot.Manner.Hurries,
        });
        double start = Time.real;
        while (map && map.CurrentState is { GameState: SpaceAdventureGameState.IsPlaying } && map.Ship is { } ship)
        {
            Steer(pilot.Choose(ship));
            yield return null;
        }

        // A zero course releases all four keys, which would otherwise stay held after the flight.
        Steer(Vector2.zero);
        yield return map && map.CurrentState is { } state
            ? $"{state.EndTrigger} after {Time.real - start:F0} s, {state.StateGoals.Sum(static goal => goal.PointsAcquired)} points"
            : "The adventure is closed";
    }

    private static void Steer(Vector2 course)
    {
        bool[] held = [course.x < 0, course.x > 0, course.y < 0, course.y > 0];
        Change(input =>
        {
            for (int i = 0; i < s_keys.Length; i++)
                input.Set(s_keys[i], held[i]);
        });
    }

    private static IEnumerator FlyGates(int count)
    {
        FlappyGame game = FlappyGame.Instance ?? throw new ArgumentException("The Endless Portal is not open");
        // The first tap starts the game only if no UI lies under the pointer, so the pointer is
        // moved and a frame passes before any tap.
        Change(static input => input.pointer = new Vector2(Screen.width / 2f, Screen.height * 0.4f));
        yield return null;
        while (game && !game.IsOver)
        {
            bool wantsTap = game.GameState == FlappyGame.State.NotStarted || (game.Score < count && IsBelowGap(game));
            // The game reacts to the press and not to holding, so while taps are wanted the button
            // is pressed and released in turn.
            Change(input => input.Set(Key.Mouse0, wantsTap && !input.Held(Key.Mouse0)));
            yield return null;
        }

        Change(static input => input.Set(Key.Mouse0, false));
        yield return null;
        yield return $"{(game ? game.Score : 0)} gates";
    }

    private static bool IsBelowGap(FlappyGame game)
    {
        Vector3 ship = game.Ship.transform.position;
        FlappyPipe? next = game.Pipes.Where(pipe => pipe.transform.position.x > ship.x - BEHIND_GATE)
            .MinBy(static pipe => pipe.transform.position.x);
        // Only falling is projected. At a speed of -10 a ship 0.5 under the middle is taken as 1.1
        // under it, which is beyond TAP_BELOW, so it taps; a climb adds nothing.
        float soon = ship.y + MathF.Min(game.Ship.Body.velocity.y, 0) * REACTION;
        return next is not null && soon < next.transform.position.y - TAP_BELOW;
    }

    private static IEnumerator Fight(int points)
    {
        SideScrollerGame game = SideScrollerGame.Instance ?? throw new ArgumentException("The side-scroller is not open");
        HashSet<string> met = [];
        double start = Time.real;
        while (game && game is { State: SideScrollerGame.GameState.Playing, Ship: { } ship } && game.Score < points
            && Camera.main is { } camera)
        {
            Vector3 goal = FindPlace(game, ship.transform.position, met);
            Change(input =>
            {
                input.pointer = camera.WorldToScreen(goal);
                input.Set(Key.Mouse0, true);
            });
            yield return null;
        }

        Change(static input => input.Set(Key.Mouse0, false));
        yield return null;
        yield return $"{(game ? game.Score : 0)} points in {Time.real - start:F0} s; met {string.Join(", ", met.Order())}";
    }

    /// <summary>The place to which the way is safest, and from which there is something to hit or to take.</summary>
    private static Vector3 FindPlace(SideScrollerGame game, Vector3 ship, HashSet<string> met)
    {
        using var bodies = new Borrowed<FlatBody>();
        SceneObject.FindAll(bodies.list);
        // The player's ship and its own shots have to go, or every place near them would be judged
        // dangerous.
        bodies.list.RemoveAll(body => body.Get<SideScrollerPlayer>() is { } || body.Get<SideScrollerMissile>() is { IsEnemy: false });
        // Enemy shots are left out of the report only; they stay in the list to be judged.
        met.UnionWith(bodies.list.Where(static body => body.Get<SideScrollerMissile>() is null)
            .Select(static body => body.name.Replace("(Clone)", "")));

        Rect picture = game.Picture;
        (Vector3 Place, float Cost) best = (ship, float.MaxValue);
        // Tries a grid in the left half of the picture, clear of the edges. If the picture is too
        // small for a single point, the ship's own place is the answer.
        for (float x = picture.xMin + 3; x < picture.center.x - 2; x += 2.5f)
        {
            for (float y = picture.yMin + 1.5f; y < picture.yMax - 1; y++)
            {
                var place = new Vector3(x, y, ship.z);
                // The small weights decide between places of like danger: ten units of travel cost
                // 0.5, and five units off the column 7 from the left edge cost 0.3.
                float cost = Vector3.Distance(place, ship) * 0.05f + MathF.Abs(x - picture.xMin - 7) * 0.06f
                    + bodies.list.Sum(body => Judge(body, ship, place));
                if (cost < best.Cost)
                    best = (place, cost);
            }
        }

        return best.Place;
    }

    /// <summary>
    /// The cost that one body adds to a place, lower being better. Drops return early, so touching
    /// one is never a danger.
    /// </summary>
    private static float Judge(FlatBody body, Vector2 ship, Vector2 place)
    {
        const float SHIP_SPEED = 20, TOUCH = 2.3f, DANGER = 12, PRIZE = 2;
        Vector2 at = body.transform.position;
        if (body.Get<SideScrollerDrop>() is { })
            return at.x < place.x + 12 ? PRIZE * Math.Min(1, Vector2.Distance(at, place) / 8) : 0;

        bool isShot = body.Get<SideScrollerMissile>() is { };
        // Draws the fighter level with what it can hit: for a body that is no shot and not left of
        // the place, each unit of height between them costs 0.12, up to 0.72.
        float cost = isShot || at.x < place.x ? 0 : MathF.Min(MathF.Abs(at.y - place.y), 6) * 0.12f;
        Vector2 way = place - ship;
        // Both move in straight lines through the time looked ahead: the ship stops on reaching
        // the place, while the body keeps its present velocity.
        for (float time = 0; time < FORESIGHT; time += STEP)
        {
            Vector2 mine = ship + way.normalized * MathF.Min(way.length, SHIP_SPEED * time);
            float gap = Vector2.Distance(mine, at + body.velocity * time);
            if (gap < TOUCH)
                cost += DANGER * (1 - gap / TOUCH) / (1 + time * 3);
        }

        return cost;
    }
}
