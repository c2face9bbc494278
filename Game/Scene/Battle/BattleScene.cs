namespace Game.Scene;

/// <summary>The place of a battle: its sky, light and decorations. While it is open, the rules get their answers from the scene.</summary>
public sealed class BattleScene : Component
{
    public const int BattleBackgroundLayer = 13;

    private readonly SceneBattleHost m_host = new();
    private readonly List<BattleSceneData.EffectData> m_lastEffects = [];

    [Serialize] private SphereBackground? m_sphere;
    [Serialize] private Light? m_light;
    [Serialize] private SceneLighting? m_sceneLighting;

    // The veil over space: "out" while the player aims, "in" afterwards.
    [Serialize] private Color m_fadeInColor = Color.clear;
    [Serialize] private float m_fadeInTime = 0.5f;
    [Serialize] private Color m_fadeOutColor = new(0, 0, 0, 0.6f);
    [Serialize] private float m_fadeOutTime = 0.7f;

    private SceneObject? m_effectsParent;

    // Those of a setting that only borrows this scene.
    private SphereBackground? m_borrowersSphere;
    private SceneLighting? m_borrowersLighting;

    public static BattleScene? Instance { get => field.Alive(); private set; }

    public Light? DirectionalLight => m_light;
    public SceneLighting? Lighting => m_borrowersLighting.Alive() ?? m_sceneLighting.Alive() ?? Get<SceneLighting>();

    /// <summary>The sky's shaders draw it at infinity, so it surrounds the camera wherever that is.</summary>
    public SphereBackground? Sphere => m_borrowersSphere.Alive() ?? m_sphere;

    /// <summary>Opens the first battle scene outside the game's states, for tools.</summary>
    public static Wait Open()
    {
        TaskBase loading = new LoadSceneTask(InitializeGameStateTask.SceneName_Battle_Campaign_01, dontReload: true).Run();
        return Wait.While(() => !loading.HasFinished);
    }

    public void SphereFadeOut() => CameraManager.Instance.BattleCamera?.SetBackgroundColorOverTime(m_fadeOutColor, m_fadeOutTime, true);

    public void SphereFadeIn() => CameraManager.Instance.BattleCamera?.SetBackgroundColorOverTime(m_fadeInColor, m_fadeInTime, true);

    public void SetData(BattleSceneData data) => SetEffects(data.Effects);

    /// <summary>
    /// Shows these decorations, unless they are the ones that are there. One with a sky takes the place of the scene's own.
    /// </summary>
    public void SetEffects(IReadOnlyList<BattleSceneData.EffectData> effects)
    {
        if (effects.Count == m_lastEffects.Count && effects.Zip(m_lastEffects).All(pair => pair.First.Equals(pair.Second)))
            return;

        DestroyEffects();
        m_effectsParent = new SceneObject("Effects", transform);
        foreach (BattleSceneData.EffectData effect in effects)
        {
            if (effect.Instantiate() is not { } holder)
                continue;

            holder.transform.AttachTo(m_effectsParent.transform);
            m_lastEffects.Add(effect.Clone());
        }

        m_effectsParent.SetLayer(BattleBackgroundLayer);
        m_borrowersSphere = m_effectsParent.transform.All<SphereBackground>().FirstOrDefault();
        m_borrowersLighting = m_effectsParent.transform.All<SceneLighting>().FirstOrDefault();
        m_sphere.Alive()?.obj.SetActive(m_borrowersSphere is null);
    }

    public void DestroyEffects()
    {
        Destroy(m_effectsParent);
        m_effectsParent = null;
        m_lastEffects.Clear();
        if (m_borrowersSphere is null && m_borrowersLighting is null)
            return;

        m_borrowersSphere = null;
        m_borrowersLighting = null;
        m_sphere.Alive()?.obj.SetActive(true);
        Lighting?.Apply();
    }

    protected override void OnEnable()
    {
        Instance = this;
        BattleHost.Current = m_host;
    }

    protected override void OnDisable()
    {
        if (BattleHost.Current == m_host)
            BattleHost.Current = new BattleHost();
    }
}
