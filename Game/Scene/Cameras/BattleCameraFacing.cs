namespace Game.Scene;

/// <summary>Turns something flat that lies in its own xz plane towards the battle camera.</summary>
public sealed class BattleCameraFacing : Component
{
    private static readonly Quaternion s_upright = Quaternion.Euler(90, 0, 0);

    protected override void OnFrame()
    {
        if (CameraManager.Instance.GetMainCamera() is { } camera)
            transform.rotation = Quaternion.LookRotation(camera.transform.position - transform.position) * s_upright;
    }
}
