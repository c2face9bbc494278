namespace Game.Scene;

/// <summary>Plays one state from its start whenever the object is enabled.</summary>
public sealed class PlayAnim : Component
{
    [Serialize] private string m_animState = "";

    public Animator? Animator => Get<Animator>();
    public string AnimState => m_animState;

    protected override void OnEnable()
    {
        if (Animator is { } animator)
            animator.PlayAtOnce(m_animState);
        else
            KzLog.Error("Animator not found");
    }
}
