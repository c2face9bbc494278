/*
 * Runs lists of reactions by event name. OnEvent and OnEventSample walk m_events and pass each
 * matching entry on to its animations, then its particles, then its scripts, each of which checks
 * for itself whether it can act. OnWake must come before the first sample, since it records the
 * animator speeds that a sample sets to 0 and a later trigger restores. OnDestroy lets go of the
 * targets and empties the list, after which events find nothing.
 */
namespace Game.UI;

/// <summary>Lets code name what happened to an object, and its template decide what is seen.</summary>
public sealed class UIEventHub : Component
{
    public static readonly int AnimatorLayer;

    [Serialize] private List<EventData> m_events = [];

    public enum SampleMethod { FristFrame = 0, LastFrame = 1 }

    /// <summary>Plays every reaction to the event; one that the template doesn't know does nothing.</summary>
    public void OnEvent(string eventName)
    {
        // The search doesn't end at the first match: entries that share a name all play, in list
        // order. Names are compared exactly, case included.
        foreach (EventData entry in m_events)
        {
            if (entry.m_eventName == eventName)
                entry.Trigger();
        }
    }

    /// <summary>Shows one end of the reactions, and leaves it standing.</summary>
    public void OnEventSample(string eventName, SampleMethod method)
    {
        foreach (EventData entry in m_events)
        {
            if (entry.m_eventName == eventName)
                entry.Sample(method);
        }
    }

    protected override void OnWake() => m_events.ForEach(entry => entry.OnAwake());

    protected override void OnDestroy()
    {
        m_events.ForEach(entry => entry.OnDestroy());
        m_events.Clear();
    }

    /// <summary>What answers one event.</summary>
    [Serialize]
    public sealed class EventData
    {
        public string m_eventName = "";
        public List<AnimationData> m_animations = [];
        public List<ParticleData> m_particles = [];
        public List<ScriptData> m_scripts = [];

        public void OnAwake() => m_animations.ForEach(static animation => animation.OnAwake());

        public void Trigger() => Each(static reaction => reaction.Trigger());

        public void Sample(SampleMethod method) => Each(reaction => reaction.Sample(method));

        public void OnDestroy() => Each(static reaction => reaction.OnDestroy());

        /// <summary>
        /// The one place that fixes the order. A new kind of reaction must be added here to be
        /// triggered, sampled and released.
        /// </summary>
        private void Each(Action<Reaction> act)
        {
            m_animations.ForEach(act);
            m_particles.ForEach(act);
            m_scripts.ForEach(act);
        }
    }

    public abstract class Reaction
    {
        /// <summary>
        /// Switches off Trigger and Sample, while OnDestroy lets go of the target regardless.
        /// </summary>
        [Serialize] public bool m_enabled = true;

        public abstract void Trigger();

        public abstract void Sample(SampleMethod method);

        /// <summary>
        /// Leaves an animation at its end, particles cleared and a component off.
        /// </summary>
        public void Skip() => Sample(SampleMethod.LastFrame);

        public abstract void OnDestroy();
    }

    /// <summary>Plays or stops a state of an animator.</summary>
    [Serialize]
    public sealed class AnimationData : Reaction
    {
        public Animator? m_animator;
        public Action m_action;
        public string m_stateName = "";

        /// <summary>Seconds into the state.</summary>
        public float m_timeOffset;

        /// <summary>
        /// Replaced on waking by the animator's own speed; the serialized value stays only where
        /// there is no animator.
        /// </summary>
        public float m_defaultSpeed = 1;

        public enum Action { Play = 0, Stop = 1 }

        // Not whether it is enabled: one that was stopped is not, and must be able to play again.
        private bool CanAct => m_enabled && m_animator is { exists: true, ready: true };

        public void OnAwake() => m_defaultSpeed = m_animator.Alive()?.speed ?? m_defaultSpeed;

        public override void Trigger()
        {
            if (!CanAct)
                return;

            // Stopping switches the animator off and returns before speed and state are touched,
            // so the pose stays as it is.
            m_animator!.enabled = m_action == Action.Play;
            if (m_action == Action.Stop)
                return;

            m_animator.speed = m_defaultSpeed;
            // The state is entered at 0 first so that state.length is its own and not that of the
            // state before. An offset of 0.5 seconds in a state of 2 seconds then becomes 0.25;
            // with a length of 0 it stays at the start instead of dividing by it.
            Show(m_animator, 0);
            if (m_timeOffset != 0 && m_animator.state.length > 0)
                Show(m_animator, m_timeOffset / m_animator.state.length);
        }

        public override void Sample(SampleMethod method)
        {
            if (!CanAct)
                return;

            m_animator!.speed = m_defaultSpeed;
            Show(m_animator, method == SampleMethod.FristFrame ? 0 : 1);
            // Holds the pose without switching the animator off. Trigger sets m_defaultSpeed
            // again, or the next play would stand still.
            m_animator.speed = 0;
        }

        public override void OnDestroy() => m_animator = null;

        // The smallest step applies the pose at once instead of one frame later.
        private void Show(Animator animator, float time01)
        {
            animator.Play(m_stateName, AnimatorLayer, time01);
            animator.Advance(float.Epsilon);
        }
    }

    /// <summary>Plays, stops or pauses particles.</summary>
    [Serialize]
    public sealed class ParticleData : Reaction
    {
        public ParticleSystem? m_particleSystem;
        public Action m_action;
        public bool m_withChildren;

        public enum Action { Play = 0, Stop = 1, Pause = 2 }

        /// <summary>
        /// Particles on an inactive object are passed over, and the event isn't remembered for when
        /// it returns.
        /// </summary>
        private bool CanAct => m_enabled && m_particleSystem is { exists: true, obj.active: true };

        public override void Trigger()
        {
            if (!CanAct)
                return;

            switch (m_action)
            {
                case Action.Play:
                    m_particleSystem!.Play(m_withChildren);
                    break;
                case Action.Stop:
                    m_particleSystem!.Stop(m_withChildren);
                    break;
                case Action.Pause:
                    m_particleSystem!.Pause(m_withChildren);
                    break;
            }
        }

        public override void Sample(SampleMethod method)
        {
            if (!CanAct)
                return;

            // Neither end emits. The first leaves particles that are already in the air, the last
            // removes them as well.
            m_particleSystem!.Stop(m_withChildren);
            if (method == SampleMethod.LastFrame)
                m_particleSystem.Clear(m_withChildren);
        }

        public override void OnDestroy() => m_particleSystem = null;
    }

    /// <summary>Switches a component on or off.</summary>
    [Serialize]
    public sealed class ScriptData : Reaction
    {
        /// <summary>What <see cref="m_componentId"/> stands for.</summary>
        public static readonly IReadOnlyDictionary<int, Type> s_typesById = new Dictionary<int, Type>
        {
            [1] = typeof(MaterialAnimation),
            [2] = typeof(Rotate),
            [3] = typeof(CreateInstanceOnEnable),
        };

        public Component? m_component;
        public Action m_action;
        public int m_componentId = -1;

        public enum Action { Enable = 0, Disable = 1 }

        public override void Trigger()
        {
            if (m_enabled)
                m_component.Alive()?.enabled = m_action == Action.Enable;
        }

        public override void Sample(SampleMethod method)
        {
            // Off for both methods and both values of m_action, so sampling an Enable reaction
            // switches its component off.
            if (m_enabled)
                m_component.Alive()?.enabled = false;
        }

        public override void OnDestroy() => m_component = null;
    }
}
