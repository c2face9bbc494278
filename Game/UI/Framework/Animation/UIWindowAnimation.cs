using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Game.UI;

/// <summary>Which animator state answers a form event.</summary>
[Serialize]
public sealed class AnimEvent(string name)
{
    public string _name = name;
    public string _stateName = "";

    /// <summary>Seconds into the state at which it starts.</summary>
    public float _timeOffset;

    /// <summary>The share of the state before that a cross-fade takes; 0 cuts.</summary>
    public float _crossfadeTime;

    public AnimEvent() : this("") { }

    public AnimEvent(Form.Event evt) : this(evt.SerializedName) { }
}

/// <summary>
/// Plays the states of its object's animator for the events of its form. Every <c>anim</c> tag of the interface gets one.
/// </summary>
public sealed class UIWindowAnimation : Component
{
    public const int AnimatorLayer = 0;

    [Serialize] private List<AnimEvent> _customEventClips = [];

    /// <summary>For decoration. A window stays locked until all other animations of its tree have ended.</summary>
    [Serialize] private bool _ignoreIsPlaying;
    [Serialize] private bool _unscaledTime = true;

    private AnimEvent? m_lastPlayed;

    private Animator? Animator => field ??= Get<Animator>();

    /// <returns>The seconds that the state will run.</returns>
    public float onEvent(Form.Event evt)
    {
        if (!obj.active || !TryFind(evt, out AnimEvent? entry, out Animator? animator))
            return 0;

        animator.enabled = true;
        animator.CrossFade(entry._stateName, entry._crossfadeTime, AnimatorLayer);
        float length = animator.state.length;
        if (entry._timeOffset != 0)
            animator.Play(entry._stateName, AnimatorLayer, entry._timeOffset / length);
        animator.Advance(float.Epsilon);
        m_lastPlayed = entry;
        return MathF.Max(length - entry._timeOffset, 0);
    }

    public void sampleEvent(Form.Event evt, float normalizedTime)
    {
        if (!live || !TryFind(evt, out AnimEvent? entry, out Animator? animator))
            return;

        animator.Play(entry._stateName, AnimatorLayer, normalizedTime);
        animator.Advance(float.Epsilon);
        stopAnimation();
    }

    public void onSkip() => sampleEvent(Form.Event.Show, 1);

    /// <summary>Whether it will come to an end that can be waited for: a loop has none.</summary>
    public bool isPlaying() =>
        !_ignoreIsPlaying && live && Animator is { enabled: true, speed: > 0, state: { time01: < 1, loop: false } state }
            && state.name == m_lastPlayed?._stateName;

    public bool isPlaying(Form.Event evt) => m_lastPlayed?._name == evt.SerializedName && isPlaying();

    public void stopAnimation(Form.Event evt)
    {
        if (Find(evt.SerializedName) is not null)
            stopAnimation();
    }

    /// <summary>Keeps the pose. The animator is switched off rather than slowed to 0, or it would overwrite what code sets.</summary>
    public void stopAnimation() => Animator?.enabled = false;

    public HashSet<string> getCustomEventNames() => [.. _customEventClips.Select(entry => entry._name).Where(known => known.Length > 0)];

    public void clear() => _customEventClips.Clear();

    public void SetEnabled(bool on) => enabled = on;

    /// <summary>
    /// Templates are built wherever the game's classes are known, also in the builder, and before any window is asked for.
    /// </summary>
    [ModuleInitializer]
    [SuppressMessage("Usage", "CA2255", Justification = "The game is an application; its entry point only lies in another assembly.")]
    internal static void BindTemplates() => Templates.animationMade += (target, state) =>
    {
        if (target.Get<UiRect>() is null && target.Get<Form>() is null)
            return;

        UIWindowAnimation animation = target.GetOrAdd<UIWindowAnimation>();
        if (animation.Find(state) is null)
            animation._customEventClips.Add(new AnimEvent(state) { _stateName = state });
    };

    protected override void OnWake()
    {
        if (Animator is null)
            enabled = false;
        else
            Animator.mode = _unscaledTime ? UpdateMode.Unscaled : UpdateMode.Normal;
    }

    // A state that starts by itself must do so again when the object returns; one that was only sampled must not, be it in the same frame.
    protected override void OnDisable()
    {
        if (!obj.active)
            Animator?.Rewind();
        Animator?.enabled = true;
    }

    private AnimEvent? Find(string eventName)
    {
        foreach (AnimEvent entry in _customEventClips)
        {
            if (eventName.Length > 0 && entry._name == eventName)
                return entry;
        }

        return null;
    }

    private bool TryFind(Form.Event evt, [NotNullWhen(true)] out AnimEvent? entry, [NotNullWhen(true)] out Animator? animator)
    {
        if (evt == Form.Event.Invalid)
            KzLog.Error($"Invalid event: {evt}");
        entry = Find(evt.SerializedName);
        animator = Animator;
        return entry is { _stateName.Length: > 0 } && animator is not null;
    }
}
