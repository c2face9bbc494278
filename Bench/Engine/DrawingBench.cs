/*
 * Times the same scene drawn by the bare library and by the engine. Run starts the engine without
 * a window first, because both sides take the hull and the glow texture from its assets. Peer then
 * measures the library in a window of its own, and if none can be opened, Run stops there.
 * Otherwise Stage builds the scene and Ours measures it in a second window, with growing effort.
 * Both sides take their positions from Place and share the constants, which keeps the figures
 * comparable.
 */
using System.Runtime.InteropServices;
using Native = Raylib_cs;
using Numeric = System.Numerics;

namespace Bench;

/// <summary>Eight hulls and 3,000 particles at 1280 × 720, by the engine and by the bare graphics library.</summary>
public sealed class DrawingBench : IBenchmark
{
    private const int HULLS = 8, SYSTEMS = 30, PARTICLES = 3000;
    private const float FIELD_OF_VIEW = 30, DISTANCE = 34, PARTICLE_SIZE = 0.3f, STEP = 1 / 60f;

    public string Name => "Drawing";

    private static Mesh Hull => Assets.Find<Mesh>("antiphon")!;
    private static Texture Glow => Assets.Find<Texture>("fx/glow")!;

    public void Run(Report report)
    {
        App.StartHeadless(typeof(GameStart).Assembly);
        GameContent.Load();
        if (!Peer(report))
            return;

        (Camera camera, List<MeshRenderer> ships) = Stage(Hull, Glow);
        FrameTimer.InWindow(report, () => Ours(report, camera, ships));
    }

    /// <summary>The bare library, in a window of its own: it expects the card in the state in which it left it.</summary>
    internal static bool Peer(Report report) => FrameTimer.InWindow(report, () => Bare(report, Hull, Glow));

    /// <summary>
    /// Spreads the places evenly over a circle of radius 6 around the origin, facing the camera.
    /// With eight, they lie 45 degrees apart: index 0 is at the top and index 4 at the bottom.
    /// </summary>
    private static Vector3 Place(int index, int of) => Quaternion.Euler(0, 0, 360f * index / of) * Vector3.up * 6;

    private static (Camera Camera, List<MeshRenderer> Ships) Stage(Mesh hull, Texture glow)
    {
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.fieldOfView = FIELD_OF_VIEW;
        camera.transform.position = Vector3.back * DISTANCE;
        var ships = Enumerable.Range(0, HULLS).Select(_ => new SceneObject("hull").Add<MeshRenderer>()).ToList();
        foreach ((int i, MeshRenderer ship) in ships.Index())
        {
            ship.sharedMesh = hull;
            ship.transform.position = Place(i, HULLS);
        }
        for (int i = 0; i < SYSTEMS; i++)
        {
            ParticleSystem system = new SceneObject("particles").Add<ParticleSystem>();
            // 3,000 / 30 gives each system a rate of 100. The division is of integers, so
            // PARTICLES should stay a multiple of SYSTEMS.
            system.rate = PARTICLES / SYSTEMS;
            system.speed = 2;
            system.size = PARTICLE_SIZE;
            system.texture = glow;
            system.transform.position = Place(i, SYSTEMS);
        }
        return (camera, ships);
    }

    private static void Ours(Report report, Camera camera, List<MeshRenderer> ships)
    {
        var unlit = new Material(Shader.Find("Engine/Flat")!) { state = new RenderState(BlendMode.None, CullMode.Back, DepthMode.Write) };
        ships.ForEach(ship => ship.sharedMaterial = unlit);
        // One sample and no glow, to match what Bare draws. The next two passes add the hull
        // shader, then samples and glow, so the difference between two rows is the price of what
        // was added.
        Screen.antiAliasing = 1;
        camera.glow = 0;
        FrameTimer.Measure(report, "the same by the engine", DrawFrame, "15 ms", "4 ms");
        Material? lit = Assets.Find<Material>("hull");
        ships.ForEach(ship => ship.sharedMaterial = lit);
        FrameTimer.Measure(report, "with the hull shader", DrawFrame, "15 ms", "4 ms");
        Screen.antiAliasing = 4;
        camera.glow = 0.65f;
        FrameTimer.Measure(report, "with four samples and glow too", DrawFrame, "33 ms", "4 ms");
    }

