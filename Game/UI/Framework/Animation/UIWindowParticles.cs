/*
 * Lets a window's events start or clear the particle system on the same object. onEvent and
 * sampleEvent first ask Answers whether the call can be served, then Fits whether the event is the
 * one chosen in the template. m_stopOnInit ties them to OnRefresh: it decides whether the first
 * refresh after an enable silences the system.
 */
namespace Game.UI;

/// <summary>A particle system among a window's widgets: drawn at its place in their order, started and stopped by form events.</summary>
public sealed class UIWindowParticles : UIMeshRenderer
{
    [Serialize] private Event _event;
    [Serialize] private string _customEvent = "", _stopOnEvent = "";
    [Serialize] private bool _withChildren, _playOnAwake, m_inheritScale;
    [Serialize] private float m_scaleCoeff = 1;

    /// <summary>
    /// True until the first refresh or start, and again after each disable.
    /// </summary>
    private bool m_stopOnInit = true;

    public enum Event { Show = 0, Hide = 1, Custom = 2 }

    /// <summary>What starts the particles.</summary>
    public Event uiEvent { get => _event; set => _event = value; }

    public string? customEvent { get => _customEvent; set => _customEvent = value ?? ""; }
    public string? stopOnEvent { get => _stopOnEvent; set => _stopOnEvent = value ?? ""; }
    public bool withChildren { get => _withChildren; set => _withChildren = value; }
    public bool playOnAwake { get => _playOnAwake; set => _playOnAwake = value; }
    public bool inheritScale { get => m_inheritScale; set => m_inheritScale = value; }
    public float scaleCoeff { get => m_scaleCoeff; set => m_scaleCoeff = value; }

    private ParticleSystem? Particles => field ??= Get<ParticleSystem>();

    public void onEvent(Form.Event evt)
    {
        if (!Answers(evt))
            return;

        // Tested first: an event that would both start and stop these particles stops them.
        if (evt.SerializedName == _stopOnEvent)
            onSkip();
        else if (Fits(evt))
            StartEmission();
    }

    /// <summary>
    /// Clears the particles that the event would start; _stopOnEvent plays no part.
    /// </summary>
    public void sampleEvent(Form.Event evt)
    {
        if (Answers(evt) && Fits(evt))
            onSkip();
    }

    public void onSkip()
    {
        Particles?.Stop(_withChildren);
        Particles?.Clear(_withChildren);
    }

    public void StartEmission()
    {
        Particles?.Play(_withChildren);
        // Without this, a start that comes before the first refresh would be stopped by it.
        m_stopOnInit = false;
    }

    public void StopEmission() => onSkip();

    protected override void OnDisable() => m_stopOnInit = true;

    protected override void OnRefresh()
    {
        if (m_stopOnInit && !_playOnAwake)
        {
            Particles?.Stop();
            Particles?.Clear();
        }

        m_stopOnInit = false;
        // Only the parent's x scale is read: 0.5 with a coefficient of 2 gives 1 on all axes.
        if (m_inheritScale && transform.parent is { } parent)
            transform.localScale = Vector3.one * (m_scaleCoeff * parent.worldScale.x);
    }

    /// <summary>
    /// An inactive object declines silently, even for Invalid, but a missing particle system is
    /// logged there too.
    /// </summary>
    private bool Answers(Form.Event evt)
    {
        string? fault = !exists ? "Object is already destroyed"
            : Particles is null ? "Particle system is null"
            : obj.active && evt == Form.Event.Invalid ? $"Invalid event: {evt}"
            : null;
        if (fault is not null)
            KzLog.Error(fault);
        return fault is null && obj.active;
    }

    /// <summary>
    /// Show and Hide never reach the custom branch, so a _customEvent of "window.show" starts
    /// nothing.
    /// </summary>
    private bool Fits(Form.Event evt) =>
        evt == Form.Event.Show ? _event == Event.Show
        : evt == Form.Event.Hide ? _event == Event.Hide
        : _event == Event.Custom && evt.SerializedName == _customEvent;
}
