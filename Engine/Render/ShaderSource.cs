/*
 * Splits the text of a shader into settings, shared GLSL and two stages, and assembles the sources
 * for a set of keywords. The constructor does the parsing: lines before the first stage marker go
 * through ReadHeader, and what that doesn't recognise is kept as GLSL. It then collects the
 * uniforms from the whole text and completes the defaults. Describe only reads the stored parts,
 * so it can be called again for each variant. Line numbers are carried into the GLSL, so that
 * compile errors point into the shader text.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>A shader file taken apart: header lines, GLSL for both stages, then the parts after "#vertex" and "#fragment".</summary>
internal sealed partial class ShaderSource
{
    /// <summary>
    /// The blank last line ends the string with a line break, so that a uniform on the first line
    /// of a shader's text still matches UniformLine.
    /// </summary>
    private const string GIVEN = """
        uniform mat4 e_World;
        uniform mat4 e_ViewProjection;
        uniform vec3 e_Camera;
        uniform float e_Time;

        """;

    /// <summary>
    /// The locations follow the order of the fields in Vertex. The line break at the end lets the
    /// "#line" that comes next begin its own line.
    /// </summary>
    private const string ATTRIBUTES = """
        layout(location = 0) in vec3 a_Position;
        layout(location = 1) in vec3 a_Normal;
        layout(location = 2) in vec2 a_Uv;
        layout(location = 3) in vec2 a_Uv2;
        layout(location = 4) in vec4 a_Color;

        """;

    private readonly StringBuilder m_shared = new(), m_vertex = new(), m_fragment = new();

    /// <exception cref="InvalidDataException">The message begins with the line of the fault, where there is one.</exception>
    public ShaderSource(string text)
    {
        StringBuilder part = m_shared;
        int number = 0;
        foreach (string line in text.ReplaceLineEndings("\n").Split('\n'))
        {
            number++;
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words is ["#vertex"] or ["#fragment"])
                part = (words[0] == "#vertex" ? m_vertex : m_fragment).Append($"#line {number + 1}\n");
            else
                part.Append(part == m_shared && ReadHeader(words, number) ? "" : line).Append('\n');
        }
        // A marker adds its "#line" even when nothing follows it, so a length of 0 means that the
        // marker is missing.
        if (name == "" || m_vertex.Length == 0 || m_fragment.Length == 0)
            throw new InvalidDataException("a shader needs a \"name\" line, a \"#vertex\" part and a \"#fragment\" part");

        // The whole text is searched, so a uniform inside an #ifdef is listed for every variant.
        // One that both stages declare is kept once, with the kind found first.
        uniforms = [.. UniformLine().Matches(GIVEN + text).SelectMany(Declared).DistinctBy(uniform => uniform.name)];
        ids = Array.ConvertAll(uniforms, uniform => ShaderValues.Id(uniform.name));
        showsFires = ids.Contains(ShaderValues.Id(Light.FIRE_0));
        // Runs after the header is read, so that a property line for such a uniform wins over (1,
        // 1, 0, 0).
        foreach (Uniform uniform in uniforms.Where(uniform => uniform.name.EndsWith("_ST")
            && !defaults.TryGet(ShaderValues.Id(uniform.name), out _)))
            defaults.Set(uniform.name, new Vector4(1, 1, 0, 0));
    }

    public string name { get; private set; } = "";
    public int queue { get; private set; } = Material.OPAQUE_QUEUE;
    public RenderState state { get; private set; }
    public Uniform[] uniforms { get; }

    /// <summary>The <see cref="ShaderValues.Id"/> of each uniform.</summary>
    public int[] ids { get; }

    /// <summary>Whether it has a variant for what a fire lights.</summary>
    public bool showsFires { get; }

    public ShaderValues defaults { get; } = new();

    /// <summary>Defaults that name a texture, by the id of their sampler.</summary>
    public Dictionary<int, string> defaultTextures { get; } = [];

    /// <summary>One to four numbers, or a colour.</summary>
    public static bool TryParseVector(ReadOnlySpan<string> words, out Vector4 vector)
    {
        vector = default;
        if (words is [['#', ..] hex] && Color.TryParse(hex, out Color color))
        {
            vector = color;
            return true;
        }
        // Components without a word stay 0: "0.5 2" gives (0.5, 2, 0, 0). A fifth word or one that
        // is no number fails, and the vector may then be partly filled.
        for (int i = 0; i < words.Length; i++)
        {
            if (i > 3 || !float.TryParse(words[i], CultureInfo.InvariantCulture, out float number))
                return false;
            vector[i] = number;
        }
        return words.Length > 0;
    }

    /// <summary>
    /// The version has to come first and the defines before the code that tests them. "varying " in
    /// the shared part becomes "out " for the vertex stage and "in " for the fragment stage, so one
    /// declaration serves both.
    /// </summary>
    public GpuDesc Describe(IEnumerable<string> keywords)
    {
        string head = "#version 330\n" + string.Concat(keywords.Select(keyword => $"#define {keyword}\n")) + GIVEN;
        string shared = "#line 1\n" + m_shared;
        return new GpuDesc
        {
            vertexSource = head + ATTRIBUTES + shared.Replace("varying ", "out ") + m_vertex,
            fragmentSource = head + "out vec4 o_Color;\n" + shared.Replace("varying ", "in ") + m_fragment,
            uniforms = uniforms,
        };
    }

    /// <summary>
    /// Group 1 is the type, group 2 everything up to the semicolon, so "uniform vec2 a, b;" gives
    /// two uniforms of one kind.
    /// </summary>
    [GeneratedRegex(@"^\s*uniform\s+(\w+)\s+([^;]+);", RegexOptions.Multiline)]
    private static partial Regex UniformLine();

    private static IEnumerable<Uniform> Declared(Match line)
    {
        if (!Enum.TryParse<UniformKind>(line.Groups[1].Value, ignoreCase: true, out UniformKind kind) || line.Value.Contains('['))
            throw new InvalidDataException(
                $"\"{line.Value.Trim()}\": uniforms are single values of type float, vec2 to vec4, mat4 or a sampler");
        return line.Groups[2].Value.Split(',', StringSplitOptions.TrimEntries).Select(name => new Uniform(name, kind));
    }

    private static T Choice<T>(string word, int line) where T : struct, Enum =>
        Enum.TryParse<T>(word, ignoreCase: true, out T value)
            ? value
            : throw new InvalidDataException(
                $"line {line}: \"{word}\" is none of {string.Join(", ", Enum.GetNames<T>()).ToLowerInvariant()}");

    /// <summary>
    /// Returns false for a line that is not a setting, which the constructor then keeps as GLSL.
    /// The number of words must fit as well. A repeated setting replaces the earlier one.
    /// </summary>
    private bool ReadHeader(string[] words, int line)
    {
        switch (words)
        {
            case ["name", .. var rest]:
                name = string.Join(' ', rest);
                return true;
            case ["queue", var word]:
                queue = int.TryParse(word, out int number) ? number
                    : throw new InvalidDataException($"line {line}: the queue is a whole number");
                return true;
            case ["blend", var word]:
                state = state with { blend = Choice<BlendMode>(word, line) };
                return true;
            case ["cull", var word]:
                state = state with { cull = Choice<CullMode>(word, line) };
                return true;
            case ["depth", var word]:
                state = state with { depth = Choice<DepthMode>(word, line) };
                return true;
            case ["property", var property, .. var value]:
                // Numbers and colours are tried first; only a single word that is neither counts
                // as a texture, such as "white". Shader.DefaultTexture looks it up later.
                if (TryParseVector(value, out Vector4 vector))
                    defaults.Set(property, vector);
                else if (value is [var texture])
                    defaultTextures[ShaderValues.Id(property)] = texture;
                else
                    throw new InvalidDataException($"line {line}: {property} needs up to four numbers, a colour or a texture");
                return true;
            default:
                return false;
        }
    }
}
