namespace Game.Scene;

/// <summary>Two steps that nearly everything in the scene takes.</summary>
public static class Posing
{
    /// <summary>Puts an object right at a parent's origin.</summary>
    public static void AttachTo(this Transform child, Transform? parent, float scale = 1)
    {
        child.SetParent(parent, keepWorld: false);
        child.localPosition = Vector3.zero;
        child.localRotation = Quaternion.identity;
        child.localScale = Vector3.one * scale;
    }

    /// <summary>Plays a state and shows its pose in this very frame.</summary>
    public static void PlayAtOnce(this Animator animator, string state, float time01 = 0)
    {
        animator.Play(state, 0, time01);
        animator.Advance(float.Epsilon);
    }
}
