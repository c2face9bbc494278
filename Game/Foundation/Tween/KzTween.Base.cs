namespace Game.Foundation;

public sealed partial class KzTween
{
    /// <summary>When and how a tween runs, whatever it changes.</summary>
    internal readonly record struct Course(
        float Time, float Delay, bool IgnoreTimeScale, Curve? Ease, Action? OnStart, Action? OnUpdate, Action? OnComplete);

    /// <summary>The clock of one tween. It reads the time instead of adding frames, so it runs on while its target is inactive.</summary>
    internal abstract class Base(Transform target, Course course)
    {
        private Course m_course = course;
        private double m_startTime;
        private double m_lastUpdate;
        private bool m_isRunning;
        private bool m_isDone;
        private bool m_isPaused;

        protected Transform Target { get; } = target;

        /// <summary>It runs no foreign code while it advances, so nobody is still inside it once it has been stopped.</summary>
        public bool IsReusable => m_course is { OnStart: null, OnUpdate: null };

        private float Duration => Math.Max(m_course.Time, 0);

        private double Clock => m_course.IgnoreTimeScale ? Time.real : Time.now;

        public void Pause() => m_isPaused = true;

        public void Resume() => m_isPaused = false;

        /// <summary>One pass: starts the tween if need be and applies its value. True once it has ended or been stopped.</summary>
        public bool Advance()
        {
            if (!m_isRunning && !m_isDone)
                Start();
            if (!m_isDone)
                Update();
            return m_isDone;
        }

        /// <summary>Runs the completion callback, unless the tween never started or has been stopped before.</summary>
        public void Stop()
        {
            if (!m_isRunning)
                return;

            m_isRunning = false;
            m_isDone = true;
            m_course.OnComplete?.Invoke();
        }

        protected void Rewind(Course next)
        {
            m_course = next;
            m_isRunning = false;
            m_isDone = false;
            m_isPaused = false;
        }

        protected abstract void OnUpdate(float currentTime, float eased);

        private void Start()
        {
            m_isRunning = true;
            m_lastUpdate = Clock;
            m_startTime = m_lastUpdate - Math.Clamp(-m_course.Delay, 0, Duration);
            m_course.OnStart?.Invoke();
        }

        private void Update()
        {
            double now = Clock;
            if (m_isPaused)
                m_startTime += now - m_lastUpdate;
            m_lastUpdate = now;

            float elapsed = (float)(now - m_startTime - Math.Max(m_course.Delay, 0));
            if (m_isPaused || elapsed < 0)
                return;

            if (!Target)
            {
                m_isDone = true;
                return;
            }

            float currentTime = Math.Min(elapsed, Duration);
            float progress = Duration == 0 ? 1 : currentTime / Duration;
            OnUpdate(currentTime, m_course.Ease?.Evaluate(progress) ?? progress);
            m_course.OnUpdate?.Invoke();
            m_isDone |= currentTime >= Duration;
        }
    }
}
