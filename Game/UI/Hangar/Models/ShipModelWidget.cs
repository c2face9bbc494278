namespace Game.UI;

/// <summary>A ship's card whose ship stands there as a model, in a light of its own. Several can show at once.</summary>
public class ShipModelWidget : ShipWidget
{
    [Serialize] private ShipRotateWidget? m_rotateWidget;
    [Serialize] private Picture m_picture = null!;

    /// <summary>How the model stands, for clips to move: 1 is the ship's reach, z leads away, and turned by 0 it shows its stern.</summary>
    [Serialize] private Transform? m_parent;

    /// <summary>How far the picture shows to each side of the model, in its reaches.</summary>
    [Serialize] private float m_sight = 1.1f;
    [Serialize] private SceneLighting.Light m_shipAmbient = new(Color.gray, 1);
    [Serialize] private SceneLighting.Light m_shipDirectional = new();
    [Serialize] private SceneLighting.Light m_shipSpecular = new();

    /// <summary>Points towards the light.</summary>
    [Serialize] private Vector3 m_lightDir = Vector3.back;

    private ModelStage? m_stage;
    private TaskBase? m_loadRoutine;
    private string m_prefabName = "";
    private SceneObject? m_modelInstance;
    private bool m_isEnabled;

    public ShipRotateWidget? RotateWidget => m_rotateWidget;

    /// <summary>What the model stands on, for whoever places it.</summary>
    public Transform? Stand => m_parent;

    /// <summary>Replaces the model, and fills the card.</summary>
    /// <param name="onComplete">Gets the new model once it stands; not called when there is none.</param>
    public void LoadModel(IUnitInstance ship, Action<ShipView>? onComplete = null)
    {
        LoadModel(ship.GetCurrentPrefab(), ship, onComplete);
        SetContent(ship);
    }

    /// <summary>Shows a model that is on no card, such as a ship from the star map.</summary>
    public void LoadModel(string prefab) => LoadModel(prefab, ship: null, onComplete: null);

    /// <summary>Shows the ship and fills the card. Her model flies on if it stands there already.</summary>
    public void Present(IUnitInstance ship)
    {
        if (ModelHasLoaded(out string shown) && shown == ship.GetCurrentPrefab())
            SetContent(ship);
        else
            LoadModel(ship);
        SetEnabled(true);
    }

    /// <summary>A tap explains the ship, although the area that turns her lies over the card.</summary>
    public void AnswerTaps() => m_rotateWidget!.GetOrAdd<UiListener>().onClick = _ => OnClick();

    public void DestroyModel()
    {
        m_loadRoutine?.Stop();
        Destroy(m_modelInstance);
        m_loadRoutine = null;
        m_modelInstance = null;
        m_prefabName = "";
        Rest();
    }

    /// <summary>Shows or hides the model, also one that is still being loaded. It begins hidden.</summary>
    public void SetEnabled(bool isEnabled)
    {
        m_isEnabled = isEnabled;
        m_modelInstance?.SetActive(isEnabled);
    }

    public bool ModelHasLoaded(out string modelName)
    {
        modelName = m_prefabName;
        return m_modelInstance;
    }

    protected override void OnEnabled() => m_modelInstance?.SetActive(m_isEnabled);

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_modelInstance.Alive()?.SetActive(false);
        Rest();
    }

    protected override void OnDestroy()
    {
        DestroyModel();
        Destroy(m_stage?.obj);
    }

    protected override void OnLateUpdate()
    {
        if (!m_modelInstance || !m_isEnabled || m_stage is null)
        {
            Rest();
            return;
        }

        if (m_parent is { } stand)
        {
            m_stage.Place.localPosition = stand.localPosition;
            m_stage.Place.localRotation = stand.localRotation;
            m_stage.Place.localScale = stand.localScale;
        }
        Vector2 pixels = m_picture.localSize / UiRoot.unitsPerPixel;
        m_stage.Film(Math.Max(2, Mathf.RoundToInt(pixels.x)), Math.Max(2, Mathf.RoundToInt(pixels.y)), m_sight);
        m_picture.mainTexture = m_stage.Picture;
        m_picture.enabled = true;
    }

    private void Rest()
    {
        m_picture.Alive()?.enabled = false;
        m_picture.Alive()?.mainTexture = null;
        m_stage.Alive()?.Rest();
    }

    private void LoadModel(string prefab, IUnitInstance? ship, Action<ShipView>? onComplete)
    {
        DestroyModel();
        m_loadRoutine = DelegateTask.Run(Load(prefab, ship, onComplete));
    }

    private IEnumerator Load(string prefab, IUnitInstance? ship, Action<ShipView>? onComplete)
    {
        SceneObject? template = null;
        bool isLoading = true;
        // False also while somebody else is loading the same ship.
        if (!DataLoader.LoadUnitAsync(prefab, null, loaded => (template, isLoading) = (loaded as SceneObject, false)))
        {
            template = DataLoader.LoadUnit(prefab);
            isLoading = false;
        }
        while (isLoading)
            yield return null;

        if (!obj.active)
            KzLog.Warning($"Can't load prefab '{prefab}' cause {name} is not active in hierarchy");
        else if (template?.Get<ShipView>() is not { } model)
            KzLog.Warning($"Can't load prefab '{prefab}'");
        else
            Show(model, prefab, ship, onComplete);
    }

    private void Show(ShipView template, string prefab, IUnitInstance? ship, Action<ShipView>? onComplete)
    {
        m_stage ??= ModelStage.Create(name);
        ShipView view = Clone(template, m_stage.Place);
        m_prefabName = prefab;
        m_modelInstance = view.obj;
        view.StandOn(m_stage.Place, ship, (ship?.BaseData as HeroData)?.ShipCollectedScale ?? 1);
        view.SetEnginesActive(true);
        view.SetBoostsActive(true);
        m_stage.Show(view.obj);
        LightUp(view);
        m_rotateWidget?.SetObject(view.obj);
        view.obj.SetActive(m_isEnabled);
        onComplete?.Invoke(view);
    }

    /// <summary>On the ship's own materials, so that nothing else changes its colours.</summary>
    private void LightUp(ShipView view)
    {
        Vector3 towards = m_lightDir.normalized;
        foreach (Material? material in view.All<MeshRenderer>(inactive: true).SelectMany(part => part.materials))
        {
            material?.Set("_GlobalAmbientColor", m_shipAmbient.AsVector4());
            material?.Set("_GlobalDirectionalColor", m_shipDirectional.AsVector4());
            material?.Set("_GlobalSpecularColor", m_shipSpecular.AsVector4());
            material?.Set("_GlobalLightDir", new Vector4(towards.x, towards.y, towards.z, 0));
        }
    }
}
