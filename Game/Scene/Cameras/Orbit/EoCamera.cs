namespace Game.Scene;

/// <summary>
/// A camera that the pointer turns round a centre, or in its second mode pans over the ground. Every motion dies away smoothly,
/// and springs push it back from the ends of its ranges. This file holds the placement; input and clips have a file each.
/// </summary>
public sealed partial class EoCamera : Component
{
    /// <summary>Height by width of the tallest screen that needs no greater distance.</summary>
    private const float EXPECTED_RATIO = 1.5f;

    private static readonly Plane s_groundPlane = new(Vector3.up, Vector3.zero);

    /// <summary>Off, the camera follows its clips.</summary>
    [Serialize] public bool Enabled = true;
    [Serialize] public SceneMode CameraForScene;
    [Serialize] public float CurrVertAngle = 35;
    [Serialize] public float CurrHorzAngle = 87;
    [Serialize] public float CurrZoom = 30;
    [Serialize] public float CurrFov = 65;
    [Serialize] public float MinVertAngle = 32;
    [Serialize] public float MaxVertAngle = 52;
    [Serialize] public float MinZoomDistance = 18;
    [Serialize] public float MaxZoomDistance = 45;
    [Serialize] public float LocalRotateZ = -7;
    [Serialize] public float AspectZoomCoefficient = 1.3f;
    [Serialize] public Vector3 CenterStartPos;
    [Serialize] public Quaternion CAMERA_START_ROT = Quaternion.identity;

    /// <summary>Takes over this camera's field of view.</summary>
    [Serialize] public Camera? StaticArenaCamera;

    /// <summary>When panning: whether the camera moves at all.</summary>
    [Serialize] public bool enableMovement = true;

    [Serialize] private bool m_startInCurrentPosition;
    [Serialize] private Mode m_mode;
    [Serialize] private float m_animationEpsilon = 1;
    [Serialize] private bool m_isAgressor = true;

    /// <summary>Its position is added as an offset.</summary>
    [Serialize] private Transform? m_shake;

    private Camera m_camera = null!;
    private Transform m_center = null!;
    private (Vector3 Center, float Horz, float Vert, float Roll, float Zoom, float Fov) m_target;

    public enum SceneMode { ARENA = 0, METAGAME = 1 }

    public enum Mode { NORMAL = 0, LOCKED = 1 }

    /// <summary>Somebody else leads the camera to a view; until then the controls are locked.</summary>
    public bool IsBeingAnimated { get; set; }

    /// <summary>The side from which it looks.</summary>
    public bool IsAgressor
    {
        get => m_isAgressor;
        set
        {
            if (value == m_isAgressor)
                return;

            CurrHorzAngle += value ? 180 : -180;
            m_isAgressor = value;
            UpdateTransform();
        }
    }

    /// <summary>The distance from the centre.</summary>
    public float CurrZoomP => CurrZoom;

    private bool IsFree => m_mode == Mode.NORMAL && !IsBeingAnimated;

    public SceneObject GetCenterObject() => m_center.obj;

    /// <param name="screenPosition01">From 0 to 1 across the camera's picture.</param>
    public Vector3 GetWorldPosAtScreenPos(Vector2 screenPosition01) =>
        OnGround(m_camera.ScreenRay(Vector2.Scale(screenPosition01, m_camera.pixelRect.size)));

    public void CreateAnimation(Vector3 centerPos, float horzAngle, float vertAngle, float zRotate, float zoom, float fov)
    {
        m_target = (centerPos, horzAngle, vertAngle, zRotate, zoom, fov);
        IsBeingAnimated = true;
    }

    /// <summary>Whether the view of <see cref="CreateAnimation"/> has been reached.</summary>
    public bool CheckAnimationFinished()
    {
        float[] gaps =
        [
            Vector3.Distance(m_center.position, m_target.Center), CurrZoom - m_target.Zoom, CurrFov - m_target.Fov,
            Mathf.DeltaAngle(CurrHorzAngle, m_target.Horz), Mathf.DeltaAngle(CurrVertAngle, m_target.Vert),
            Mathf.DeltaAngle(LocalRotateZ, m_target.Roll),
        ];
        return gaps.All(gap => MathF.Abs(gap) < m_animationEpsilon);
    }

    protected override void OnWake()
    {
        m_camera = GetOrAdd<Camera>();
        m_camera.fieldOfView = CurrFov;
        var view = new Ray(transform.position, transform.forward);
        if (m_startInCurrentPosition && s_groundPlane.Raycast(view, out float distance))
            CenterStartPos = view.GetPoint(distance);

        m_center = new SceneObject("Camera Center").transform;
        m_center.position = CenterStartPos;
        if (enabled)
            UpdateTransform();
    }

    protected override void OnLateFrame()
    {
        StaticArenaCamera.Alive()?.fieldOfView = m_camera.fieldOfView;
        if (!Enabled && !IsBeingAnimated)
        {
            FollowClips();
        }
        else if (!IsAnimPlaying && (CameraForScene == SceneMode.ARENA || enableMovement))
        {
            ReadInput();
            Move();
            UpdateTransform();
        }
    }

    protected override void OnDestroy()
    {
        Destroy(m_animation.Alive()?.transform.parent?.obj);
        Destroy(m_center.Alive()?.obj);
    }

    private static Vector3 OnGround(Ray ray) => s_groundPlane.Raycast(ray, out float distance) ? ray.GetPoint(distance) : ray.origin;

    private void UpdateTransform()
    {
        if (IsFree)
        {
            CurrHorzAngle %= 360;
            CurrVertAngle = Mathf.Clamp(CurrVertAngle % 360, MinVertAngle, MaxVertAngle);
            CurrZoom = Mathf.Clamp(CurrZoom, MinZoomDistance, MaxZoomDistance);
        }

        float distance = CurrZoom;
        if (CameraForScene == SceneMode.ARENA)
        {
            m_camera.fieldOfView = CurrFov;
            distance *= 1 + AspectZoomCoefficient * MathF.Max(0, (float)Screen.height / Screen.width / EXPECTED_RATIO - 1);
        }

        Quaternion look = Quaternion.Euler(CurrVertAngle, CurrHorzAngle, 0) * CAMERA_START_ROT;
        m_center.rotation = CAMERA_START_ROT * Quaternion.Euler(0, CurrHorzAngle, 0);
        transform.position = m_center.position + look * Vector3.back * distance;
        transform.rotation = look * Quaternion.AngleAxis(LocalRotateZ, Vector3.left);
        ApplyShake();
    }

    private void ApplyShake()
    {
        if (m_shake)
            transform.Translate(new Vector3(-m_shake.position.x, m_shake.position.y, 0));
    }
}
