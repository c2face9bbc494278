namespace Game.Scene;

/// <summary>Keeps an object parallel to the main camera's picture.</summary>
public sealed class CameraFacingBillboard : Component
{
    /// <summary>Its forward axis points away from the camera instead of towards it.</summary>
    [Serialize] private bool m_inverted;

    protected override void OnFrame()
    {
        if (Camera.main?.transform is { } view)
            transform.rotation = Quaternion.LookRotation(m_inverted ? view.forward : -view.forward, view.up);
    }
}
