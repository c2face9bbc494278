/*
 * Draws a string with a bitmap font, as a mesh of quads that the component owns. Each frame
 * FollowFields compares the fields with m_built and m_applied: a new text, anchor or font leads to
 * ApplyChanges, a new colour only to ApplyColorChanges. ApplyChanges cleans the text and has
 * GenerateLineMesh fill static lists, shared by all instances, and copy them into the mesh. Format
 * works by trial: it builds one candidate text after another and measures where each lands on the
 * screen.
 */
using System.Globalization;
using System.Text;

namespace Game.UI;

/// <summary>A text in the scene, as a mesh of one quad for each character. Set its fields; it follows them in its next frame.</summary>
public sealed class BitmapMeshText : Component
{
    public const string ColorProperty = "_Color", ShadowColorProperty = "_ShadowColor";

    // Format keeps the text out of this share of the screen at the left.
    private const float MARGIN = 0.1f;

    /// <summary>
    /// Lower left, upper left, upper right, lower right. The indices in s_quadTriangles count on
    /// this order.
    /// </summary>
    private static readonly Vector2[] s_corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
    private static readonly int[] s_quadTriangles = [0, 1, 2, 2, 3, 0];
    private static readonly List<Vector3> s_vertices = [];
    private static readonly List<Vector2> s_uvs = [], s_gradientUvs = [];

    [Serialize] public string Text = "";
    [Serialize] public TextAnchor Anchor;
    [Serialize] public Color Color = Color.white, ShadowColor = Color.black;
    [Serialize] private BitmapFont? m_font;
    [Serialize] private int _renderQueue = 10000;

    /// <summary>The height of a line and the width of an em, in the object's units.</summary>
    [Serialize] private Vector3 m_renderSize = Vector3.one;

    private Mesh? m_mesh;
    /// <summary>
    /// What the mesh shows now. Its text starts as null, which differs even from an empty Text, so
    /// the first frame builds. Without a font ApplyChanges returns before it sets this, and the
    /// next frame tries again.
    /// </summary>
    private (string Text, TextAnchor Anchor, BitmapFont? Font) m_built;
    private (Color Face, Color Shadow) m_applied;

    /// <summary>Unless it is set: <see cref="BitmapFont.Numbers"/>.</summary>
    public BitmapFont? Font { get => m_font ?? BitmapFont.Numbers; set => m_font = value; }

    public MeshRenderer CachedRenderer => field ??= GetOrAdd<MeshRenderer>();

    public Vector3 normalizedSize => Font?.CalculateSize(BitmapFont.SplitIntoLines(Text), m_renderSize) ?? Vector2.zero;

    /// <summary>The <see cref="normalizedSize"/> when its mesh was last built, which costs no measuring.</summary>
    public Vector2 builtSize { get; private set; }

    /// <summary>Where the upper left corner of the text lies.</summary>
    public Vector3 offset => UpperLeft(normalizedSize);

    /// <summary>In the space of its parent.</summary>
    public Bounds bounds => new(
        Vector3.Scale(offset + Vector3.Scale(normalizedSize, new Vector3(0.5f, -0.5f, 0)), transform.localScale) + transform.localPosition,
        Vector3.Scale(normalizedSize, transform.localScale));

    /// <summary>From the upper left.</summary>
    private Vector2 AnchorShare => new((int)Anchor % 3 / 2f, (int)Anchor / 3 / 2f);

    /// <summary>
    /// FormD splits letters from their marks, the marks are dropped, and FormC joins what is left:
    /// "é" becomes "e", but "ø" stays, as it has no decomposition.
    /// </summary>
    public static string RemoveDiacritics(string text) => string
        .Concat(text.Normalize(NormalizationForm.FormD).Where(letter => char.GetUnicodeCategory(letter) != UnicodeCategory.NonSpacingMark))
        .Normalize(NormalizationForm.FormC);

    /// <summary>In pixels from the top left.</summary>
    public static Rect ToScreenSpace(Bounds box, Camera camera)
    {
        Vector3 low = camera.WorldToScreen(box.min with { z = box.center.z }),
            high = camera.WorldToScreen(box.max with { z = box.center.z });
        return new Rect(low.x, Screen.height - low.y, high.x - low.x, low.y - high.y);
    }

    /// <summary>Builds the mesh now.</summary>
    public void ApplyChanges()
    {
        if (Font is not { } font)
            return;

        // The cleaned text goes back into the field, so that it equals m_built in the next frame.
        // Otherwise the two would keep differing and the mesh would be rebuilt in every frame.
        Text = font.RemoveDiacritics ? RemoveDiacritics(Text) : Text;
        Text = font.Capitalize ? string.Join('\n', BitmapFont.SplitIntoLines(Text)).ToUpperInvariant() : Text;
        GenerateLineMesh(BitmapFont.SplitIntoLines(Text), m_renderSize);
        if (!ReferenceEquals(m_built.Font, font))
        {
            // Another shared material knows neither this text's queue nor its colours, so the
            // queue is set here and ApplyColorChanges runs after it.
            CachedRenderer.sharedMaterial = font.GetPageMaterial();
            CachedRenderer.material!.renderQueue = _renderQueue;
        }

        m_built = (Text, Anchor, font);
        ApplyColorChanges();
    }

