namespace Game.UI;

/// <summary>
/// A colour over the whole screen that lets the pointer through. It fades in game time, so not during a pause,
/// and stays open when it has become transparent.
/// </summary>
[StaysOnBack]
public sealed class FadeWindow : Window
{
    [Serialize] private float m_fadeInTime = 0.3f, m_fadeOutTime = 0.3f;

    private Routine? m_fade;
    private bool m_canBreak = true;

    /// <summary>No fade is running that drops all others.</summary>
    public bool TakesFade => m_canBreak || m_fade is not { done: false };

    public void FadeIn(Action? onComplete) => FadeIn(m_fadeInTime, onComplete);

    public void FadeIn(float time, Action? onComplete, bool canBreak = true) => FadeIn(time, 1, onComplete, canBreak);

    public void FadeIn(float time, float value01, Action? onComplete, bool canBreak = true) => FadeTo(value01, time, onComplete, canBreak);

    public void FadeOut(Action? onComplete) => FadeOut(m_fadeOutTime, onComplete);

    public void FadeOut(float time, Action? onComplete, bool canBreak = true) => FadeTo(0, time, onComplete, canBreak);

    public void FadeOut(float time, float value01, Action? onComplete, bool canBreak = true, float delay = 0) =>
        FadeTo(value01, time, onComplete, canBreak, delay);

    /// <param name="canBreak">False drops every fade that is asked for before this one has ended.</param>
    private void FadeTo(float value01, float time, Action? onComplete, bool canBreak, float delay = 0)
    {
        if (!TakesFade)
            return;

        Show(WindowMode.NotAnimated);
        StopRoutine(m_fade);
        m_canBreak = canBreak;
        m_fade = StartRoutine(Fade(Mathf.Clamp01(value01), time, delay, onComplete));
    }

    public void SetAlpha(float a) => Alpha = a;

    /// <summary>Stops the fade and becomes transparent.</summary>
    public void Reset()
    {
        StopRoutine(m_fade);
        Alpha = 0;
    }

    protected override void OnEnabled() => Reset();

    [Sample]
    private static void Half(FadeWindow window) => App.Post(() => window.FadeIn(0.3f, 0.5f, null));

    private IEnumerator Fade(float target, float seconds, float delay, Action? onComplete)
    {
        yield return Wait.Seconds(delay);
        for (float start = Alpha, elapsed = Time.delta; elapsed < seconds; elapsed += Time.delta)
        {
            Alpha = Mathf.Lerp(start, target, elapsed / seconds);
            yield return null;
        }

        Alpha = target;
        m_fade = null;
        Guard(onComplete);
    }
}
