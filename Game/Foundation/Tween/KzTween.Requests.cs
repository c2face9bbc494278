/*
 * Accepts requests for new tweens on one target and puts them where the update pass will find
 * them. Each Init method packs the timing and callbacks into a Course, has Vacate stop the tween
 * in the same place, and only then builds the new one, because building it reads the start value.
 * Transform kinds own one slot each, while float and colour tweens are list entries found by
 * member path. Nothing advances here: a stored tween starts at its first pass.
 */
namespace Game.Foundation;

public sealed partial class KzTween
{
    // A request first stops the tween that it replaces, so that the new one starts from where that one's completion leaves the target.
    public sealed partial class Instance
    {
        public void InitMoveTo(Vector3 position, float time, float delay, bool ignoreTimeScale, Space space,
            Curve? easeTypeCurve, Curve? moveForwardCurve, Curve? moveUpCurve, Action? onStart, Action? onUpdate, Action? onComplete)
        {
            var course = new Course(time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);
            // With the target gone the request is dropped, and none of its callbacks run.
            if (!Vacate(Type.MoveTo))
                return;

            // Vacate may just have laid the old move to rest, so it can serve again at once.
            // Taking it out of the field keeps one object from being at rest and in use at the
            // same time.
            MoveToTween move = Interlocked.Exchange(ref m_restingMove, null) ?? new MoveToTween(Target);
            move.Aim(course, position, space, moveForwardCurve, moveUpCurve);
            // Overwrites the slot, so a move that the old one's completion requested meanwhile is
            // dropped before it starts.
            m_tweens[(int)Type.MoveTo] = move;
        }

        public void InitRotateTo(Vector3 rotation, float time, float delay, bool ignoreTimeScale, Space space,
            Curve? easeTypeCurve, Action? onStart, Action? onUpdate, Action? onComplete)
        {
            var course = new Course(time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);
            if (Vacate(Type.RotateTo))
                m_tweens[(int)Type.RotateTo] = new RotateToTween(Target, course, rotation, space);
        }

        public void InitLookAt(Vector3 position, float time, float delay, bool ignoreTimeScale,
            Curve? easeTypeCurve, Action? onStart, Action? onUpdate, Action? onComplete)
        {
            var course = new Course(time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);
            // Clears only its own slot, so a RotateTo on the same target runs on. Both write the
            // rotation, and the kind that comes later in Type has the last word in a pass.
            if (Vacate(Type.LookAt))
                m_tweens[(int)Type.LookAt] = new LookAtTween(Target, course, position);
        }

        public void InitScaleTo(Vector3 scale, float time, float delay, bool ignoreTimeScale,
            Curve? easeTypeCurve, Action? onStart, Action? onUpdate, Action? onComplete)
        {
            var course = new Course(time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);
            if (Vacate(Type.ScaleTo))
                m_tweens[(int)Type.ScaleTo] = new ScaleToTween(Target, course, scale);
        }

        public void InitValueTo(System.Type componentType, string memberName, float value, float time, float delay, bool ignoreTimeScale,
            Curve? easeTypeCurve, Action? onStart, Action? onUpdate, Action? onComplete)
        {
            var course = new Course(time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);
            // Without such a component on the target the request ends silently. An unknown member
            // is different: it is logged, and the tween still runs its course, so a chain built on
            // its completion goes on.
            if (Vacate(Type.ValueTo, componentType, memberName) is { } owner)
                Put(Type.ValueTo, owner, memberName,
                    new ValueToTween(owner, course, Resolve<float>(componentType, owner, memberName), value));
        }

        public void InitColorTo(System.Type componentType, string memberName, Color value, float time, float delay, bool ignoreTimeScale,
            Curve? easeTypeCurve, Action? onStart, Action? onUpdate, Action? onComplete)
        {
            var course = new Course(time, delay, ignoreTimeScale, easeTypeCurve, onStart, onUpdate, onComplete);
            // Colours have a list of their own, so a float tween on one channel of the same colour
            // is not stopped by this request.
            if (Vacate(Type.ColorTo, componentType, memberName) is { } owner)
                Put(Type.ColorTo, owner, memberName,
                    new ColorToTween(owner, course, Resolve<Color>(componentType, owner, memberName), value));
        }

        private static BoundMember<TValue>? Resolve<TValue>(System.Type componentType, Component owner, string memberName)
        {
            BoundMember<TValue>? member = MemberPath.Bind<TValue>(componentType, owner, memberName);
            if (member == null)
                KzLog.Error($"Member '{memberName}' not found");
            return member;
        }

        private bool Vacate(Type type)
        {
            if (!Target)
                return false;

            // Runs the old completion before it returns, but only if that tween had started: of
            // two requests in a row before any pass, the first vanishes without a callback.
            Stop(type);
            return true;
        }

        private Component? Vacate(Type type, System.Type componentType, string memberName)
        {
            if (!Target || Target.obj.Get(componentType) is not { } owner)
                return null;

            // Stops the tween but leaves its entry in the list, for Put to fill again.
            Entry(type, memberName)?.Tween.Stop();
            return owner;
        }

        private void Put(Type type, Component owner, string memberName, Base tween)
        {
            // Swapping the tween inside its entry keeps the list's order and length. A pass that
            // is advancing the old tween sees that the entry holds another one and leaves it in
            // place instead of removing it.
            if (Entry(type, memberName) is { } entry)
                entry.Tween = tween;
            else
                Members(type)!.Add(new TweenInfo(owner, memberName) { Tween = tween });
        }
    }
}
