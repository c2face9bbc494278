namespace Game.Scene;

/// <summary>Keeps its object at the position of another, without turning with it.</summary>
public sealed class Follow : Component
{
    [Serialize] private Transform? m_target;

    public static Follow? Attach(SceneObject? follower, Transform? target)
    {
        if (!follower || !target)
            return null;

        Follow follow = follower.GetOrAdd<Follow>();
        follow.m_target = target;
        return follow;
    }

    protected override void OnLateFrame()
    {
        if (m_target)
            transform.position = m_target.position;
    }
}
