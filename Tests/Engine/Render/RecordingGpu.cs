/*
 * Takes the place of the graphics card in tests: resources are kept as byte arrays in a
 * dictionary, and each draw is resolved at once into a self-contained Call that a test can
 * inspect. Install makes it the current backend and Frame runs one engine step, during which the
 * engine's requests arrive here and fill the lists. Begin has to come before Draw, because the
 * target it stores decides the width recorded with each call.
 */
using System.Runtime.InteropServices;

namespace Tests;

/// <summary>A graphics card that writes down what it is asked to draw.</summary>
public sealed class RecordingGpu : IGpu
{
    private readonly Dictionary<int, (GpuDesc Desc, byte[] Data)> m_things = [];
    /// <summary>
    /// Handles count up from 1 and are not reused after Free, so drawing with a freed handle throws
    /// at the lookup instead of reaching another resource.
    /// </summary>
    private int m_lastHandle, m_target;

    /// <summary>Since the last <see cref="Frame"/> began.</summary>
    public List<Call> Calls { get; } = [];

    /// <summary>
    /// Frame does not clear this list, so a test that wants the updates of certain frames clears it
    /// beforehand.
    /// </summary>
    public List<(int Offset, int Length)> Updates { get; } = [];

    /// <summary>For each copy of a target in this frame, the number of calls before it.</summary>
    public List<int> CopiesAfter { get; } = [];

    public bool software { get; set; }
    public int Alive => m_things.Count;
    public GpuKind? Refuses { get; init; }

    public static RecordingGpu Install()
    {
        var gpu = new RecordingGpu();
        Backend.Use(new NullWindow(1280, 720), gpu, new NullSpeaker());
        Screen.antiAliasing = 1;
        return gpu;
    }

    public List<Call> Frame(float seconds = 1 / 60f)
    {
        Calls.Clear();
        CopiesAfter.Clear();
        App.Step(seconds);
        return Calls;
    }

    public GpuDesc Described(int handle) => m_things[handle].Desc;

    public int Create(GpuKind kind, in GpuDesc desc, ReadOnlySpan<byte> data)
    {
        // While Refuses is null this comparison is false for each kind, so nothing is refused.
        if (kind == Refuses)
            throw new GpuException("refused");
        m_things[++m_lastHandle] = (desc, data.ToArray());
        return m_lastHandle;
    }

    public void Update(int handle, int offset, ReadOnlySpan<byte> data)
    {
        m_things[handle] = (m_things[handle].Desc, data.ToArray());
        Updates.Add((offset, data.Length));
    }

    public void Free(int handle) => m_things.Remove(handle);

    public void Begin(int target, Rect viewport, ClearMode clear, Color color) => m_target = target;

    public void Draw(in DrawItem item)
    {
        GpuDesc program = m_things[item.program].Desc;
        var values = new Dictionary<string, float[]>();
        int offset = 0;
        // The values arrive as one run of floats in the order of the program's uniforms: a uniform
        // of one float followed by one of four is cut out at 0 and then at 1 to 4.
        foreach (Uniform uniform in program.uniforms!)
        {
            values[uniform.name] = item.values.Slice(offset, uniform.floats).ToArray();
            offset += uniform.floats;
        }
        Vertex[] vertices = MemoryMarshal.Cast<byte, Vertex>(m_things[item.vertices].Data).ToArray();
        int[] indices = MemoryMarshal.Cast<byte, int>(m_things[item.indices].Data).Slice(item.firstIndex, item.indexCount).ToArray();
        int width = m_target == IGpu.WINDOW ? 0 : m_things[m_target].Desc.width;
        // Distinct yields each index at its first use, so a quad drawn with 0 1 2 0 2 3 is
        // recorded as four vertices; an index beyond the vertices throws here.
        Calls.Add(new Call(width, program.fragmentSource!, item.state, values, [.. indices.Distinct().Select(index => vertices[index])]));
    }

    public void Copy(int from, int width, int height, int to) => CopiesAfter.Add(Calls.Count);

    public Picture32 Read(int target, int width, int height) => new(width, height);

    /// <param name="TargetWidth">0 for the window.</param>
    public sealed record Call(int TargetWidth, string Source, RenderState State, Dictionary<string, float[]> Values, Vertex[] Vertices);
}
