namespace Game.Foundation;

/// <summary>Measures the frame rate. On the screen it shows the version, outside the lobby and to accounts that have the perk.</summary>
public sealed class FPSCounter : OverlayComponent
{
    public const double UpdateInterval = 0.5;

    private double m_lastInterval;
    private int m_frames;
    private double m_fps;

    public static FPSCounter? Instance { get; private set; }

    public static double Fps => Instance ? Instance.m_fps : 0;

    /// <summary>Made once a measurement, so that drawing allocates nothing.</summary>
    public string Text { get; private set; } = "";

    protected override void OnWake() => Instance = this;

    protected override void OnEnable()
    {
        base.OnEnable();
        m_lastInterval = Time.real;
        m_frames = 0;
    }

    protected override void OnFrame()
    {
        if (GameCore.Instance?.Session?.HasGMPerk(GameMasterPerks.FpsVisible) == false)
        {
            enabled = false;
            return;
        }

        m_frames++;
        if (Time.real > m_lastInterval + UpdateInterval)
            Measure();
    }

    protected override void OnOverlay() => DebugGuiDrawer.Label(new Rect(0, 20, Screen.width, 30), Text, Pivot.BottomRight, Pivot.Right);

    private void Measure()
    {
        m_fps = m_frames / (Time.real - m_lastInterval);
        m_lastInterval = Time.real;
        m_frames = 0;
        Text = GameCore.Instance?.GameState == GameState.Lobby
            ? ""
            : $"{VersionNumber.DebugVersionString}_{VersionNumber.AppSign.ToString()[0]}";
    }
}
