/*
 * Carries out draw calls on OpenGL objects that callers know only by integer handles, which index
 * one shared list. Create and Free manage that list; Begin chooses a target, and later draws land
 * there until the next Begin. Draw skips a program, texture or state that it remembers as already
 * set. Objects bind themselves while they are made or filled, so Create, Update and Free drop the
 * remembered program and textures, and the methods that move the framebuffer binding put the
 * current target back.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The graphics card through OpenGL 3.3.</summary>
internal sealed unsafe class GlGpu : IGpu
{
    // A software driver fills no pixel until it is told to. Told in between, it fills them on other cores while the next vertices are
    // shaded; told more often than this, its threads lose more by waiting for each other.
    private const int INDICES_PER_FLUSH = 50_000;

    // A software driver has this many or one. Whoever asks for fewer wants to save time, and must not be rounded up.
    private const int SOFTWARE_SAMPLES = 4;

    private static readonly string[] s_softwareDrivers = ["llvmpipe", "softpipe", "Software", "Basic Render"];

    /// <summary>
    /// Index 0 stays null, so handle 0 finds no target and leads to framebuffer 0, and the first
    /// handle given out is 1.
    /// </summary>
    private readonly List<GlResource?> m_resources = [null];
    private readonly Stack<int> m_freeHandles = [];
    /// <summary>
    /// The handle last bound in each slot; 0 means unknown, which no stored texture's handle can
    /// equal.
    /// </summary>
    private readonly int[] m_boundTextures = new int[DrawItem.MAX_TEXTURES];
    private GlTarget? m_target;
    private GlProgram? m_program;
    /// <summary>
    /// Null means unknown and makes the next Draw apply its state in full.
    /// </summary>
    private RenderState? m_state;
    private int m_unflushedIndices;

    public GlGpu()
    {
        GL.FrontFace(GL.CW);
        GL.DepthFunc(GL.LEQUAL);
        GL.Enable(GL.CUBE_MAP_SEAMLESS);
        // The search is case-sensitive, and a missing renderer name counts as hardware.
        software = s_softwareDrivers.Any((Marshal.PtrToStringUTF8(GL.GetString(GL.RENDERER)) ?? "").Contains);
    }

    public bool software { get; }

    public int Create(GpuKind kind, in GpuDesc desc, ReadOnlySpan<byte> data)
    {
        try
        {
            // On a software driver a target asked for with 2 samples gets 1, while one asked for
            // with 4 or more keeps its number.
            return Store(kind switch
            {
                GpuKind.Vertices or GpuKind.Indices => new GlBuffer(kind == GpuKind.Vertices, data),
                GpuKind.Texture or GpuKind.Cube => new GlTexture(kind == GpuKind.Cube, desc, data),
                GpuKind.Target => new GlTarget(software && desc.samples < SOFTWARE_SAMPLES ? desc with { samples = 1 } : desc),
                _ => new GlProgram(desc),
            });
        }
        finally
        {
            // This runs even when a constructor throws, since it may already have bound a texture,
            // program or framebuffer of its own.
            ForgetBindings();
            if (kind == GpuKind.Target)
                BindTarget();
        }
    }

    public void Update(int handle, int offset, ReadOnlySpan<byte> data)
    {
        m_resources[handle]!.Update(offset, data);
        ForgetBindings();
    }

    public void Free(int handle)
    {
        GlResource resource = m_resources[handle]!;
        resource.Dispose();
        // Without this, the next BindTarget would bind a deleted framebuffer; with null it binds
        // the window.
        if (resource == m_target)
            m_target = null;
        m_resources[handle] = null;
        m_freeHandles.Push(handle);
        // The next Create may hand out this number again, and a remembered binding would then pass
        // for the new texture.
        ForgetBindings();
    }

    public void Begin(int target, Rect viewport, ClearMode clear, Color color)
    {
        m_target = (GlTarget?)m_resources[target];
        m_target?.MarkDrawn();
        m_unflushedIndices = 0;
        BindTarget();
        GL.Viewport((int)viewport.x, (int)viewport.y, (int)viewport.width, (int)viewport.height);
        if (clear == ClearMode.Nothing)
            return;

        // The depth mask set below no longer matches the remembered state, so the next Draw must
        // apply its own again.
        m_state = null;
        // A clear obeys the depth mask: if the last draw had switched writing off, the old depth
        // would survive.
        GL.DepthMask(1);
        // A clear ignores the viewport, so only the scissor keeps it inside the given part.
        GL.Enable(GL.SCISSOR_TEST);
        GL.Scissor((int)viewport.x, (int)viewport.y, (int)viewport.width, (int)viewport.height);
        GL.ClearColor(color.r, color.g, color.b, color.a);
        GL.Clear(clear == ClearMode.Color ? GL.COLOR_BIT | GL.DEPTH_BIT : GL.DEPTH_BIT);
        GL.Disable(GL.SCISSOR_TEST);
    }

    public void Draw(in DrawItem item)
    {
        var program = (GlProgram)m_resources[item.program]!;
        if (program != m_program)
            GL.UseProgram((m_program = program).name);
        // Uniforms go to the program in use, so this has to follow UseProgram.
        program.Send(item.values);
        for (int slot = 0; slot < item.textures.Length; slot++)
            BindTexture(slot, item.textures[slot]);
        if (item.state != m_state)
            Apply(item.state);

        // The index buffer binding is stored in the vertex array, so the vertex array must be
        // bound first.
        GL.BindVertexArray(((GlBuffer)m_resources[item.vertices]!).layout);
        GL.BindBuffer(GL.ELEMENT_ARRAY_BUFFER, ((GlBuffer)m_resources[item.indices]!).name);
        GL.DrawElements(GL.TRIANGLES, item.indexCount, GL.UNSIGNED_INT, item.firstIndex * sizeof(int));
        m_unflushedIndices += item.indexCount;
        // Three draws of 20,000 indices reach 60,000, so the third one flushes and counting starts
        // again at 0.
        if (software && m_unflushedIndices >= INDICES_PER_FLUSH)
        {
            GL.Flush();
            m_unflushedIndices = 0;
        }
    }

    public void Copy(int from, int width, int height, int to)
    {
        var source = (GlTarget?)m_resources[from];
        var copy = (GlTarget)m_resources[to]!;
        // Samples must be merged first, because a blit from a multisampled surface can't scale.
        source?.Merge();
        GL.BindFramebuffer(GL.READ_FRAMEBUFFER, source?.merged ?? 0);
        // The result goes straight into the texture of the receiving target, past its multisampled
        // surface.
        GL.BindFramebuffer(GL.DRAW_FRAMEBUFFER, copy.merged);
        GL.BlitFramebuffer(0, 0, width, height, 0, 0, copy.width, copy.height, GL.COLOR_BIT, GL.LINEAR);
        BindTarget();
    }

    public Picture32 Read(int target, int width, int height)
    {
        var source = (GlTarget?)m_resources[target];
        source?.Merge();
        var picture = new Picture32(width, height);
        GL.BindFramebuffer(GL.READ_FRAMEBUFFER, source?.merged ?? 0);
        fixed (byte* bytes = picture.bytes)
            GL.ReadPixels(0, 0, width, height, GL.RGBA, GL.UNSIGNED_BYTE, bytes);
        BindTarget();
        // OpenGL delivers the bottom row first.
        picture.FlipRows();
        return picture;
    }

    private int Store(GlResource resource)
    {
        // Freed handles are used again before the list grows.
        if (!m_freeHandles.TryPop(out int handle))
        {
            handle = m_resources.Count;
            m_resources.Add(null);
        }
        m_resources[handle] = resource;
        return handle;
    }

    private void ForgetBindings()
    {
        m_program = null;
        Array.Clear(m_boundTextures);
    }

    private void BindTarget() => GL.BindFramebuffer(GL.FRAMEBUFFER, m_target?.surface ?? 0);

    private void BindTexture(int slot, int handle)
    {
        var texture = (GlTexture)m_resources[handle]!;
        // This comes before the check of the slot: a texture that is still bound may have been
        // drawn into since, and would show its old content. Merging moves the framebuffer binding,
        // which has to return before the draw.
        if (texture is GlTarget target && target.Merge())
            BindTarget();
        if (m_boundTextures[slot] == handle)
            return;

        m_boundTextures[slot] = handle;
        GL.ActiveTexture(GL.TEXTURE0 + (uint)slot);
        GL.BindTexture(texture.kind, texture.name);
    }

    private void Apply(RenderState state)
    {
        m_state = state;
        Switch(GL.CULL_FACE, state.cull != CullMode.None);
        GL.CullFace(state.cull == CullMode.Front ? GL.FRONT : GL.BACK);
        Switch(GL.DEPTH_TEST, state.depth != DepthMode.None);
        GL.DepthMask(state.depth == DepthMode.Write ? (byte)1 : (byte)0);
        Switch(GL.BLEND, state.blend != BlendMode.None);

        // Alpha accumulates as coverage, so that a target can be laid over something else afterwards.
        (uint source, uint destination, uint sourceAlpha, uint destinationAlpha) = state.blend switch
        {
            BlendMode.Alpha => (GL.SRC_ALPHA, GL.ONE_MINUS_SRC_ALPHA, GL.ONE, GL.ONE_MINUS_SRC_ALPHA),
            BlendMode.Add => (GL.SRC_ALPHA, GL.ONE, GL.ZERO, GL.ONE),
            BlendMode.Multiply => (GL.DST_COLOR, GL.ZERO, GL.ZERO, GL.ONE),
            _ => (GL.ONE, GL.ONE_MINUS_SRC_ALPHA, GL.ONE, GL.ONE_MINUS_SRC_ALPHA),
        };
        // Over a target alpha of 0.5, an Alpha draw of 0.5 gives 0.5 + 0.5 * 0.5 = 0.75. Add and
        // Multiply leave the target's alpha as it is. The last case expects colours already
        // multiplied by their alpha; for None it has no effect, as blending is off.
        GL.BlendFuncSeparate(source, destination, sourceAlpha, destinationAlpha);
    }

    private static void Switch(uint feature, bool on) => (on ? GL.Enable : GL.Disable)(feature);
}
