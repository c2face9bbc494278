/*
 * Draws a scene to its target through a chain of full-picture passes. With glow, Apply extracts
 * the bright parts at a quarter of the size, shrinks them twice, adds them back upwards and lets
 * the finishing step combine the result with the scene; without glow it only copies. Every pass
 * goes through Run, which refills the one shared s_values, so passes must run one after another.
 * The smaller textures are kept between calls and refitted to the scene.
 */
namespace Engine;

/// <summary>
/// The way from a drawn scene to its picture: bright parts shine beyond their borders, highlights roll off, corners darken.
/// </summary>
internal static class LastPass
{
    private static readonly ShaderValues s_values = new();
    private static readonly Material s_bright = Step("BRIGHT", BlendMode.None);
    private static readonly Material s_shrink = Step("SPREAD", BlendMode.None);
    private static readonly Material s_grow = Step("SPREAD", BlendMode.Add);
    private static readonly Material s_finish = Step("FINISH", BlendMode.None);
    private static readonly Material s_copy = Step("COPY", BlendMode.None);
    private static RenderTexture? s_quarter, s_eighth, s_sixteenth, s_scratch;

    /// <param name="to">Null is the window.</param>
    public static void Apply(RenderTexture scene, RenderTexture? to, float glow)
    {
        // The materials outlive the call, so the keyword is set on or off each time for the one
        // about to be used.
        bool stretched = (scene.width, scene.height) != (to?.width ?? Screen.width, to?.height ?? Screen.height);
        (glow <= 0 ? s_copy : s_finish).Keyword("STRETCH", stretched);
        if (glow <= 0)
        {
            Run(s_copy, scene, to, 1);
            return;
        }

        // Whole-number division: a scene of 1920 x 1080 gives 480 x 270, 240 x 135 and 120 x 67.
        var quarter = RenderTexture.Fit(ref s_quarter, scene.width / 4, scene.height / 4);
        var eighth = RenderTexture.Fit(ref s_eighth, scene.width / 8, scene.height / 8);
        var sixteenth = RenderTexture.Fit(ref s_sixteenth, scene.width / 16, scene.height / 16);
        Run(s_bright, scene, quarter, 1);
        Run(s_shrink, quarter, eighth, 1);
        Run(s_shrink, eighth, sixteenth, 1);
        // Blends additively, so each larger texture keeps its own shrunken picture and gains the
        // wider blur of the smaller one.
        Run(s_grow, sixteenth, eighth, 0.9f);
        Run(s_grow, eighth, quarter, 0.7f);
        s_values.Set("_Glow", quarter);
        Run(s_finish, scene, to, glow);
        // The values are shared, so the texture is taken out again before a later pass draws into
        // it.
        s_values.Set("_Glow", null);
    }

    /// <summary>
    /// A pass can't read the texture it draws to, so the result goes to a scratch texture first; a
    /// glow of 0 makes the second Apply a plain copy.
    /// </summary>
    public static void InPlace(RenderTexture scene, float glow)
    {
        var scratch = RenderTexture.Fit(ref s_scratch, scene.width, scene.height);
        Apply(scene, scratch, glow);
        Apply(scratch, scene, 0);
    }

    /// <summary>Copies a picture to another size, each pixel mixed with its neighbours.</summary>
    public static void Spread(RenderTexture from, RenderTexture to) => Run(s_shrink, from, to, 1);

    /// <summary>
    /// Asks for the program early and drops the result. The growing step has the same keyword, so
    /// this serves both.
    /// </summary>
    public static void PrepareSpread() => s_shrink.shader.Program(s_shrink.keywords);

    private static Material Step(string keyword, BlendMode blend)
    {
        var material = new Material(Shader.Find("Engine/LastPass")!) { state = new RenderState(blend, CullMode.None, DepthMode.None) };
        material.Keyword(keyword, true);
        return material;
    }

    private static void Run(Material step, RenderTexture from, RenderTexture? to, float strength)
    {
        s_values.Set("_MainTex", from);
        // The size of one source pixel in texture coordinates: 1/480 and 1/270 for a source of 480
        // x 270.
        s_values.Set("_Texel", new Vector4(1f / from.width, 1f / from.height, 0, 0));
        s_values.Set("_Strength", strength);
        var pass = Pass.Whole(to);
        pass.Begin();
        pass.Fill(step, s_values);
    }
}
