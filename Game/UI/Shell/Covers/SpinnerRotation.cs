namespace Game.UI;

/// <summary>Turns a busy sign, also while the game is paused.</summary>
public sealed class SpinnerRotation : Component
{
    [Serialize] private Transform m_spinnerTransform = null!;

    /// <summary>Degrees per second.</summary>
    [Serialize] private float m_spinnerRotationSpeed = 1;

    protected override void OnFrame() => m_spinnerTransform.Rotate(Vector3.forward * (m_spinnerRotationSpeed * Time.unscaledDelta));
}
