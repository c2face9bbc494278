using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shows what fixed steps move at a pose between the last two steps, so that it is smooth at any frame rate.</summary>
internal static class Interpolation
{
    private static readonly List<Motion> s_motions = [];
    private static int s_step;
    private static bool s_stepping;

    /// <summary>Gives everything its stepped pose back, and begins to note moves.</summary>
    public static void BeginStep()
    {
        foreach (ref Motion motion in CollectionsMarshal.AsSpan(s_motions))
            Forget(motion.transform);
        s_motions.Clear();
        s_step++;
        s_stepping = true;
    }

    public static void EndStep() => s_stepping = false;

    public static void Show(float share)
    {
        foreach (ref Motion motion in CollectionsMarshal.AsSpan(s_motions))
        {
            if (motion.transform.motion != 0)
                motion.transform.ShowPose(Vector3.Lerp(motion.fromPosition, motion.toPosition, share),
                    Quaternion.Lerp(motion.fromRotation, motion.toRotation, share));
        }
    }

    public static void NotePosition(Transform transform, Vector3 position)
    {
        if (!Track(transform))
            return;
        MotionOf(transform).toPosition = position;

        // A pose written between two steps wins.
        if (!s_stepping)
            MotionOf(transform).fromPosition = position;
    }

    public static void NoteRotation(Transform transform, Quaternion rotation)
    {
        if (!Track(transform))
            return;
        MotionOf(transform).toRotation = rotation;
        if (!s_stepping)
            MotionOf(transform).fromRotation = rotation;
    }

    public static void Forget(Transform transform)
    {
        if (transform.motion != 0)
            transform.ShowPose(MotionOf(transform).toPosition, MotionOf(transform).toRotation);
        transform.motion = 0;
        transform.placedIn = s_step;
    }

    private static ref Motion MotionOf(Transform transform) => ref CollectionsMarshal.AsSpan(s_motions)[transform.motion - 1];

    private static bool Track(Transform transform)
    {
        if (s_stepping && transform.motion == 0 && transform.placedIn != s_step && transform.obj.active)
        {
            s_motions.Add(new Motion(transform));
            transform.motion = s_motions.Count;
        }

        return transform.motion != 0;
    }

    /// <summary>The local pose of a transform before and after the last fixed step. Kept here: most transforms never move in one.</summary>
    private struct Motion(Transform moved)
    {
        public readonly Transform transform = moved;
        public Vector3 fromPosition = moved.localPosition, toPosition = moved.localPosition;
        public Quaternion fromRotation = moved.localRotation, toRotation = moved.localRotation;
    }
}
