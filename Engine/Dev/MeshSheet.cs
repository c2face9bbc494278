/*
 * Lays out a contact sheet in the scene. Show picks the meshes, sets them in a row far apart and
 * divides the screen into a grid; View gives each a camera, placed by the mesh's bounds, and a
 * caption. The cameras share one direction and the light is turned with it, so a mesh is lit from
 * the same side of the picture whatever the look.
 */
namespace Engine;

/// <summary>Shows meshes side by side, each in a view of its own.</summary>
public static class MeshSheet
{
    private const float FIELD_OF_VIEW = 24, APART = 500;

    /// <summary>
    /// <c>--meshes WORD…</c>: all whose path holds one of the words. Also <c>--material NAME</c> and <c>--look X Y Z</c>.
    /// </summary>
    [DevSwitch("meshes")]
    private static void Show(string[] words)
    {
        Mesh[] meshes = [.. Assets.Paths(AssetKind.Mesh).Where(path => words.Any(path.Contains)).Select(Assets.Find<Mesh>).OfType<Mesh>()];
        if (meshes.Length == 0)
            throw new ScriptException($"No mesh has \"{string.Join("\" or \"", words)}\" in its path");

        Material? material = Assets.Find<Material>(Switches.Value("material") ?? "hull");
        string look = Switches.Has("look") ? string.Join(' ', Switches.Values("look")) : "-0.8 -0.62 -0.72";
        Vector3 direction = ((Vector3)new ValueParser().Parse(look, typeof(Vector3))!).normalized;
        Shader.SetGlobal("_GlobalLightDir", Quaternion.LookRotation(direction) * new Vector3(-0.5f, 0.6f, -0.6f));

        // Five meshes give 3 columns and 2 rows. Mesh 4 then falls in column 1 of row 1, at x =
        // 1/3 and y = 0: rows count from the top, viewports from the bottom.
        int columns = (int)MathF.Ceiling(MathF.Sqrt(meshes.Length));
        var cell = new Vector2(1f / columns, 1 / MathF.Ceiling(meshes.Length / (float)columns));
        for (int i = 0; i < meshes.Length; i++)
        {
            MeshRenderer renderer = new SceneObject(meshes[i].name).Add<MeshRenderer>();
            renderer.sharedMesh = meshes[i];
            renderer.sharedMaterial = material;
            renderer.transform.position = Vector3.right * (i * APART);
            View(renderer, new Rect(new Vector2(i % columns * cell.x, 1 - (i / columns + 1) * cell.y), cell), direction);
        }
    }

    private static void View(MeshRenderer subject, Rect viewport, Vector3 direction)
    {
        Camera camera = new SceneObject("view").Add<Camera>();
        // At the depth of the centre, half the view angle spans 0.72 of the length of the extents:
        // for a length of 10 the distance is 7.2 / tan 12°, about 33.9.
        float distance = subject.bounds.extents.length * 0.72f / MathF.Tan(FIELD_OF_VIEW / 2 * Mathf.DEG_TO_RAD);
        camera.viewport = viewport;
        camera.fieldOfView = FIELD_OF_VIEW;
        camera.far = distance * 2;
        camera.glow = 0.65f;
        camera.background = new Color(0.05f, 0.07f, 0.13f);
        camera.transform.forward = direction;
        camera.transform.position = subject.bounds.center - direction * distance;

        string caption = $"{subject.name}, {subject.sharedMesh!.GetTriangles(0).Length / 3} triangles";
        // The rectangle is read at each drawing, so the caption follows a change of window size.
        Dev.overlay += () =>
            Dev.Text(camera.pixelRect with { x = camera.pixelRect.x + 8, y = Screen.height - camera.pixelRect.yMin - 24 }, caption);
    }
}
