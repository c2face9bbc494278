namespace Engine;

/// <summary>The local pose of a transform before and after the last fixed step that moved it.</summary>
internal struct SteppedMotion
{
    public bool tracked;

    /// <summary>The step in which the object appeared or changed its parent: it is placed then, not moved.</summary>
    public long placedIn;

    public Vector3 fromPosition, toPosition;
    public Quaternion fromRotation, toRotation;
}

/// <summary>Shows what fixed steps move at a pose between the last two steps, so that it is smooth at any frame rate.</summary>
internal static class Interpolation
{
    private static readonly List<Transform> s_moved = [];
    private static long s_step;
    private static bool s_stepping;

    /// <summary>Gives everything its stepped pose back, and begins to note moves.</summary>
    public static void BeginStep()
    {
        foreach (Transform transform in s_moved)
            Forget(transform);
        s_moved.Clear();
        s_step++;
        s_stepping = true;
    }

    public static void EndStep() => s_stepping = false;

    public static void Show(float share)
    {
        foreach (Transform transform in s_moved)
        {
            ref SteppedMotion motion = ref transform.motion;
            if (motion.tracked)
                transform.ShowPose(Vector3.Lerp(motion.fromPosition, motion.toPosition, share), Quaternion.Lerp(motion.fromRotation, motion.toRotation, share));
        }
    }

    public static void NotePosition(Transform transform, Vector3 position)
    {
        if (!Track(transform))
            return;
        transform.motion.toPosition = position;

        // A pose written between two steps wins.
        if (!s_stepping)
            transform.motion.fromPosition = position;
    }

    public static void NoteRotation(Transform transform, Quaternion rotation)
    {
        if (!Track(transform))
            return;
        transform.motion.toRotation = rotation;
        if (!s_stepping)
            transform.motion.fromRotation = rotation;
    }

    public static void Forget(Transform transform)
    {
        ref SteppedMotion motion = ref transform.motion;
        if (motion.tracked)
            transform.ShowPose(motion.toPosition, motion.toRotation);
        motion.tracked = false;
        motion.placedIn = s_step;
    }

    private static bool Track(Transform transform)
    {
        ref SteppedMotion motion = ref transform.motion;
        if (s_stepping && !motion.tracked && motion.placedIn != s_step && transform.obj.active)
        {
            motion.tracked = true;
            motion.fromPosition = motion.toPosition = transform.localPosition;
            motion.fromRotation = motion.toRotation = transform.localRotation;
            s_moved.Add(transform);
        }

        return motion.tracked;
    }
}
