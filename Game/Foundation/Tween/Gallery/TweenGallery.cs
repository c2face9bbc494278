/*
 * Keeps a handful of objects in motion so that the kinds of tween can be watched side by side, and
 * lets keys disturb the ship's move. OnStart makes the first requests; from then on each
 * completion asks for the next leg, through Swing for the standing objects and through Fly and its
 * Land for the ship. OnFrame turns keys into calls on the ship, where S and R go through
 * Interrupt, whose flag Land reads before it starts another flight. OnOverlay draws the help, the
 * latest lines and the captions.
 */
namespace Game.Foundation;

/// <summary>The director of the scene <c>tweens</c>: each kind of tween swings one object to and fro, and keys disturb the ship.</summary>
public sealed class TweenGallery : OverlayComponent
{
    private const float SWING_SECONDS = 3;
    private const int LINES_SHOWN = 5;
    private const string KEYS = "The ship:   P pause and resume    S stop    R replace    D destroy";

    private readonly Curve m_ease = Curve.EaseInOut(0, 0, 1, 1);
    private readonly Curve m_arc = Curve.Through(new Vector2(0, 0), new Vector2(0.5f, 0.16f), new Vector2(1, 0));
    private readonly List<string> m_lines = [];

    [Serialize] private Transform m_ship = null!;
    [Serialize] private Transform m_spinner = null!;
    [Serialize] private Transform m_pointer = null!;
    [Serialize] private Transform m_pulsar = null!;
    [Serialize] private TintedMesh m_panel = null!;
    [Serialize] private TintedMesh m_lamp = null!;

    /// <summary>
    /// Mirrors the pause state of the ship's move for the P key. Fly clears it because a new move
    /// begins unpaused; otherwise the first P after R would resume instead of pause.
    /// </summary>
    private bool m_isPaused;
    private bool m_isInterrupting;
    private int m_flights;

    /// <summary>What happened to the ship's tweens, oldest first.</summary>
    public IReadOnlyList<string> Lines => m_lines;

    protected override void OnStart()
    {
        Fly();
        Swing((side, back) => KzTween.RotateTo(m_spinner, new Vector3(0, 80, 40) * side, SWING_SECONDS, 0, false, Space.Local, m_ease,
            onComplete: back));
        Swing(
            (side, back) => KzTween.LookAt(m_pointer, m_pointer.position + new Vector3(side, 0.6f, 0.4f), SWING_SECONDS, onComplete: back));
        // The scale swings between 1.2 + 0.5 = 1.7 and 1.2 - 0.5 = 0.7.
        Swing((side, back) => KzTween.ScaleTo(m_pulsar, Vector3.one * (1.2f + 0.5f * side), SWING_SECONDS, 0, false, m_ease,
            onComplete: back));
        Swing((side, back) => KzTween.ValueTo(m_panel, "Color.a", 0.6f - 0.4f * side, SWING_SECONDS, onComplete: back));
        Swing((side, back) => KzTween.ColorTo(m_lamp, "m_material._Color", side > 0 ? Color.yellow : Color.cyan, SWING_SECONDS,
            onComplete: back));

        // A second writer on the panel's colour: neither undoes the other's channel.
        int pulse = KzTween.GetRandomId();
        // One leg lasts 3 / 6 = 0.5 seconds. Without an ease curve the value is plain progress, so
        // red climbs from 0 to 1 on side 1 and falls back on side -1.
        Swing((side, back) => KzTween.Custom(pulse, SWING_SECONDS / 6, onComplete: back,
            onUpdate: (_, eased) => m_panel.Color = m_panel.Color with { r = side > 0 ? eased : 1 - eased }));
    }

    protected override void OnFrame()
    {
        if (Input.Down(Key.P))
            TogglePause();
        if (Input.Down(Key.S))
            Interrupt(() => KzTween.StopAll(m_ship));
        if (Input.Down(Key.R))
            Interrupt(Fly);
        // A destroyed ship tests false, so a second press does nothing.
        if (Input.Down(Key.D) && m_ship)
            Destroy(m_ship.obj);
    }

    protected override void OnOverlay()
    {
        DebugGuiDrawer.Label(new Rect(24, 16, 900, 24), KEYS, Pivot.TopLeft, Pivot.Left);
        DebugGuiDrawer.Label(new Rect(24, 44, 400, 120), string.Join('\n', m_lines.TakeLast(LINES_SHOWN)), Pivot.TopLeft, Pivot.TopLeft,
            Color.gray);
        Caption(m_spinner, "RotateTo");
        Caption(m_pointer, "LookAt");
        Caption(m_pulsar, "ScaleTo");
        Caption(m_panel.transform, "ValueTo Color.a, Custom");
        Caption(m_lamp.transform, "ColorTo");
    }

    private static void Caption(Transform target, string text)
    {
        // Viewport x minus 0.5 counts from the middle: 0.75 on a screen 1920 wide gives 480
        // pixels, which the scale ratio turns into overlay units. Without a main camera the
        // difference is null and the caption falls to the middle.
        float across = (Camera.main?.WorldToViewport(target.position).x - 0.5f ?? 0) * Screen.width / DebugGuiDrawer.ScaleRatio;
        DebugGuiDrawer.Label(new Rect(across, 90, 240, 24), text, Pivot.Bottom, Pivot.Center);
    }

    /// <summary>There is no loop mode: each completion requests the way back.</summary>
    private void Swing(Action<float, Action> request, float side = 1)
    {
        // A completion may arrive after this component is gone; the chain of swings then ends
        // here.
        if (exists)
            request(side, () => Swing(request, -side));
    }

    private void Fly()
    {
        if (!m_ship)
            return;

        // Held in a local for the callbacks: when a flight is replaced, its Land still prints its
        // own number although m_flights has moved on.
        int flight = ++m_flights;
        Vector3 last = m_ship.position;
        m_isPaused = false;
        // The target lies on the other side of zero: from x = -6 the ship goes to 6, from 2 to -6.
        // The arc bends the path to the left and up, and left follows the direction of travel, so
        // the way back bends to the opposite side.
        KzTween.MoveTo(m_ship, new Vector3(last.x < 0 ? 6 : -6, 1.5f, 0), SWING_SECONDS, 0, false, Space.World, m_ease, m_arc, m_arc,
            () => Print($"flight {flight} starts"), FaceAhead, Land);

        void FaceAhead()
        {
            // An unmoved ship gives a zero vector, which has no direction to look along, so its
            // rotation stays.
            if (m_ship.position != last)
                m_ship.rotation = Mathfx.Damp(m_ship.rotation, Quaternion.LookRotation(m_ship.position - last), 0.001f, Time.delta);
            last = m_ship.position;
        }

        void Land()
        {
            Print($"flight {flight} is complete");
            if (!m_isInterrupting)
                Fly();
        }
    }

    private void TogglePause()
    {
        m_isPaused = !m_isPaused;
        if (m_isPaused)
            KzTween.Pause(m_ship, KzTween.Type.MoveTo);
        else
            KzTween.Resume(m_ship, KzTween.Type.MoveTo);
    }

    // The completion runs on a stop too, and would send the ship off again.
    private void Interrupt(Action action)
    {
        // Relies on the action running the old flight's completion before it returns, while the
        // flag is still up.
        m_isInterrupting = true;
        action();
        m_isInterrupting = false;
    }

    private void Print(string line)
    {
        m_lines.Add(line);
        Console.WriteLine(line);
    }
}
