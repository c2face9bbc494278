namespace Engine;

/// <summary>A panel that stands by itself. As an overlay it needs no scene and no camera, and lies over all of them.</summary>
public class Canvas : Panel
{
    [Serialize] public bool overlay { get; set; }

    /// <summary>When it is no overlay: the camera that it stands before and whose view it fills. Null leaves it where it is.</summary>
    [Serialize] public Camera? camera { get; set; }
    [Serialize] public float distance { get; set; } = 100;

    /// <summary>Among overlays, the higher lies in front.</summary>
    [Serialize] public int order { get; set; }

    /// <summary>From the world of overlays, whose origin is the middle of the window, to pixels.</summary>
    internal static Matrix toPixels =>
        Matrix.TRS(new Vector3(Screen.width, Screen.height, 0) / 2, Quaternion.identity, new Vector3(1, 1, 0.001f) / UiRoot.unitsPerPixel);

    protected override void OnLateFrame()
    {
        if (overlay || !camera)
            return;
        float halfHeight = camera.orthographic ? camera.orthographicSize : distance * MathF.Tan(camera.fieldOfView / 2 * Mathf.DEG_TO_RAD);
        transform.position = camera.transform.position + camera.transform.forward * distance;
        transform.rotation = camera.transform.rotation;
        transform.localScale = Vector3.one * (2 * halfHeight / UiRoot.canvasSize.y / (transform.parent?.worldScale.y ?? 1));
    }
}
