/*
 * Wraps framebuffers around a texture so that it can be drawn into and then read. With one sample,
 * surface and merged are the same framebuffer. With several, draws go to renderbuffers on surface;
 * MarkDrawn notes that the texture is out of date, and the next Merge resolves the samples into
 * it.
 */
namespace Engine;

/// <summary>A texture that is drawn into. With several samples the drawing goes to a second surface and is merged on demand.</summary>
internal sealed unsafe class GlTarget : GlTexture
{
    private readonly uint m_colorSamples;
    private readonly uint m_depth;
    private bool m_unmerged;

    public GlTarget(in GpuDesc desc) : base(false, desc, default)
    {
        GL.BindFramebuffer(GL.FRAMEBUFFER, merged);
        GL.FramebufferTexture2D(GL.FRAMEBUFFER, GL.COLOR_ATTACHMENT, GL.TEXTURE_2D, name, 0);
        surface = merged;

        int most;
        GL.GetIntegerv(GL.MAX_SAMPLES, &most);
        // Asking for 8 where the card has 4 gives 4; asking for 1 gives 0, which makes plain
        // storage without multisampling.
        int samples = desc.samples > 1 && most > 1 ? Math.Min(desc.samples, most) : 0;
        if (samples > 0)
        {
            surface = GL.New(GL.GenFramebuffers);
            GL.BindFramebuffer(GL.FRAMEBUFFER, surface);
            m_colorSamples = Attach(GL.COLOR_ATTACHMENT, GL.RGBA8, samples);
        }
        // Goes to whichever framebuffer was bound last, the one for drawing. Its sample count must
        // equal that of the colour, or the framebuffer is incomplete.
        if (desc.depth)
            m_depth = Attach(GL.DEPTH_ATTACHMENT, GL.DEPTH24, samples);
        if (GL.CheckFramebufferStatus(GL.FRAMEBUFFER) != GL.FRAMEBUFFER_COMPLETE)
        {
            Dispose();
            throw new GpuException($"The graphics card has no target of {width} x {height} with {desc.samples} samples.");
        }
    }

    /// <summary>Where draws go.</summary>
    public uint surface { get; }

    /// <summary>The surface that holds the texture.</summary>
    public uint merged { get; } = GL.New(GL.GenFramebuffers);

    public void MarkDrawn() => m_unmerged = surface != merged;

    /// <summary>Brings the texture up to date; true when that changed the bound surface.</summary>
    public bool Merge()
    {
        if (!m_unmerged)
            return false;

        // Further reads cost nothing until MarkDrawn is called again.
        m_unmerged = false;
        GL.BindFramebuffer(GL.READ_FRAMEBUFFER, surface);
        GL.BindFramebuffer(GL.DRAW_FRAMEBUFFER, merged);
        // Resolving samples needs equal sizes on both sides; depth is not carried over.
        GL.BlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL.COLOR_BIT, GL.NEAREST);
        return true;
    }

    public override void Dispose()
    {
        // With one sample both names are the same framebuffer, which must be freed only once.
        if (surface != merged)
            GL.Free(GL.DeleteFramebuffers, surface);
        GL.Free(GL.DeleteFramebuffers, merged);
        GL.Free(GL.DeleteRenderbuffers, m_colorSamples);
        GL.Free(GL.DeleteRenderbuffers, m_depth);
        base.Dispose();
    }

    /// <summary>
    /// Attaches to the framebuffer bound at the time, so the caller binds it first.
    /// </summary>
    private uint Attach(uint place, uint format, int samples)
    {
        uint buffer = GL.New(GL.GenRenderbuffers);
        GL.BindRenderbuffer(GL.RENDERBUFFER, buffer);
        GL.RenderbufferStorageMultisample(GL.RENDERBUFFER, samples, format, width, height);
        GL.FramebufferRenderbuffer(GL.FRAMEBUFFER, place, GL.RENDERBUFFER, buffer);
        return buffer;
    }
}
