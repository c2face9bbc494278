namespace Engine;

/// <summary>Shows one effect again and again on a dark stage.</summary>
public static class EffectStage
{
    private const float USUAL_ROUND = 3, USUAL_DISTANCE = 16;

    /// <summary><c>--effect NAME</c>; <c>--round SECONDS</c> and <c>--distance UNITS</c> suit it to long or large effects.</summary>
    [DevSwitch("effect")]
    public static IEnumerator Show(string[] arguments)
    {
        string name = arguments.FirstOrDefault() ?? "";
        SceneObject template = Assets.Find<SceneObject>(name)
            ?? throw new ScriptException($"There is no effect \"{name}\"{ContentReport.Suggest(name, Assets.Names(typeof(SceneObject)))}");
        Camera camera = new SceneObject("stage") { tag = Camera.MAIN_TAG }.Add<Camera>();
        camera.fieldOfView = 30;
        camera.glow = 0.65f;
        camera.background = new Color(0.03f, 0.045f, 0.09f);
        camera.transform.forward = new Vector3(-0.75f, -0.44f, 0.68f);
        camera.transform.position = camera.transform.forward * -(float)Switches.Number("distance", USUAL_DISTANCE);
        new SceneObject("sun").Add<Light>().transform.forward = new Vector3(-0.22f, -0.6f, 0.72f);
        do
        {
            // Looked up anew, for it may have been reloaded.
            SceneObject effect = EngineObject.Clone(Assets.Find<SceneObject>(name) ?? template);
            effect.SetActive(true);
            yield return Wait.Seconds((float)Switches.Number("round", USUAL_ROUND));
            EngineObject.Destroy(effect);
        }
        while (!App.headless);
    }
}
