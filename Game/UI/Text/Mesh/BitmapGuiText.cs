namespace Game.UI;

public enum TextOrigin { TopLeft = 0, TopRight = 1, BottomLeft = 2, BottomRight = 3, Center = 4 }

public enum TextUnits { Pixels = 0, ScreenNormalized = 1 }

/// <summary>
/// A text of a <see cref="BitmapFont"/> straight on the screen, over the main camera's picture. Its object's position and scale place it.
/// </summary>
public sealed class BitmapGuiText : Component
{
    [Serialize] public BitmapFont? Font;
    [Serialize] public string Text = "";
    [Serialize] public TextAnchor Anchor;
    [Serialize] public TextOrigin Origin;
    [Serialize] public TextUnits PositionUnits, ScaleUnits;
    [Serialize] public bool KeepAspectRatio = true;

    private BitmapMeshText? m_lines;

    /// <summary>Where its anchor lies, in pixels from the top left.</summary>
    public Vector2 ScreenPosition
    {
        get
        {
            Vector2 place = InPixels(transform.position, PositionUnits);
            place.x = Origin is TextOrigin.TopRight or TextOrigin.BottomRight ? Screen.width - place.x : place.x;
            place.y = Origin is TextOrigin.BottomLeft or TextOrigin.BottomRight ? Screen.height - place.y : place.y;
            return Origin == TextOrigin.Center ? place + new Vector2(Screen.width / 2, Screen.height / 2) : place;
        }
    }

    protected override void OnEnable() => Rendering.overlay += Draw;

    protected override void OnDisable() => Rendering.overlay -= Draw;

    protected override void OnLateFrame()
    {
        // It only lends its mesh and material, so no camera may draw it.
        m_lines ??= new SceneObject("lines", transform).Add<BitmapMeshText>();
        m_lines.Font = Font;
        m_lines.Text = Text;
        m_lines.Anchor = Anchor;
        m_lines.CachedRenderer.enabled = false;
        m_lines.ApplyChanges();
    }

    private static Vector2 InPixels(Vector2 value, TextUnits units) =>
        units == TextUnits.Pixels ? value : Vector2.Scale(value, new Vector2(Screen.width, Screen.height));

    private void Draw(DrawList list)
    {
        if (m_lines?.CachedRenderer is not { sharedMesh: { } mesh, material: { } material })
            return;

        Vector2 size = InPixels(transform.worldScale, ScaleUnits), place = ScreenPosition;
        var toScreen = Matrix.TRS(new Vector2(place.x, Screen.height - place.y), Quaternion.identity,
            new Vector3(size.x, KeepAspectRatio ? size.x : size.y, 1));
        list.Add(mesh, 0, material, toScreen);
    }
}
