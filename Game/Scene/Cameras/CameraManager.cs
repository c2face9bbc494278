namespace Game.Scene;

/// <summary>The kinds of camera rig.</summary>
public enum CameraType { Battle = 0 }

/// <summary>Owns the battle's camera rig beyond the end of a scene, and says where a point of the screen falls on the field.</summary>
public sealed class CameraManager : Component
{
    private static readonly Plane s_ground = new(Vector3.up, Vector3.zero);
    private static CameraManager? s_instance;

    [Serialize] private BattleCamera? m_battleCamera;

    public static CameraManager Instance => s_instance ? s_instance : new SceneObject(nameof(CameraManager)).Add<CameraManager>();

    /// <summary>Made from the battle settings when it is first asked for; null once the manager is destroyed.</summary>
    public BattleCamera? BattleCamera
    {
        get
        {
            if (!m_battleCamera && exists)
                m_battleCamera = BattleSettings.CreateEffect(BattleSettings.Instance.Camera, transform);

            return m_battleCamera.Alive();
        }
    }

    /// <summary>Of the rig's main camera, while the rig is switched on.</summary>
    public Transform? MainTransform => RigCamera?.transform;

    private Camera? RigCamera => m_battleCamera && m_battleCamera.obj.active ? m_battleCamera.Main : null;

    public Camera? GetMainCamera() => RigCamera ?? Camera.main;

    public void SetActive(CameraType type, bool active)
    {
        if (type == CameraType.Battle)
            (active ? BattleCamera : m_battleCamera.Alive())?.obj.SetActive(active);
        else
            KzLog.Error($"Case for {type} not implemented");
    }

    public Vector3 GetCursorWorldPos() => GetCursorWorldPos(Input.pointer);

    public Vector3 GetCursorWorldPos(Vector3 screenPosition) => GetCursorPlanePos(s_ground, screenPosition);

    /// <summary>The origin when there is no camera or the ray misses the plane.</summary>
    public Vector3 GetCursorPlanePos(Plane plane, Vector3 screenPosition) =>
        GetMainCamera()?.ScreenRay(screenPosition) is { } ray && plane.Raycast(ray, out float distance)
            ? ray.GetPoint(distance) : Vector3.zero;

    protected override void OnWake()
    {
        if (s_instance)
            KzLog.Error("CameraManager already exist");

        s_instance = this;
        obj.keep = true;
    }

    protected override void OnDestroy() => Destroy(m_battleCamera.Alive()?.obj);
}
