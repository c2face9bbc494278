namespace Game.Scene;

/// <summary>Sets the speed of the clip player beside it whenever it is enabled.</summary>
public sealed class SetAnimSpeed : Component
{
    [Serialize] private float m_speed = 1;

    protected override void OnEnable() => Get<ClipPlayer>()?.speed = m_speed;
}
