namespace Engine;

public enum ClearMode { Color, Depth, Nothing }

/// <summary>Draws the layers it sees into the window or a target. It looks along its +z; its scale doesn't count.</summary>
public sealed class Camera : Component
{
    public const string MAIN_TAG = "MainCamera";

    private static readonly List<Camera> s_all = [];

    private DrawList? m_list;

    public event Action<Camera>? preRender;
    public event Action<Camera>? postRender;

    /// <summary>The first live camera tagged <see cref="MAIN_TAG"/>.</summary>
    public static Camera? main => s_all.Find(static camera => camera.obj.tag == MAIN_TAG);

    /// <summary>The live cameras.</summary>
    public static IReadOnlyList<Camera> all => s_all;

    /// <summary>Vertical, in degrees.</summary>
    [Serialize] public float fieldOfView { get; set; } = 60;

    /// <summary>Half the height that an orthographic camera sees.</summary>
    [Serialize] public float orthographicSize { get; set; } = 5;

    [Serialize] public bool orthographic { get; set; }
    [Serialize] public float near { get; set; } = 0.3f;
    [Serialize] public float far { get; set; } = 1000;

    /// <summary>Cameras draw in rising order of this.</summary>
    [Serialize] public float depth { get; set; }

    /// <summary>One bit for each layer it sees.</summary>
    [Serialize] public int layers { get; set; } = -1;

    [Serialize] public ClearMode clear { get; set; }
    [Serialize] public Color background { get; set; } = Color.black;

    /// <summary>Its part of the target, from 0 to 1.</summary>
    [Serialize] public Rect viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>How strongly light spills over its borders in all that is drawn so far; 0 leaves that last pass out.</summary>
    [Serialize] public float glow { get; set; }

    [Serialize] public RenderTexture? target { get; set; }

    public Rect pixelRect => AreaOn(target);

    public float aspect => pixelRect.width / MathF.Max(1, pixelRect.height);

    /// <summary>From the world to the cube from -1 to 1.</summary>
    public Matrix viewProjection =>
        Projection() * Matrix.Rotate(Quaternion.Inverse(transform.rotation)) * Matrix.Translate(-transform.position);

    public bool Sees(int layer) => (layers >> layer & 1) != 0;

    /// <summary>x and y from 0 to 1 across the picture, z the distance ahead of the camera.</summary>
    public Vector3 WorldToViewport(Vector3 point)
    {
        Vector3 local = Quaternion.Inverse(transform.rotation) * (point - transform.position);
        Vector2 half = HalfSize(local.z);
        return half.y == 0 ? new Vector3(0.5f, 0.5f, 0) : new Vector3(local.x / half.x / 2 + 0.5f, local.y / half.y / 2 + 0.5f, local.z);
    }

    public Vector3 ViewportToWorld(Vector3 point)
    {
        Vector2 half = HalfSize(point.z);
        return transform.position + transform.rotation * new Vector3((point.x * 2 - 1) * half.x, (point.y * 2 - 1) * half.y, point.z);
    }

    /// <summary>x and y in pixels from the bottom left, z the distance ahead of the camera.</summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        Vector3 inView = WorldToViewport(point);
        Rect area = pixelRect;
        return new Vector3(area.x + inView.x * area.width, area.y + inView.y * area.height, inView.z);
    }

    public Vector3 ScreenToWorld(Vector3 point)
    {
        Rect area = pixelRect;
        return ViewportToWorld(new Vector3((point.x - area.x) / area.width, (point.y - area.y) / area.height, point.z));
    }

    /// <summary>From the near plane through a pixel.</summary>
    public Ray ScreenRay(Vector3 pixel)
    {
        Vector3 origin = ScreenToWorld(pixel with { z = near });
        return new Ray(origin, orthographic ? transform.forward : ScreenToWorld(pixel with { z = far }) - origin);
    }

    /// <summary>Draws now, also when disabled.</summary>
    public void Render() => Render(null);

    /// <param name="screen">What stands in for the window; its last pass is the caller's business.</param>
    internal void Render(RenderTexture? screen)
    {
        Draw.Orders outer = Draw.BeginCamera();
        Log.Raise(preRender, this);

        var viewpoint = new Viewpoint(transform.position, transform.rotation, orthographic);
        RenderTexture? surface = target ? target : screen;
        var pass = new Pass(surface, AreaOn(surface), viewProjection, viewpoint.eye);
        m_list ??= new DrawList();
        m_list.Begin(viewpoint.eye, viewpoint.forward);
        Renderer.CollectAll(this, new Frustum(pass.viewProjection), m_list);
        Draw.CollectMeshes(this, m_list);
        Rendering.Collect(this, m_list);

        pass.Begin(clear, background);
        Draw.Flush(pass);
        m_list.Draw(pass, viewpoint, onScreen: !target);
        if (target && glow > 0)
            LastPass.InPlace(target, glow);

        Log.Raise(postRender, this);
        pass.Begin();
        Draw.EndCamera(outer, pass, viewpoint, ReferenceEquals(this, main));
    }

    protected override void OnEnable() => s_all.Add(this);

    protected override void OnDisable() => s_all.RemoveAll(camera => ReferenceEquals(camera, this));

    private Rect AreaOn(RenderTexture? surface)
    {
        Vector2 size = surface ? new Vector2(surface.width, surface.height) : new Vector2(Screen.width, Screen.height);
        Vector2 min = Vector2.Scale(viewport.min, size), max = Vector2.Scale(viewport.max, size);
        return Rect.MinMax(MathF.Round(min.x), MathF.Round(min.y), MathF.Round(max.x), MathF.Round(max.y));
    }

    private Vector2 HalfSize(float distance) =>
        new Vector2(aspect, 1) * (orthographic ? orthographicSize : distance * MathF.Tan(fieldOfView * Mathf.DEG_TO_RAD / 2));

    private Matrix Projection()
    {
        Vector2 half = HalfSize(1);
        float range = far - near;
        var matrix = Matrix.Scale(new Vector3(1 / half.x, 1 / half.y, orthographic ? 2 / range : (far + near) / range));
        matrix[2, 3] = orthographic ? -(far + near) / range : -2 * far * near / range;
        if (!orthographic)
        {
            matrix[3, 2] = 1;
            matrix[3, 3] = 0;
        }
        return matrix;
    }
}