    public void ApplyColorChanges()
    {
        m_applied = (Color, ShadowColor);
        CachedRenderer.material?.Set(ColorProperty, Color);

        // The outline fades with the face, or it would be left standing.
        CachedRenderer.material?.Set(ShadowColorProperty, ShadowColor.WithAlpha(MathF.Min(ShadowColor.a, Color.a)));
    }

    /// <summary>Breaks the text at its blanks so that it keeps clear of the screen's left edge.</summary>
    public void Format(Camera? camera)
    {
        if (!camera || Fits(Text))
            return;

        List<string> lines = [];
        foreach (string word in Text.Split(' '))
        {
            if (lines.Count > 0 && Fits($"{lines[^1]} {word}"))
                lines[^1] += $" {word}";
            else
                lines.Add(word);
        }

        // The trials left a single line in Text, so this puts all lines back and builds them. The
        // result is ignored: a word that is too long by itself keeps its own line.
        Fits(string.Join('\n', lines));

        // More than a test: it leaves the candidate in Text and in the mesh, since the renderer's
        // bounds follow from a build. On a screen 1920 wide the left edge must lie at 192 or
        // further right.
        bool Fits(string text)
        {
            Text = text;
            ApplyChanges();
            return ToScreenSpace(CachedRenderer.bounds, camera).x >= Screen.width * MARGIN;
        }
    }

    protected override void OnEnable() => FollowFields();

    protected override void OnLateFrame() => FollowFields();

    protected override void OnDestroy() => DestroyNow(m_mesh);

    private static void AddGlyph(BitmapFont font, BitmapChar glyph, Vector2 lineTop, Vector2 scale)
    {
        Rect uv = font.GetUVRect(glyph);
        foreach (Vector2 corner in s_corners)
        {
            // Glyph offsets count down from the top of the line while y points up, hence the minus
            // signs. A corner with y = 1 lies at -Offset.y, one with y = 0 a glyph's height lower.
            var inLine = new Vector2(glyph.Offset.x + glyph.Size.x * corner.x, -glyph.Offset.y - glyph.Size.y * (1 - corner.y));
            s_vertices.Add(lineTop + Vector2.Scale(inLine, scale));
            s_uvs.Add(uv.min + Vector2.Scale(uv.size, corner));
            // Leaves the pen out, so each line runs through the same gradient: 1 at its top, 0 one
            // font size below.
            s_gradientUvs.Add(Vector2.up + inLine / BitmapFont.Size);
        }
    }

    private static T[] Refill<T>(T[] array, List<T> values)
    {
        array = array.Length == values.Count ? array : new T[values.Count];
        values.CopyTo(array);
        return array;
    }

    private static int[] QuadTriangles(int quads)
    {
        int[] indices = new int[quads * s_quadTriangles.Length];
        // Each quad shifts the pattern by four vertices: i = 6 to 11 gives 4, 5, 6, 6, 7, 4.
        for (int i = 0; i < indices.Length; i++)
            indices[i] = i / s_quadTriangles.Length * s_corners.Length + s_quadTriangles[i % s_quadTriangles.Length];
        return indices;
    }

    private void FollowFields()
    {
        if (Text != m_built.Text || Anchor != m_built.Anchor || !ReferenceEquals(Font, m_built.Font))
            ApplyChanges();
        else if ((Color, ShadowColor) != m_applied)
            ApplyColorChanges();
    }

    /// <summary>
    /// The middle anchor, 4, has the shares (0.5, 0.5), so a size of (6, 2) puts the corner at (-3,
    /// 1).
    /// </summary>
    private Vector2 UpperLeft(Vector2 size) => Vector2.Scale(size, new Vector2(-AnchorShare.x, AnchorShare.y));

    private void GenerateLineMesh(string[] lines, Vector2 renderSize)
    {
        BitmapFont font = Font!;
        Vector2 scale = renderSize / BitmapFont.Size;
        Vector2 size = builtSize = font.CalculateSize(lines, renderSize), corner = UpperLeft(size);
        s_vertices.Clear();
        s_uvs.Clear();
        s_gradientUvs.Clear();
        for (int row = 0; row < lines.Length; row++)
        {
            string line = lines[row];
            // Lines align as the anchor does: with a widest line of 6, a centred one of 4 starts 1
            // further right.
            Vector2 pen = corner + new Vector2((size.x - font.CalculateSize(line, renderSize).x) * AnchorShare.x, -row * renderSize.y);
            for (int i = 0; i < line.Length; pen.x += font.AdvanceAt(line, i++) * scale.x)
                AddGlyph(font, font.GetBitmapChar(line[i]), pen, scale);
        }

        Mesh mesh = CachedRenderer.sharedMesh = m_mesh ??= new Mesh { name = name, dynamic = true };
        // Must be compared before the new vertices go in. The indices depend on the number of
        // quads alone, so a text of equal length keeps them.
        if (mesh.vertices.Length != s_vertices.Count)
            mesh.SetTriangles(QuadTriangles(s_vertices.Count / s_corners.Length), 0);
        mesh.vertices = Refill(mesh.vertices, s_vertices);
        mesh.uvs = Refill(mesh.uvs, s_uvs);
        mesh.uvs2 = Refill(mesh.uvs2, s_gradientUvs);
    }
}
