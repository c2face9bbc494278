/*
 * Plays each clip on a helper whose parent holds the start pose, so that the clip's motion is
 * relative to that pose. While the camera's own controls are off, FollowClips runs in the late
 * frame, starts the next waiting clip once none is playing, and copies the helper's world pose to
 * the camera. PlayAnim starts a clip directly, while PlayQueued only adds to the queue.
 */
namespace Game.Scene;

// Clips move a helper object from a given place; the camera follows it while its own controls are off.
public sealed partial class EoCamera
{
    private readonly Queue<AnimQueueItem> m_animQueue = [];
    private ClipPlayer? m_animation;

    public bool IsAnimPlaying => m_animation && m_animation.isPlaying;

    public void PlayAnim(AnimationClip? clip, Action? onStart) => PlayAnim(clip, transform.position, transform.rotation, onStart);

    /// <summary>Plays a clip now, in place of a running one and all that wait.</summary>
    public void PlayAnim(AnimationClip? clip, Vector3 startPos, Quaternion startRot, Action? onStart)
    {
        // The queue is emptied only when a clip is running: FollowClips calls this between clips,
        // and the remaining entries must survive that.
        if (IsAnimPlaying)
        {
            KzLog.Warning("Camera: Animation already playing");
            StopAnim();
        }

        // Tested after the stop, so a missing clip still ends the running one.
        if (!clip)
        {
            KzLog.Error("Camera: PlayAnimation failed");
            return;
        }

        m_animation ??= new SceneObject("Camera Animation", new SceneObject("Camera Anim Direction").transform).Add<ClipPlayer>();
        m_animation.transform.parent!.position = startPos;
        m_animation.transform.parent.rotation = startRot;
        m_animation.transform.Reset();
        m_animation.Add(clip, clip.name);
        m_animation.Rewind();
        m_animation.Play(clip.name);
        m_animation.Sample();
        onStart?.Invoke();
    }

    public void PlayQueued(AnimationClip? clip, Vector3 startPos, Quaternion startRot)
    {
        if (clip)
            m_animQueue.Enqueue(new AnimQueueItem(clip, startPos, startRot));
    }

    public void StopAnim()
    {
        m_animQueue.Clear();
        m_animation.Alive()?.Stop();
    }

    private void FollowClips()
    {
        if (!IsAnimPlaying && m_animQueue.TryDequeue(out AnimQueueItem next))
            PlayAnim(next.Clip, next.StartPos, next.StartRot, null);

        // Asked again, because a clip started just above is followed in this same frame.
        if (!IsAnimPlaying)
            return;

        (transform.position, transform.rotation) = (m_animation!.transform.position, m_animation.transform.rotation);
        // The pose was overwritten just before, so shake offsets do not add up over frames.
        ApplyShake();
    }

    private readonly record struct AnimQueueItem(AnimationClip Clip, Vector3 StartPos, Quaternion StartRot);
}
