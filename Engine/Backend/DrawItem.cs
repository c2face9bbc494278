namespace Engine;

/// <summary>One draw call, complete: nothing is left over from the one before.</summary>
public readonly ref struct DrawItem
{
    public const int MAX_TEXTURES = 8;

    public int program { get; init; }
    public int vertices { get; init; }
    public int indices { get; init; }
    public int firstIndex { get; init; }
    public int indexCount { get; init; }
    public RenderState state { get; init; }

    /// <summary>The numbers of the program's uniforms, one after the other in the order they were declared.</summary>
    public ReadOnlySpan<float> values { get; init; }

    /// <summary>The handles for the program's samplers, in the order they were declared.</summary>
    public ReadOnlySpan<int> textures { get; init; }
}

public readonly record struct RenderState(BlendMode blend, CullMode cull, DepthMode depth);

/// <summary>How a colour joins the picture. With <see cref="Premultiplied"/>, alpha 0 adds light and alpha 1 covers.</summary>
public enum BlendMode { None, Alpha, Add, Premultiplied, Multiply }

/// <summary>Which faces are left out. A face is in front when its corners run clockwise.</summary>
public enum CullMode { Back, Front, None }

public enum DepthMode { Write, Test, None }

public enum UniformKind { Float, Vec2, Vec3, Vec4, Mat4, Sampler2D, SamplerCube }

/// <summary>A value that a program reads.</summary>
public readonly record struct Uniform(string name, UniformKind kind)
{
    public int floats => kind switch
    {
        UniformKind.Mat4 => 16,
        UniformKind.Sampler2D or UniformKind.SamplerCube => 0,
        _ => (int)kind + 1,
    };
}
