namespace Game.UI;

/// <summary>
/// Where a window's ship really stands: far from every scene, before a camera of its own. Its window shows the picture, so that
/// the ship fades, is cut off and lies under texts as any widget does.
/// </summary>
internal sealed class ModelStage : Component
{
    private const int LAYER = 15, DEPTH_BITS = 24;
    private const float BEFORE_ALL_SCENES = -1000;
    private const float BELOW_ALL_SCENES = -2000, APART = 200;
    private const float DISTANCE = 8, VIEW_FROM_ABOVE = 12, FARTHEST = 120;
    private const float HEIGHT_SHARE = 0.58f, GLOW = 0.65f;

    private static readonly List<ModelStage> s_stages = [];

    private int m_number;
    private Camera m_camera = null!;

    /// <summary>What stands here reaches 1 from the middle.</summary>
    public Transform Place { get; private set; } = null!;

    public RenderTexture? Picture => m_camera.target;

    public static ModelStage Create(string name) => new SceneObject($"Stage of {name}") { keep = true }.Add<ModelStage>();

    public void Show(SceneObject model) => model.SetLayer(LAYER);

    /// <summary>Draws a picture of that many pixels, which shows so many times a ship's reach to each side.</summary>
    public void Film(int width, int height, float sight)
    {
        if (m_camera.target is not { } picture || (picture.width, picture.height, picture.samples) != (width, height, Screen.antiAliasing))
        {
            DropPicture();
            m_camera.target = new RenderTexture(width, height, DEPTH_BITS, Screen.antiAliasing) { premultiplied = true };
        }

        float half = sight * MathF.Max(HEIGHT_SHARE, (float)height / width);
        m_camera.fieldOfView = float.RadiansToDegrees(MathF.Atan(half / DISTANCE)) * 2;
        m_camera.enabled = true;
    }

    public void Rest()
    {
        m_camera.enabled = false;
        DropPicture();
    }

    protected override void OnWake()
    {
        while (s_stages.Exists(stage => stage.m_number == m_number))
            m_number++;
        s_stages.Add(this);
        transform.position = new Vector3(m_number * APART, BELOW_ALL_SCENES, 0);
        Place = new SceneObject("place", transform).transform;

        m_camera = new SceneObject("camera", transform).Add<Camera>();
        m_camera.transform.localEulerAngles = new Vector3(VIEW_FROM_ABOVE, 0, 0);
        m_camera.transform.localPosition = m_camera.transform.forward * -DISTANCE;
        m_camera.layers = 1 << LAYER;
        m_camera.far = FARTHEST;
        m_camera.depth = BEFORE_ALL_SCENES;
        m_camera.background = default;
        m_camera.glow = GLOW;
        m_camera.enabled = false;
    }

    protected override void OnDestroy()
    {
        s_stages.RemoveAll(stage => ReferenceEquals(stage, this));
        DropPicture();
    }

    private void DropPicture()
    {
        if (m_camera.target is { } picture)
            DestroyNow(picture);
        m_camera.target = null;
    }
}
