/*
 * Compiles two shaders into a program and feeds it uniform values from one flat run of floats. The
 * constructor looks up each uniform's place and ties texture uniforms to slots; after that, Send
 * compares every value with a copy of what was sent before. The program must be in use when Send
 * is called, since OpenGL writes uniforms to the current one.
 */
using System.Text;

namespace Engine;

/// <summary>A linked program. It remembers its values and sends only those that changed.</summary>
internal sealed unsafe class GlProgram : GlResource
{
    private const int LOG_BYTES = 2048;

    private readonly Uniform[] m_uniforms;
    private readonly int[] m_places;
    /// <summary>
    /// Starts as zeros, like uniforms without an initial value of their own after linking, so a
    /// first value of zero need not be sent.
    /// </summary>
    private readonly float[] m_sent;

    public GlProgram(in GpuDesc desc)
    {
        try
        {
            Attach(GL.VERTEX_SHADER, desc.vertexSource!);
            Attach(GL.FRAGMENT_SHADER, desc.fragmentSource!);
            GL.LinkProgram(name);
            Check(name, GL.LINK_STATUS, GL.GetProgramiv, GL.GetProgramInfoLog);
        }
        catch (GpuException)
        {
            // The caller never receives the object when a constructor throws, so the program has
            // to be deleted here.
            Dispose();
            throw;
        }

        m_uniforms = desc.uniforms ?? [];
        m_places = Array.ConvertAll(m_uniforms, Place);
        m_sent = new float[m_uniforms.Sum(uniform => uniform.floats)];
        GL.UseProgram(name);
        for (int i = 0, slot = 0; i < m_uniforms.Length; i++)
        {
            // A uniform without floats is a texture. Slots count up in the order of the list: with
            // sizes 16, 0, 4, 0 the textures get slots 0 and 1, and a draw must list its textures
            // in that order.
            if (m_uniforms[i].floats == 0)
                GL.Uniform1i(m_places[i], slot++);
        }
    }

    public uint name { get; } = GL.CreateProgram();

    public void Send(ReadOnlySpan<float> values)
    {
        // Values lie packed in the order of the uniforms: after one of 16 floats, the next starts
        // at 16. Too short a run throws in Slice.
        for (int i = 0, offset = 0; i < m_uniforms.Length; offset += m_uniforms[i++].floats)
        {
            ReadOnlySpan<float> value = values.Slice(offset, m_uniforms[i].floats);
            Span<float> sent = m_sent.AsSpan(offset, value.Length);
            // A place is -1 when the linked program has no such active uniform.
            if (m_places[i] < 0 || value.SequenceEqual(sent))
                continue;

            value.CopyTo(sent);
            fixed (float* numbers = value)
                Send(m_places[i], m_uniforms[i].kind, numbers);
        }
    }

    public override void Dispose() => GL.DeleteProgram(name);

    private static void Send(int place, UniformKind kind, float* numbers)
    {
        if (kind == UniformKind.Mat4)
        {
            GL.UniformMatrix4fv(place, 1, 0, numbers);
            return;
        }

        delegate* unmanaged<int, int, float*, void> send = kind switch
        {
            UniformKind.Float => GL.Uniform1fv,
            UniformKind.Vec2 => GL.Uniform2fv,
            UniformKind.Vec3 => GL.Uniform3fv,
            _ => GL.Uniform4fv,
        };
        send(place, 1, numbers);
    }

    private int Place(Uniform uniform)
    {
        fixed (byte* text = Encoding.UTF8.GetBytes(uniform.name + "\0"))
            return GL.GetUniformLocation(name, text);
    }

    private void Attach(uint stage, string source)
    {
        uint shader = GL.CreateShader(stage);
        fixed (byte* text = Encoding.UTF8.GetBytes(source + "\0"))
            GL.ShaderSource(shader, 1, &text, null);
        GL.CompileShader(shader);
        GL.AttachShader(name, shader);
        GL.DeleteShader(shader); // an attached shader lives as long as its program
        // Checked only now, when the program already owns the shader, so that deleting the program
        // after a failure removes both.
        Check(shader, GL.COMPILE_STATUS, GL.GetShaderiv, GL.GetShaderInfoLog);
    }

    private static void Check(
        uint subject, uint status, delegate* unmanaged<uint, uint, int*, void> ask, delegate* unmanaged<uint, int, int*,
            byte*, void> readLog)
    {
        int good, length;
        ask(subject, status, &good);
        if (good != 0)
            return;

        byte* log = stackalloc byte[LOG_BYTES];
        // OpenGL cuts a longer log to fit and reports the length without the closing zero.
        readLog(subject, LOG_BYTES, &length, log);
        throw new GpuException(Encoding.UTF8.GetString(log, length).Trim());
    }
}
