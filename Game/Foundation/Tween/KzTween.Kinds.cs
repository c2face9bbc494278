/*
 * Turns the progress of a tween's clock into a value on a transform, a bound member or a callback.
 * Base.Advance calls OnUpdate once the delay is over, while the tween is neither paused nor
 * without its target, and passes the seconds run and the eased progress. Each kind blends from the
 * start it captured to its end, mostly without clamping, so an ease curve that leaves the range 0
 * to 1 can overshoot. MoveToTween alone is built empty and loaded by Aim, which lets one object
 * serve several moves.
 */
namespace Game.Foundation;

// Each kind reads its start value when it is requested, not when it starts.
public sealed partial class KzTween
{
    /// <summary>
    /// Compared with squared lengths, so it stands for a distance of 0.00001.
    /// </summary>
    private const float TINY_SQUARED_DISTANCE = 1e-10f;
    private const float HALF_TURN = 180;
    private const float ANGLE_ROUNDING = 1e-3f;

    /// <summary>
    /// Blends each angle on its own, so the turn need not follow the shortest arc in space. For
    /// exactly half a turn the sign of the difference picks the side: at 0.25, 0 to 180 gives 45
    /// and 0 to -180 gives -45.
    /// </summary>
    private static Quaternion Turn(Vector3 from, Vector3 to, float eased) =>
        Quaternion.Euler(Turn(from.x, to.x, eased), Turn(from.y, to.y, eased), Turn(from.z, to.z, eased));

    // An angle read from a rotation is off by a hair, which must not decide on which side half a turn goes round.
    private static float Turn(float from, float to, float eased) =>
        MathF.Abs(MathF.Abs(to - from) - HALF_TURN) < ANGLE_ROUNDING
            ? Mathf.LerpUnclamped(from, to, eased)
            : Mathfx.Clerp(from, to, eased);

    /// <summary>
    /// Has an empty course until Aim is called, which must happen before the first Advance.
    /// </summary>
    private sealed class MoveToTween(Transform target) : Base(target, default)
    {
        private Space m_space;
        private Vector3 m_start;
        private Vector3 m_end;
        private Vector3 m_left;
        private Vector3 m_up;
        private Curve? m_leftCurve;
        private Curve? m_upCurve;

        public void Aim(Course course, Vector3 end, Space space, Curve? leftCurve, Curve? upCurve)
        {
            Rewind(course);
            m_space = space;
            m_start = space == Space.Local ? Target.localPosition : Target.position;
            m_end = end;
            // A reused object still holds the offsets of its last move, and the early return below
            // would leave them in force.
            m_left = m_up = Vector3.zero;
            m_leftCurve = leftCurve;
            m_upCurve = upCurve;

            Vector3 way = end - m_start;
            // Without a way there is no direction to derive left and up from; the zero offsets
            // then switch both path curves off.
            if (way.lengthSquared < TINY_SQUARED_DISTANCE)
                return;

            var travel = Quaternion.LookRotation(way, Vector3.up);
            // Scaled by the length of the way, so that a curve value is a share of the distance:
            // 0.1 on a way of 10 shifts the target by 1.
            m_left = travel * Vector3.left * way.length;
            m_up = travel * Vector3.up * way.length;
        }

        protected override void OnUpdate(float currentTime, float eased)
        {
            // The path curves are read at the eased progress, not at the time, so the shape of the
            // path doesn't depend on the ease. They must be 0 at progress 0 and 1, or the move
            // begins or ends beside its points.
            Vector3 position = Vector3.LerpUnclamped(m_start, m_end, eased)
                + m_left * (m_leftCurve?.Evaluate(eased) ?? 0)
                + m_up * (m_upCurve?.Evaluate(eased) ?? 0);
            if (m_space == Space.Local)
                Target.localPosition = position;
            else
                Target.position = position;
        }
    }

    private sealed class RotateToTween(Transform target, Course course, Vector3 end, Space space) : Base(target, course)
    {
        private readonly Vector3 m_start = space == Space.Local ? target.localEulerAngles : target.eulerAngles;

        protected override void OnUpdate(float currentTime, float eased)
        {
            if (space == Space.Local)
                Target.localRotation = Turn(m_start, end, eased);
            else
                Target.rotation = Turn(m_start, end, eased);
        }
    }

    private sealed class LookAtTween(Transform target, Course course, Vector3 point) : Base(target, course)
    {
        private readonly Vector3 m_start = target.eulerAngles;

        protected override void OnUpdate(float currentTime, float eased)
        {
            // Measured anew on each pass, so the turn still ends facing the point if the target
            // moves meanwhile.
            Vector3 direction = point - Target.position;
            if (direction.lengthSquared >= TINY_SQUARED_DISTANCE)
                Target.rotation = Turn(m_start, Quaternion.LookRotation(direction, Vector3.up).eulerAngles, eased);
        }
    }

    private sealed class ScaleToTween(Transform target, Course course, Vector3 end) : Base(target, course)
    {
        private readonly Vector3 m_start = target.localScale;

        /// <summary>
        /// Cuts overshoot at the end but not below the start: from 1 to 2, an eased 1.1 gives 2,
        /// while -0.1 gives 0.9.
        /// </summary>
        protected override void OnUpdate(float currentTime, float eased) =>
            Target.localScale = Vector3.LerpUnclamped(m_start, end, Math.Min(eased, 1));
    }

    // Without a member these two still run their course and their callbacks.
    private sealed class ValueToTween(Component owner, Course course, BoundMember<float>? member, float end) : Base(owner.transform, course)
    {
        private readonly float m_start = member?.Get() ?? 0;

        protected override void OnUpdate(float currentTime, float eased) => member?.Set(Mathf.LerpUnclamped(m_start, end, eased));
    }

    private sealed class ColorToTween(Component owner, Course course, BoundMember<Color>? member, Color end) : Base(owner.transform, course)
    {
        private readonly Color m_start = member?.Get() ?? Color.white;

        /// <summary>
        /// Writes the whole colour, so changes that others make to single channels are overwritten
        /// at the next pass.
        /// </summary>
        protected override void OnUpdate(float currentTime, float eased) => member?.Set(Color.LerpUnclamped(m_start, end, eased));
    }

    /// <summary>
    /// The host only gives the clock a living target to check; nothing is written to it.
    /// </summary>
    private sealed class CustomTween(Transform host, Course course, OnUpdateDelegate? onUpdate) : Base(host, course)
    {
        protected override void OnUpdate(float currentTime, float eased) => onUpdate?.Invoke(currentTime, eased);
    }
}
