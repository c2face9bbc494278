namespace Engine;

public enum TweenStyle { Once, Loop, PingPong }

/// <summary>Runs a factor from 0 to 1 while it is enabled; a subclass turns the factor into a position, a colour or a number.</summary>
public class Tweener : Component
{
    private float m_factor, m_waited;
    private bool m_backwards;

    [Serialize] public float duration { get; set; } = 1;
    [Serialize] public float delay { get; set; }

    /// <summary>Null: linear.</summary>
    [Serialize] public Curve? curve { get; set; }
    [Serialize] public TweenStyle style { get; set; }
    [Serialize] public bool unscaled { get; set; } = true;

    /// <summary>How far it has come, before the curve.</summary>
    public float factor => m_factor;

    public event Action? finished;

    /// <summary>Starts the object's tween of that type anew, once, linear and without listeners; adds one where there is none.</summary>
    public static T Begin<T>(SceneObject target, float duration) where T : Tweener
    {
        T tween = target.GetOrAdd<T>();
        tween.m_factor = 0;
        tween.m_waited = 0;
        tween.m_backwards = false;
        tween.duration = duration;
        tween.delay = 0;
        tween.style = TweenStyle.Once;
        tween.curve = null;
        tween.finished = null;
        tween.enabled = true;
        return tween;
    }

    public void Sample(float factor, bool finished) => OnTween(curve?.Evaluate(Mathf.Clamp01(factor)) ?? Mathf.Clamp01(factor), finished);

    /// <summary>Goes on from where it stands, towards the end or the start.</summary>
    public void Play(bool forward)
    {
        m_backwards = !forward;
        enabled = true;
    }

    protected virtual void OnTween(float factor, bool finished)
    {
    }

    /// <summary>A tween without a duration shows its end at once and stops; call this when its values are set.</summary>
    protected void FinishIfInstant()
    {
        if (duration > 0)
            return;
        m_factor = 1;
        enabled = false;
        Sample(1, true);
    }

    protected override void OnFrame()
    {
        float seconds = unscaled ? Time.unscaledDelta : Time.delta;
        if (m_waited < delay)
        {
            m_waited += seconds;
            if ((seconds = m_waited - delay) < 0)
                return;
        }

        m_factor += (duration > 0 ? seconds / duration : 1) * (m_backwards ? -1 : 1);
        bool atEnd = m_backwards ? m_factor <= 0 : m_factor >= 1;
        if (atEnd && (style == TweenStyle.Once || duration <= 0))
        {
            m_factor = Mathf.Clamp01(m_factor);
            m_waited = 0;
            enabled = false;
            Sample(m_factor, true);
            finished?.Invoke();
            return;
        }

        if (atEnd && style == TweenStyle.PingPong)
        {
            m_factor = Mathf.PingPong(m_factor, 1);
            m_backwards = !m_backwards;
        }
        else if (atEnd)
        {
            m_factor = Mathf.Repeat(m_factor, 1);
        }
        Sample(m_factor, false);
    }
}
