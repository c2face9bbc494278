namespace Game.UI;

// A form animates nothing itself: it hands named events to the animations and particles that it owns.
public partial class Form
{
    // At 1 a looping clip would show its first frame again.
    private const float LAST_FRAME = 0.9999999f;

    private readonly HashSet<Event> m_events = [];
    private bool m_isInitializingEvents;

    public enum SampleMethod { FirstFrame = 0, LastFrame = 1 }

    /// <summary>The events that this form says it plays.</summary>
    public HashSet<Event> InitEvents()
    {
        m_events.Clear();
        m_isInitializingEvents = true;
        OnInitEvents();
        m_isInitializingEvents = false;
        return m_events;
    }

    public Event RegisterEvent(Event evt)
    {
        if (m_isInitializingEvents)
            m_events.Add(evt);
        else
            KzLog.Error("Events can only be registered inside an implementation of the UIForm.onInitEvents() method");
        return evt;
    }

    /// <returns>The seconds of its own longest animation, plus the sum of what its child forms answer.</returns>
    public float PlayAnimation(Event evt, bool recursive = true, bool clearQueue = true)
    {
        EnsureTraversed();
        float seconds = 0;
        foreach (UIWindowAnimation animation in m_cachedAnimations)
            seconds = MathF.Max(seconds, animation ? animation.onEvent(evt) : 0);
        foreach (UIWindowParticles particles in m_cachedParticles)
            particles.Alive()?.onEvent(evt);
        for (int i = 0; recursive && i < m_cachedChilds.Count; i++)
            seconds += m_cachedChilds[i].Alive()?.PlayAnimation(evt, recursive, clearQueue) ?? 0;
        return seconds;
    }

    /// <summary>Shows one end of an animation and leaves it standing.</summary>
    public void SampleAnimation(Event evt, SampleMethod method, bool recursive = true)
    {
        // Controls pose themselves as they wake, which is too early for their OnInit.
        if (m_traverseCount == 0)
            Collect();
        foreach (UIWindowAnimation animation in m_cachedAnimations)
            animation.Alive()?.sampleEvent(evt, method == SampleMethod.FirstFrame ? 0 : LAST_FRAME);
        foreach (UIWindowParticles particles in m_cachedParticles)
            particles.Alive()?.sampleEvent(evt);
        for (int i = 0; recursive && i < m_cachedChilds.Count; i++)
            m_cachedChilds[i].Alive()?.SampleAnimation(evt, method, recursive);
    }

    public void StopAnimation(Event evt, bool recursive) => ForEachAnimation(animation => animation.stopAnimation(evt), recursive);

    public void StopAnimation(bool recursive) => ForEachAnimation(animation => animation.stopAnimation(), recursive);

    /// <summary>
    /// Of this form or any below it. Particles and loops don't count, nor decoration that says so by <c>_ignoreIsPlaying</c>.
    /// </summary>
    public bool IsAnimationPlaying() =>
        m_cachedAnimations.Exists(static animation => animation && animation.isPlaying())
        || m_cachedChilds.Exists(static child => child && child.IsAnimationPlaying());

    /// <summary>Likewise, but only of those that began with this event.</summary>
    public bool IsAnimationPlaying(Event evt) =>
        m_cachedAnimations.Exists(animation => animation && animation.isPlaying(evt))
        || m_cachedChilds.Exists(child => child && child.IsAnimationPlaying(evt));

    /// <summary>Jumps to the end of the show animation.</summary>
    public void SkipAnimation()
    {
        ForEachAnimation(animation => animation.onSkip(), recursive: false);
        m_cachedParticles.ForEach(particles => particles.Alive()?.onSkip());
        m_cachedChilds.ForEach(child => child.Alive()?.SkipAnimation());
    }

    public int GetCachedAnimationsCount(bool recursively) =>
        m_cachedAnimations.Count + (recursively ? m_cachedChilds.Sum(child => child.GetCachedAnimationsCount(true)) : 0);

    public void ValidateBySampling(Window.ValidationMethod method)
    {
        if (method == Window.ValidationMethod.None)
            return;

        bool shows = method <= Window.ValidationMethod.SampleShowAnimationLastFrame;
        bool atStart =
            method is Window.ValidationMethod.SampleShowAnimationFirstFrame or Window.ValidationMethod.SampleHideAnimationFirstFrame;
        SampleAnimation(shows ? Event.Show : Event.Hide, atStart ? SampleMethod.FirstFrame : SampleMethod.LastFrame);
    }

    /// <summary>The place for <see cref="RegisterEvent"/>; runs at every traversal.</summary>
    protected virtual void OnInitEvents() { }

    /// <summary>For an event that another form sends to this one.</summary>
    protected internal virtual void OnEvent(Event evt, object[] args) { }

    private void ForEachAnimation(Action<UIWindowAnimation> act, bool recursive)
    {
        foreach (UIWindowAnimation animation in m_cachedAnimations.Where(animation => animation))
            act(animation);
        if (recursive)
            m_cachedChilds.ForEach(child => child.Alive()?.ForEachAnimation(act, recursive));
    }
}
