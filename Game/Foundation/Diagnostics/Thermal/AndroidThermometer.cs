/*
 * Polls the temperature through m_systemUtils and keeps the last value for both the static
 * Temperature and the overlay label. OnStart registers the receiver, OnFrame refreshes the value,
 * and OnOverlay draws it, rounded, only while GuiEnabled is set.
 */
namespace Game.Foundation;

/// <summary>Reads the device's temperature every five seconds and shows it to accounts that have the perk.</summary>
public sealed class AndroidThermometer : OverlayComponent
{
    private const double UpdateTemperatureInterval = 5;

    private readonly ISystemUtils m_systemUtils = new AndroidSystemUtils();
    private float m_temperature;
    private double m_lastReading;

    public static AndroidThermometer? Instance { get; private set; }

    public static float Temperature => Instance ? Instance.m_temperature : 0;

    public bool GuiEnabled { get; set; }

    protected override void OnWake() => Instance = this;

    protected override void OnStart() => m_systemUtils.RegisterTemperatureReceiver();

    protected override void OnFrame()
    {
        // The last reading starts at 0, so the first one waits until Time.real passes 5;
        // Temperature is 0 until then.
        if (Time.real > m_lastReading + UpdateTemperatureInterval)
        {
            m_temperature = m_systemUtils.GetTemperature();
            m_lastReading = Time.real;
        }
    }

    protected override void OnOverlay()
    {
        if (GuiEnabled)
            DebugGuiDrawer.Label(new Rect(0, 50, 50, 20), Mathf.RoundToInt(m_temperature).ToString(), Pivot.TopRight, Pivot.TopLeft);
    }
}
