namespace Game.Scene;

/// <summary>Turns its object to the camera, or only parallel to the screen.</summary>
public sealed class FxBillboard : Component
{
    [Serialize] private Vector3 m_localRotation;
    [Serialize] private bool m_directionOnly;

    protected override void OnLateFrame()
    {
        if (CameraManager.Instance.GetMainCamera().Alive()?.transform is not { } eye)
            return;

        transform.LookAt(m_directionOnly ? transform.position - eye.forward : eye.position);
        if (!m_directionOnly)
            transform.Rotate(m_localRotation);
    }
}