    private static void DrawFrame()
    {
        // A fixed step keeps the particle simulation the same however long a frame really takes.
        Time.BeginFrame(STEP);
        Rendering.Simulate();
        Rendering.Frame();
    }

    private static void Bare(Report report, Mesh hull, Texture glow)
    {
        Native.Mesh mesh = Upload(hull);
        Native.Material material = Native.Raylib.LoadMaterialDefault();
        // The library can't use the engine's texture, so the picture passes to it as a PNG in
        // memory.
        Native.Texture2D texture = Native.Raylib.LoadTextureFromImage(
            Native.Raylib.LoadImageFromMemory(".png", glow.Encode(ImageKind.Png, 0)));
        // Mirrors the camera of Stage. From a distance of 34, a view of 30 degrees reaches 34 ·
        // tan 15°, about 9.1, above and below the centre, so the circle of radius 6 fits.
        var camera = new Native.Camera3D(-Numeric.Vector3.UnitZ * DISTANCE, default, Numeric.Vector3.UnitY, FIELD_OF_VIEW, default);
        // Deals the particles out to the 30 places in turn, 100 to each, scattered around them.
        // They are computed once, so the measured frames contain drawing but no simulation.
        Numeric.Vector3[] points = Enumerable.Range(0, PARTICLES).Select(i => Numerics(Place(i % SYSTEMS, SYSTEMS) + Rng.InSphere() * 2))
            .ToArray();
        FrameTimer.Measure(report, $"{HULLS} unlit hulls, {PARTICLES} resting particles by the bare library", () =>
        {
            Native.Raylib.ClearBackground(Native.Color.Black);
            Native.Raylib.BeginMode3D(camera);
            // System.Numerics keeps a translation in the last row and raylib expects it in the
            // last column, hence the transposing.
            for (int i = 0; i < HULLS; i++)
                Native.Raylib.DrawMesh(mesh, material, Numeric.Matrix4x4.Transpose(Matrix.Translate(Place(i, HULLS)).numeric));
            // Hulls still hide the particles behind them, but particles no longer hide one
            // another. As additive blending gives the same sum in any order, they need no sorting.
            Native.Rlgl.DisableDepthMask();
            Native.Raylib.BeginBlendMode(Native.BlendMode.Additive);
            foreach (Numeric.Vector3 point in points)
                Native.Raylib.DrawBillboard(camera, texture, point, PARTICLE_SIZE, Native.Color.White);
            Native.Raylib.EndBlendMode();
            // Must follow EndBlendMode, which flushes the batched billboards; they would otherwise
            // be drawn with depth writing on. Without this line the hulls of the next frame would
            // leave no depth.
            Native.Rlgl.EnableDepthMask();
            Native.Raylib.EndMode3D();
        });
    }

    private static Numeric.Vector3 Numerics(Vector3 vector) => new(vector.x, vector.y, vector.z);

    private static Native.Mesh Upload(Mesh hull)
    {
        int[] indices = hull.GetTriangles(0);
        // Three indices make a triangle. The two counts set the sizes of the buffers allocated
        // below, so they must be right before that.
        var mesh = new Native.Mesh(hull.vertices.Length, indices.Length / 3);
        mesh.AllocVertices();
        mesh.AllocColors();
        mesh.AllocIndices();
        // Views the vectors as a flat run of floats, three to a vertex, which is the layout of the
        // library's buffer.
        MemoryMarshal.Cast<Vector3, float>(hull.vertices).CopyTo(mesh.VerticesAs<float>());
        hull.colors.CopyTo(mesh.ColorsAs<Color32>());
        // The library takes 16-bit indices. The cast is unchecked, so a hull of more than 65,536
        // vertices would wrap to wrong ones without an error.
        Array.ConvertAll(indices, index => (ushort)index).CopyTo(mesh.IndicesAs<ushort>());
        Native.Raylib.UploadMesh(ref mesh, false);
        return mesh;
    }
}
