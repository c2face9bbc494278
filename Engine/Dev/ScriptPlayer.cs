/*
 * Drives the running game by lines of text, from a whole script or one by one from another
 * program. PlayLine fills noted numbers into a line, splits it into words and lets Perform run
 * what Command makes of them: a text, a wait, or an enumerator of further steps. Yields are passed
 * up through these nested enumerators, one for each frame. Targets are found through ScriptPath,
 * changes of input are posted to the App, and a condition that stays false too long ends in a
 * ScriptException.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A line of a script, or a command, could not do what it says.</summary>
public sealed class ScriptException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>Plays a script, one command a line, through the same input that a window fills. Its README lists the commands.</summary>
internal sealed partial class ScriptPlayer(string source, TextWriter output)
{
    /// <summary>In pixels. What flies by is always a little further on.</summary>
    private const float NEAR_ENOUGH = 12;

    private const float USUAL_PATIENCE = 5;
    private const int DRAG_FRAMES = 12;

    /// <summary>
    /// Figures kept by the note command, under their names. They last as long as the player, so
    /// later lines can use them.
    /// </summary>
    private readonly Dictionary<string, string> m_notes = [];

    /// <summary>Yields once for each frame that must pass.</summary>
    public IEnumerator Play(string script)
    {
        string[] lines = script.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            for (IEnumerator frames = PlayLine(lines[i].Trim(), i + 1); frames.MoveNext();)
                yield return null;
        }
    }

    /// <summary>
    /// Plays each line as another program sends it, and answers with <see cref="Dev.LINE_DONE"/>, until that program ends.
    /// </summary>
    public IEnumerator Play(TextReader input)
    {
        for (int number = 1; ; number++)
        {
            // Reading blocks until a line comes, so it happens on another thread while the frames
            // go on.
            Task<string?> next = Task.Run(input.ReadLine);
            for (IEnumerator frames = Dev.WaitFor(next); frames.MoveNext();)
                yield return null;
            if (next.Result is not { } line)
                yield break;
            for (IEnumerator frames = PlayLine(line.Trim(), number); frames.MoveNext();)
                yield return null;
            // Written only once the line has run to its end; a line that fails throws before this.
            output.WriteLine(Dev.LINE_DONE);
        }
    }

    /// <summary>Runs a command to its end, printing its texts and waiting for what it yields.</summary>
    public IEnumerator Perform(Func<object?> command)
    {
        // The type of the result decides. Anything else, null included, is done at once and costs
        // no frame.
        switch (command())
        {
            case string text:
                output.WriteLine(text);
                break;
            case IEnumerator steps:
                while (steps.MoveNext())
                {
                    // A step of null or a Wait passes a frame first, and a Wait is polled only
                    // after that. Texts and nested enumerators add no frame of their own.
                    if (steps.Current is not (string or IEnumerator))
                        yield return null;
                    if (steps.Current is null)
                        continue;
                    for (IEnumerator inner = Perform(() => steps.Current); inner.MoveNext();)
                        yield return null;
                }

                break;
            case Wait wait:
                while (wait.waiting)
                    yield return null;
                break;
        }
    }

    /// <summary>Words between blanks; quotes hold a word together.</summary>
    public static string[] Words(string line) => [.. Word().Matches(line).Select(match => match.Groups["word"].Value)];

    private IEnumerator PlayLine(string line, int number)
    {
        if (line.Length == 0 || line[0] == '#')
            yield break;
        string where = $"{new Place(source, number)}: error: {line}";
        // Command is called inside the enumerator, at its first step, so that a misspelt command
        // or a bad number also passes through Advance and gets its place in the script.
        for (IEnumerator frames = Perform(() => Command(Words(FillIn(line)))); Advance(frames, where);)
            yield return null;
    }

    private static bool Advance(IEnumerator frames, string where)
    {
        // Kept apart from PlayLine because C# allows no yield inside a try block that has a catch.
        try
        {
            return frames.MoveNext();
        }
        catch (Exception error)
        {
            throw new ScriptException($"{where}: {(error is ScriptException ? error.Message : error)}", error);
        }
    }

    /// <summary>
    /// A pattern must fit the number of words too: click with two paths ends in the last case.
    /// Numbers and keys are read here, before the first step, while the enumerators begin only when
    /// they are reached.
    /// </summary>
    private object? Command(string[] words) => words switch
    {
        ["click", var path] => Click(path),
        ["hold", var path, var seconds] => Sequence(PointAt(path), Button(true), Pause(Number(seconds)), Button(false)),
        ["drag", var from, var to] => Sequence(PointAt(from), Button(true), MoveTo(to), Button(false)),
        ["wheel", var path, var notches] => Sequence(PointAt(path), Change(input => input.wheel = Number(notches))),
        ["press", var path] => Sequence(PointAt(path), Button(true)),
        ["move", var path] => MoveTo(path),
        ["release"] => Button(false),
        ["key", var key] => Stroke(ReadKey(key), 0),
        ["key", var key, var seconds] => Stroke(ReadKey(key), Number(seconds)),
        ["type", .. var text] => Change(input => input.Type(string.Join(' ', text))),
        ["wait", var path, .. var rest] => Await(() => Shown(path), rest, () => $"it did not appear; {OnScreen()}"),
        ["gone", var path, .. var rest] => Await(() => !Shown(path), rest, () => "it is still there"),
        ["text", var path, var text, .. var rest] => Await(() => TextOf(path) == text, rest, () => $"it reads \"{TextOf(path)}\""),
        ["note", var name, var path] => Await(() => Note(name, TextOf(path)), [], () => $"it reads \"{TextOf(path)}\""),
        ["sleep", var seconds] => Wait.RealSeconds(Number(seconds)),
        ["shot", var file] => Shoot(file),
        ["run", .. var command] => DevCommands.Run(command),
        _ => throw new ScriptException(
            "no such line; there are click, hold, drag, press, move, release, wheel, key, type, " +
            "wait, gone, text, note, sleep, shot and run"),
    };

    /// <summary>
    /// With 12 noted as "level", the line "wait {level}" becomes "wait 12". A name that was never
    /// noted stays as it stands, braces included.
    /// </summary>
    private string FillIn(string line) => m_notes.Aggregate(line, (text, note) => text.Replace($"{{{note.Key}}}", note.Value));

    private bool Note(string name, string? text)
    {
        // Takes the first figure, without a sign: "Level 12.5 of 20" notes 12.5. Without any
        // figure it returns false, and the command goes on waiting for one.
        Match number = Figure().Match(text ?? "");
        if (number.Success)
            m_notes[name] = number.Value;
        return number.Success;
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Perform runs the steps in order. A null among them lets one frame pass.
    /// </summary>
    private static IEnumerator Sequence(params object?[] steps) => steps.GetEnumerator();

    /// <summary>Clicks again, as a player would, when a cover had come over the target just before the press.</summary>
    private static IEnumerator Click(string path)
    {
        SceneObject? met = null;
        double pressedAt = 0;
        for (bool isLost = true; isLost;)
        {
            // Each attempt follows the target afresh, with its own patience.
            yield return PointAt(path);
            pressedAt = Time.real;
            yield return Button(true);
            // One more frame, so that the interface has dealt with the press before the result is
            // read.
            yield return null;
            // Only targets below an IRaysOnly can lose a press: when they are locked, or when the
            // touch pressed something that doesn't reach them. A target that has vanished counts
            // as hit, since the click may have closed it.
            isLost = Shown(path) is { } target && target.InParents<IRaysOnly>() is not null
                && (Dev.isLocked?.Invoke(target) == true || !(UiCamera.touch?.pressed is { } pressed && Reaches(pressed, target)));
            // Read before the release, while the touch still holds what it pressed.
            met = UiCamera.touch?.pressed;
            yield return Button(false);
        }

        // A hasty player clicks twice. The second click must order nothing, unless it is meant.
        if (Switches.Number("second-press", 0d) is > 0 and var seconds && met is not null && Dev.isTappedOn?.Invoke(met) != true)
        {
            // Measured from the last first press, not from its release. The pointer isn't moved
            // again, so the second click meets whatever is there by now.
            yield return Wait.While(() => Time.real < pressedAt + seconds);
            yield return Button(true);
            yield return Button(false);
        }
    }

    /// <summary>
    /// An iterator, so that the time starts when the step is reached. A bare Wait.RealSeconds among
    /// the arguments of Sequence would be created before the pointer had even begun to move.
    /// </summary>
    private static IEnumerator Pause(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
    }

    private static IEnumerator Button(bool down) => Change(input => input.Set(Key.Mouse0, down));

    private static Key ReadKey(string name) => (Key)new ValueParser().Parse(name, typeof(Key))!;

    private static IEnumerator Stroke(Key key, float seconds) => Sequence(
        Wait.While(() => Dev.isBusy?.Invoke() == true),
        Change(input => input.Set(key, true)),
        seconds > 0 ? Pause(seconds) : null,
        Change(input => input.Set(key, false)));

    /// <summary>Posted, the change lands where a window's events do: after the poll, before the interface hears them.</summary>
    private static IEnumerator Change(Action<InputState> change)
    {
        App.Post(() => change(Backend.input));
        yield return null;
    }

    /// <summary>A script runs in mid-frame; only at the frame's end are the interface and the overlay complete.</summary>
    private static IEnumerator Shoot(string file)
    {
        Picture32? picture = null;
        // Take keeps the first picture drawn while the script waits for its next frame, and is
        // then removed. Headless, the picture stays null.
        Frame.drawn += Take;
        yield return null;
        Frame.drawn -= Take;
        DevSession.SavePicture(file, picture);

        void Take() => picture ??= Backend.headless ? null : Screen.Read();
    }

    /// <summary>Follows the target with the pointer until it is there and nothing covers it.</summary>
    private static IEnumerator PointAt(string path) => Await(
        () =>
        {
            if (Shown(path) is not { } target)
                return false;
            Vector2 pixel = PixelOf(target);
            // Compares with where the pointer was put by an earlier frame, then moves it on. A
            // target that went 8 pixels since then counts as reached; one that went 20 is followed
            // further.
            bool arrived = Vector2.Distance(Backend.input.pointer, pixel) < NEAR_ENOUGH;
            App.Post(() => Backend.input.pointer = pixel);
            // Being hovered is asked only of targets below an IRaysOnly; for others the distance
            // is enough.
            return arrived && Dev.isLocked?.Invoke(target) != true
                && (target.InParents<IRaysOnly>() is null || UiCamera.hovered is { } hovered && Reaches(hovered, target));
        },
        [],
        () => Shown(path) ? $"under the pointer is {ScriptPath.Describe(UiCamera.hovered)}" : $"it is not there; {OnScreen()}");

    /// <summary>
    /// The pointer may rest on a part of the target, or on the collider above it: a script can name
    /// a label while its button takes the pointer.
    /// </summary>
    private static bool Reaches(SceneObject hovered, SceneObject target) =>
        hovered.transform.IsChildOf(target.transform) || hovered == target.InParents<Collider>()?.obj;

    private static IEnumerator MoveTo(string path)
    {
        for (int left = DRAG_FRAMES; left > 0; left--)
        {
            Vector2 goal = PixelOf(Shown(path) ?? throw new ScriptException($"\"{path}\" is not there"));
            // The share grows as the steps run out, which makes them even: over 120 pixels the
            // first goes 1/12, to 10, the second 1/11 of the remaining 110, to 20, and the last
            // all the way. The goal is read anew each time, so a moving target is still met.
            yield return Change(input => input.pointer = Vector2.Lerp(input.pointer, goal, 1f / left));
        }
    }

    private static IEnumerator Await(Func<bool> condition, string[] seconds, Func<string> instead)
    {
        var patience = new Patience(seconds.Length > 0 ? Number(seconds[0]) : USUAL_PATIENCE);
        // The condition is tested before the patience, so one that already holds costs no frame.
        // The message is made only on failure and tells how things are then.
        while (!condition())
        {
            if (patience.isOver)
                throw new ScriptException(instead());
            yield return null;
        }
    }

    /// <summary>
    /// An inactive object counts as not there, for wait as for gone.
    /// </summary>
    private static SceneObject? Shown(string path) => ScriptPath.ObjectOf(ScriptPath.Find(path)) is { active: true } found ? found : null;

    /// <summary>Numbers are read without the blanks or commas between their groups of three.</summary>
    private static string? TextOf(string path) =>
        Shown(path)?.InChildren<Label>() is { } label ? BetweenGroups().Replace(TextEngine.Strip(label.text), "") : null;

    private static Vector2 PixelOf(SceneObject target)
    {
        // The centre of the collider comes first, then the middle between two opposite corners of
        // the widget, then the bare position.
        Vector3 point = target.Get<Collider>()?.bounds.center
            ?? (target.Get<Widget>()?.worldCorners is [var low, _, var high, _] ? (low + high) / 2 : target.transform.position);
        if (target.InParents<Panel>())
            return UiCamera.ToPixel(target, point);
        // Outside a panel the target is taken to stand in the world: the main camera places it, or
        // without one the camera of its layer.
        Camera camera = Camera.main ?? UiCamera.ForLayer(target.layer)?.camera
            ?? throw new ScriptException($"no camera shows {ScriptPath.Describe(target)}");
        return camera.WorldToScreen(point);
    }

    private static string OnScreen()
    {
        List<Label> labels = [];
        SceneObject.FindAll(labels);
        return "the screen reads: "
            + string.Join(" | ", labels.Select(label => TextEngine.Strip(label.text)).Where(text => text.Length > 0).Distinct().Take(40));
    }

    /// <summary>
    /// Quotes count only at the start of a word, and "" gives an empty word, so that text can ask
    /// for an empty label.
    /// </summary>
    [GeneratedRegex("\"(?<word>[^\"]*)\"|(?<word>\\S+)")]
    private static partial Regex Word();

    [GeneratedRegex(@"\d+(\.\d+)?")]
    private static partial Regex Figure();

    /// <summary>
    /// Removes a blank or comma only between a digit and three more digits: "1,234 567" reads
    /// 1234567, while "3, 4" stays.
    /// </summary>
    [GeneratedRegex(@"(?<=\d)[ ,](?=\d{3})")]
    private static partial Regex BetweenGroups();
}
