namespace Engine;

/// <summary>Carries the transforms of one animator from the pose in which a state was left to what the next one shows.</summary>
internal sealed class PoseBlender
{
    private readonly List<Limb> m_limbs = [];

    /// <summary>A state begins: notes the present pose, and of what its clip moves for the first time, the pose at rest.</summary>
    /// <param name="restore">Whether what only earlier clips moved goes back to rest.</param>
    public void Begin(BoundClip? next, bool restore)
    {
        foreach (Limb limb in m_limbs)
        {
            limb.from = Pose.Of(limb.transform);
            limb.returning = restore ? limb.returning | limb.moved : PosePart.None;
            limb.moved = PosePart.None;
        }
        for (int i = 0; i < next?.tracks.Count; i++)
        {
            if (next.tracks[i].Channel is { part: not PosePart.None, owner: Transform transform } channel)
                LimbOf(transform).Move(channel.part);
        }
    }

    /// <summary>Makes room now for what a clip will move.</summary>
    public void Expect(BoundClip clip)
    {
        foreach ((Track Track, Channel Channel, Track.Keys Keys) track in clip.tracks)
        {
            if (track.Channel is { part: not PosePart.None, owner: Transform transform })
                LimbOf(transform);
        }
    }

    /// <summary>Before the clip is sampled.</summary>
    public void Rest()
    {
        foreach (Limb limb in m_limbs)
            limb.rest.Write(limb.transform, limb.returning);
    }

    /// <summary>After the clip was sampled: lets only a share of its pose count.</summary>
    public void Blend(float share)
    {
        foreach (Limb limb in m_limbs)
        {
            if (share < 1)
                Pose.Lerp(limb.from, Pose.Of(limb.transform), share).Write(limb.transform, limb.returning | limb.moved);
            else
                limb.returning = PosePart.None;
        }
    }

    private Limb LimbOf(Transform transform)
    {
        foreach (Limb limb in m_limbs)
        {
            if (ReferenceEquals(limb.transform, transform))
                return limb;
        }
        m_limbs.Add(new Limb(transform));
        return m_limbs[^1];
    }

    private sealed class Limb(Transform transform)
    {
        public readonly Transform transform = transform;
        public Pose rest, from;
        public PosePart moved, returning;
        private bool m_everMoved;

        public void Move(PosePart part)
        {
            if (!m_everMoved)
                rest = from = Pose.Of(transform);
            moved |= part;
            m_everMoved = true;
        }
    }

    private readonly record struct Pose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        public static Pose Of(Transform transform) => new(transform.localPosition, transform.localRotation, transform.localScale);

        public static Pose Lerp(in Pose a, in Pose b, float t) =>
            new(Vector3.Lerp(a.position, b.position, t), Quaternion.Slerp(a.rotation, b.rotation, t), Vector3.Lerp(a.scale, b.scale, t));

        public void Write(Transform transform, PosePart parts)
        {
            if ((parts & PosePart.Position) != 0)
                transform.localPosition = position;
            if ((parts & PosePart.Rotation) != 0)
                transform.localRotation = rotation;
            if ((parts & PosePart.Scale) != 0)
                transform.localScale = scale;
        }
    }
}
