namespace Game.Foundation;

public sealed partial class KzTween
{
    /// <summary>
    /// The tweens of one target: one slot per transform kind, and a list each for floats and colours.
    /// A tween always leaves its place before its completion runs, so that the callback may request the next.
    /// </summary>
    public sealed partial class Instance
    {
        private readonly Base?[] m_tweens = new Base?[(int)Type.ValueTo];
        private readonly List<TweenInfo> m_valueTweens = [];
        private readonly List<TweenInfo> m_colorTweens = [];
        private MoveToTween? m_restingMove;

        internal Instance(Transform target) => Target = target;

        public bool Destroyed { get; private set; }

        internal Transform Target { get; }

        public bool IsPlaying() => m_valueTweens.Count + m_colorTweens.Count > 0 || Array.Exists(m_tweens, tween => tween != null);

        public bool IsPlaying(Type type) => Members(type) is { } members ? members.Count > 0 : m_tweens[(int)type] != null;

        public void Pause(Type type) => TogglePause(type, pause: true);

        public void Resume(Type type) => TogglePause(type, pause: false);

        public void TogglePause(Type type, bool pause)
        {
            foreach (Base? tween in Members(type)?.Select(entry => entry.Tween) ?? [m_tweens[(int)type]!])
            {
                if (pause)
                    tween?.Pause();
                else
                    tween?.Resume();
            }
        }

        public void Stop(Type type)
        {
            if (Members(type) is { } members)
            {
                StopMembers(members, static _ => true);
                return;
            }

            Base? tween = Interlocked.Exchange(ref m_tweens[(int)type], null);
            tween?.Stop();
            if (tween is MoveToTween { IsReusable: true } move)
                m_restingMove = move;
        }

        /// <summary>Makes now what the target's first move would; each later one takes it over.</summary>
        public void ExpectMoves() => m_restingMove ??= new MoveToTween(Target);

        public void StopAll()
        {
            for (Type type = Type.MoveTo; type <= Type.ColorTo; type++)
                Stop(type);
        }

        /// <summary>Stops a component's float tweens, or only that of one path.</summary>
        public void StopValue(Component component, string? memberName = null) =>
            StopMembers(m_valueTweens, entry => entry.Is(component, memberName));

        /// <summary>Stops a component's colour tweens, or only that of one path.</summary>
        public void StopColor(Component component, string? memberName = null) =>
            StopMembers(m_colorTweens, entry => entry.Is(component, memberName));

        /// <summary>Advances the tweens of one kind, and stops those that have ended.</summary>
        public void UpdateTween(Type type)
        {
            if (Members(type) is { } members)
                UpdateObjectMemberTweens(members);
            else if (m_tweens[(int)type] is { } tween && tween.Advance() && m_tweens[(int)type] == tween)
                Stop(type);
        }

        internal void Update()
        {
            Destroyed = !Target;
            if (Destroyed || !Target.obj.active)
                return;

            // Members first, so that a transform tween has the last word on its target.
            UpdateTween(Type.ValueTo);
            UpdateTween(Type.ColorTo);
            for (Type type = Type.MoveTo; type < Type.ValueTo; type++)
                UpdateTween(type);
        }

        private static void UpdateObjectMemberTweens(List<TweenInfo> members)
        {
            for (int i = 0; i < members.Count;)
            {
                TweenInfo entry = members[i];
                Base tween = entry.Tween;
                if (tween.Advance() && entry.Tween == tween && members.Remove(entry))
                    tween.Stop(); // The next entry has moved into place i.
                else
                    i++;
            }
        }

        // What a completion requests meanwhile survives only under a new path: a ping-pong must not outlive its stop.
        private static void StopMembers(List<TweenInfo> members, Predicate<TweenInfo> match)
        {
            List<TweenInfo> stopped = members.FindAll(match);
            foreach (TweenInfo entry in stopped)
                entry.Tween.Stop();
            members.RemoveAll(stopped.Contains);
        }

        private List<TweenInfo>? Members(Type type) => type == Type.ValueTo ? m_valueTweens : type == Type.ColorTo ? m_colorTweens : null;

        private TweenInfo? Entry(Type type, string memberName) => Members(type)!.Find(entry => entry.MemberName == memberName);

        private sealed class TweenInfo(Component owner, string memberName)
        {
            public string MemberName { get; } = memberName;

            public required Base Tween { get; set; }

            public bool Is(Component component, string? path) => ReferenceEquals(component, owner) && (path == null || path == MemberName);
        }
    }
}
