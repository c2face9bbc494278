namespace Game.UI;

/// <summary>
/// Gives a window that shows ships a light of its own: <see cref="Apply"/> when it shows, <see cref="Revert"/> when it hides.
/// </summary>
public sealed class WindowLightSettingsApplier : Component
{
    private static readonly string[] s_globals =
        ["_GlobalAmbientColor", "_GlobalDirectionalColor", "_GlobalSpecularColor", "_GlobalLightDir"];

    [Serialize] private SceneLighting.Light m_sceneAmbient = new(Color.gray, 1), m_shipAmbient = new(Color.gray, 1);
    [Serialize] private SceneLighting.Light m_shipDirectional = new(), m_shipSpecular = new();
    [Serialize] private Vector3 m_globalLightDir = new(-0.6275068f, 0.5735766f, -0.52654064f);

    private (SceneLighting.Light Scene, Vector4[] Globals)? m_saved;

    public static void ApplyColors(
        SceneLighting.Light scene, SceneLighting.Light shipAmbient, SceneLighting.Light shipDirectional, SceneLighting.Light shipSpecular,
        Vector3 lightDir) =>
        Set(scene,
            [shipAmbient.AsVector4(), shipDirectional.AsVector4(), shipSpecular.AsVector4(), new(lightDir.x, lightDir.y, lightDir.z, 0)]);

    public void Apply()
    {
        // What is in force is saved, not what a scene says: there may be none.
        m_saved ??= (new SceneLighting.Light(Light.ambient, Light.ambientIntensity), Array.ConvertAll(s_globals, Shader.GetGlobal));
        ApplyColors(m_sceneAmbient, m_shipAmbient, m_shipDirectional, m_shipSpecular, m_globalLightDir);
    }

    public void Revert()
    {
        if (m_saved is var (scene, globals))
            Set(scene, globals);
        m_saved = null;
    }

    private static void Set(SceneLighting.Light scene, Vector4[] globals)
    {
        Light.ambient = scene.Color;
        Light.ambientIntensity = scene.Intensity;
        foreach ((string global, Vector4 value) in s_globals.Zip(globals))
            Shader.SetGlobal(global, value);
    }
}
