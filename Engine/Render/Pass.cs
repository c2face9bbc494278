/*
 * Turns meshes, quad buffers and whole-viewport fills into single draw items for the graphics
 * backend. Fill and the public Draw overloads upload the buffers, settle the render state and hand
 * on to the private Draw, which picks the shader program and packs its values. A draw item names
 * no target, so Begin has to come first. The packing arrays are static and overwritten by each
 * draw, so draws must not overlap.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A view on a part of a target. It turns geometry and a material into a <see cref="DrawItem"/>.</summary>
internal readonly record struct Pass(RenderTexture? target, Rect viewport, Matrix viewProjection, Vector3 eye)
{
    /// <summary>
    /// Room for one draw's uniforms. Even the last small one is written as a whole Vector4, and
    /// running out of room throws.
    /// </summary>
    private const int MAX_FLOATS = 512;

    private static readonly int s_world = ShaderValues.Id("e_World"), s_camera = ShaderValues.Id("e_Camera");
    private static readonly float[] s_floats = new float[MAX_FLOATS];
    private static readonly int[] s_textures = new int[DrawItem.MAX_TEXTURES];
    private static readonly QuadBuffer s_cover = Cover();

    /// <summary>All of a target, or of the window, in pixels from the bottom left.</summary>
    public static Pass Whole(RenderTexture? target)
    {
        var area = new Rect(0, 0, target?.width ?? Screen.width, target?.height ?? Screen.height);
        // Scales pixels to clip space, then shifts: at a width of 800, x = 0 gives -1, 400 gives 0
        // and 800 gives 1. Depth 0 to 10,000 becomes 0 to 1.
        var toClip = Matrix.TRS(new Vector3(-1, -1, 0), Quaternion.identity, new Vector3(2 / area.width, 2 / area.height, 1 / 10_000f));
        return new Pass(target, area, toClip, default);
    }

    public void Begin(ClearMode clear = ClearMode.Nothing, Color color = default)
    {
        if (!Backend.headless)
            Backend.gpu.Begin(target?.Upload() ?? IGpu.WINDOW, viewport, clear, color);
    }

    /// <summary>Fills the viewport, over whatever is there; the texture coordinates run from 0 to 1.</summary>
    public void Fill(Material material, ShaderValues? values = null)
    {
        if (Backend.headless)
            return;

        // The cover's corners are already in clip space, hence the identity matrices; its one quad
        // is six indices.
        RenderState state = StateOf(material) with { cull = CullMode.None, depth = DepthMode.None };
        (this with { viewProjection = Matrix.identity }).Draw(s_cover.Upload(), 0, 6, material, Matrix.identity, values, state);
    }

    public void Draw(QuadBuffer quads, int first, int count, Material material, in Matrix world, ShaderValues? values = null)
    {
        // Quads take six indices each: first 2 and count 3 draw 18 indices from index 12. A range
        // past the end is skipped whole, without an error.
        if (count > 0 && first + count <= quads.count && !Backend.headless)
            Draw(quads.Upload(), first * 6, count * 6, material, world, values, StateOf(material, world));
    }

    public void Draw(Mesh mesh, int subMesh, Material material, in Matrix world, ShaderValues? values = null)
    {
        (int first, int count) = mesh.IndexRange(subMesh);
        // An empty part returns before Upload, which throws if a triangle names a missing vertex.
        if (count > 0 && !Backend.headless)
        {
            // Most hulls lie in the reach of no fire, and the two that might shine on each pixel are a good part of its cost.
            bool byFire = material.shader.source.showsFires && Light.Reaches(mesh.bounds.Transformed(world));
            Draw(mesh.Upload(), first, count, material, world, values, StateOf(material, world), byFire);
        }
    }

    private static QuadBuffer Cover()
    {
        var quads = new QuadBuffer();
        Span<Vertex> corners = quads.Add(1);
        ReadOnlySpan<Vector2> uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        // Maps 0..1 to -1..1, so (0, 1) lands at (-1, 1).
        for (int i = 0; i < uvs.Length; i++)
            corners[i] = new Vertex(uvs[i] * 2 - Vector2.one, uvs[i], Color.white);
        return quads;
    }

    private static RenderState StateOf(Material material) => material.state ?? material.shader.source.state;

    /// <summary>A mirror image shows the other side of every triangle.</summary>
    private static RenderState StateOf(Material material, in Matrix world)
    {
        RenderState state = StateOf(material);
        // A negative determinant means mirroring, as with a scale of (-1, 1, 1).
        if (state.cull == CullMode.None || world.determinant >= 0)
            return state;
        return state with { cull = state.cull == CullMode.Back ? CullMode.Front : CullMode.Back };
    }

    /// <summary>
    /// The first block that knows the id wins: the call's values, the material, the globals, then
    /// the shader's defaults; otherwise zero.
    /// </summary>
    private static Vector4 VectorOf(int id, Material material, ShaderValues? values) =>
        values is not null && values.TryGet(id, out ShaderValues.Entry entry)
        || material.values.TryGet(id, out entry)
        || Shader.globals.TryGet(id, out entry)
        || material.shader.source.defaults.TryGet(id, out entry)
            ? entry.vector
            : default;

    private static int TextureOf(int id, UniformKind kind, Material material, ShaderValues? values)
    {
        // A destroyed texture counts as absent, so the next block gets its turn.
        Asset? asset = Living(values, id) ?? Living(material.values, id) ?? Living(Shader.globals, id)
            ?? material.shader.DefaultTexture(id);
        // A texture of the wrong type falls back like a missing one.
        return kind == UniformKind.SamplerCube ? (asset as CubeTexture ?? CubeTexture.black).Upload()
            : (asset as Texture ?? Texture.white).Upload();

        static Asset? Living(ShaderValues? block, int id) =>
            block is not null && block.TryGet(id, out ShaderValues.Entry entry) ? entry.texture.Alive() : null;
    }

    private void Draw(
        (int Vertices, int Indices) buffers, int first, int count, Material material, in Matrix world, ShaderValues? values,
            RenderState state, bool byFire = false)
    {
        int program = material.shader.Program(material.keywords, byFire);
        // Without a program nothing is drawn or counted.
        if (program == 0)
            return;

        ShaderSource source = material.shader.source;
        int floats = 0, textures = 0;
        // The offset grows by the declared size, not by what was written: a one-float uniform at 5
        // fills 5 to 8, and the next starts at 6.
        for (int i = 0; i < source.ids.Length; floats += source.uniforms[i++].floats)
        {
            int id = source.ids[i];
            UniformKind kind = source.uniforms[i].kind;
            Span<byte> room = MemoryMarshal.AsBytes(s_floats.AsSpan(floats));
            // Relies on the sampler kinds coming last in the enum; textures fill their slots in
            // declaration order.
            if (kind >= UniformKind.Sampler2D)
                s_textures[textures++] = TextureOf(id, kind, material, values);
            else if (kind == UniformKind.Mat4)
                MemoryMarshal.Write(room, id == s_world ? world : viewProjection);
            else // The next one overwrites the surplus.
                MemoryMarshal.Write(room, id == s_camera ? (Vector4)eye : VectorOf(id, material, values));
        }

        Rendering.Count(count / 3);
        Backend.gpu.Draw(new DrawItem
        {
            program = program,
            vertices = buffers.Vertices,
            indices = buffers.Indices,
            firstIndex = first,
            indexCount = count,
            state = state,
            values = s_floats.AsSpan(0, floats),
            textures = s_textures.AsSpan(0, textures),
        });
    }
}
