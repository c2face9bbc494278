/*
 * Handles what is seen of a map ship: its loaded model, the two pointers, the marks of its path
 * and its lean in turns. Models load asynchronously, so visibility and boosts are remembered in
 * fields and applied once SetView gets the view. The pointers share Point, which turns or hides
 * them, while SetPathWay starts the marks of a path and UpdateVisualOfPathWay moves and ends them.
 * Ordinary views and dreadnought models both pass their clicks through ListenToClicks.
 */
namespace Game.Worlds;

// The ship's model, its pointers and the marks of its path.
public partial class NodeMapShip
{
    /// <summary>Nearer than this, squared, a pointer would point at what is seen anyway.</summary>
    private const float s_pointerRadius = 400;

    /// <summary>
    /// Added to the breaking distance, so the path's marks end this much before braking would
    /// begin.
    /// </summary>
    private const float LINE_END = 4;
    private const string DREADNOUGHT = "Assets/bundled_resources/prefabs/campaign/ship/dreadnought_ship.prefab";

    /// <summary>How far the model leans for each degree that the ship turns in a second, and at most.</summary>
    private const float LEAN = 0.3f, MOST_LEAN = 42;

    /// <summary>
    /// Goes to SpringClock.Fraction with the number of steps, which gives the share of the
    /// remaining lean that is made up in one call.
    /// </summary>
    private const float LEAN_STRENGTH = 5;

    private static readonly Vector3 s_dreadnoughtScale = new(59, 44, 56), s_dreadnoughtRotation = new(270, 0, 0);

    /// <summary>Kept for all later dreadnoughts.</summary>
    private static SceneObject? m_dreadnoughtModel;

    private Transform? m_pointer, m_pointerTarget, m_halloweenPointer;
    private float m_lean;

    public ShipView? View { get; private set; }
    /// <summary>
    /// The default does nothing, so SetView can call it without a null test.
    /// </summary>
    public Action<ShipView> ViewHasSetCallback { get; set; } = static _ => { };

    /// <summary>The radar stays off.</summary>
    public bool DisablePointer { get; set; }

    public PathWayMark? MarkEndPathWay { get; set; }
    public ExamplePathFx? PathFx { get; set; }

    public void SetView(ShipView? view, Vector3 position = default)
    {
        View = view;
        if (!view)
            return;

        Transform model = view.transform;
        // Read before the model changes its parent and written back afterwards, so the view keeps
        // the local scale it came with while position and rotation are reset.
        Vector3 scale = model.localScale;
        model.SetParent(transform, keepWorld: false);
        model.localPosition = position;
        model.localRotation = Quaternion.identity;
        model.localScale = scale;
        view.Mode = ShipViewMode.Map;
        // SetVisible and SetBoostsActive may have been called before there was a view; their
        // remembered values are made good here.
        if (!m_isVisible)
            view.obj.SetActive(false);
        if (m_boostsActive)
            view.SetBoostsActive(true);
        ListenToClicks(view.Listener);
        // Subclasses react first, then the outside callback, both on a view that is already placed
        // and listening.
        ViewHasSet(view);
        ViewHasSetCallback(view);
    }

    public void LoadAndSetView(string path) => LoadAndSetView(path, Vector3.zero);

    public void LoadAndSetView(string path, Vector3 position) => DataLoader.LoadUnitAsync(path, null, loaded =>
    {
        // The ship can be destroyed while its model loads; nothing may be cloned for it then.
        if (!exists)
            return;

        if (loaded is not SceneObject template)
            KzLog.Error($"Failed to load prefab {path}");
        else if (Clone(template).Get<ShipView>() is { } view)
            SetView(view, position);
        else
            KzLog.Error($"Failed to get a view from prefab {path}");
    });

    /// <summary>A dreadnought is too large for a ship's view, so its model only listens to clicks.</summary>
    public void LoadDreadnoughtAndSetView(Vector3 position)
    {
        // What is kept is the loaded template, not a ship's model: each ship gets its own clone,
        // and a template that is no longer alive is loaded again.
        if (m_dreadnoughtModel.Alive() is { } known)
        {
            ShowDreadnought(known);
            return;
        }

        DataLoader.LoadAsync(DREADNOUGHT, BundleType.CampaignModels, typeof(SceneObject), loaded =>
        {
            if (loaded is not SceneObject template)
                KzLog.Error("Failed to load prefab " + DREADNOUGHT);
            else if (exists)
                ShowDreadnought(m_dreadnoughtModel = template);
        });
    }

    public void SetBoostsActive(bool isActive)
    {
        m_boostsActive = isActive;
        View.Alive()?.SetBoostsActive(isActive);
    }

    public void SetVisible(bool isVisible)
    {
        m_isVisible = isVisible;
        View.Alive()?.obj.SetActive(isVisible);
        UpdatePointer();
    }

    public void CreatePointer()
    {
        // AddPointer gives null when the asset is missing, so the field stays empty and a later
        // call tries again.
        if (!m_pointer)
            m_pointer = AddPointer("prefabs/Campaign/ShipPointer");
        UpdatePointer();
    }

    /// <summary>The radar: it points at the nearest thing of the kinds that an event looks for.</summary>
    public void CreateHalloweenPointer()
    {
        if (!m_halloweenPointer && !DisablePointer)
            m_halloweenPointer = AddPointer("prefabs/Campaign/ShipHalloweenPointer");
        UpdatePointer();
    }

    public void SetPointerTarget(SceneObject target)
    {
        m_pointerTarget = target.transform;
        UpdatePointer();
    }

    public void UpdatePointer()
    {
        // An invisible ship passes no target, and Point hides the pointer for that.
        if (m_pointer)
            Point(m_pointer, m_isVisible ? m_pointerTarget.Alive() : null);
    }

    public void UpdateHalloweenPointer()
    {
        if (m_halloweenPointer && !DisablePointer && NodeMapBase.RadarElements.Count > 0)
            Point(m_halloweenPointer, FindNearestRadarElement(m_halloweenPointer.position));
    }

    public void SetPathWay()
    {
        if (!m_destination.HasValue || !MarkEndPathWay)
            return;

        // PathFx is used without a test here, so it must be set whenever MarkEndPathWay is.
        PathFx!.SetPositions(m_destination.Value);
        MarkEndPathWay.transform.position = m_destination.Value;
        // A mark still ending the last path is cut short, so that it can come on again at the new
        // goal, where it has already been moved.
        if (MarkEndPathWay.IsEnds)
            MarkEndPathWay.HardOff();
        if (!MarkEndPathWay.obj.activeSelf)
            MarkEndPathWay.TurnOn();
    }

    public void UpdateVisualOfPathWay()
    {
        if (!PathFx || !MarkEndPathWay)
            return;

        // While there is a goal, line and mark follow it until the ship is near: with a breaking
        // distance of 10 they finish from 14 units on. A mark left on without a goal is turned off
        // instead. Once the mark is ending, neither branch touches it.
        if (m_destination is { } goal && !MarkEndPathWay.IsEnds)
        {
            PathFx.SetPositions(goal);
            MarkEndPathWay.transform.position = goal;
            if (DistanceToDestination - LINE_END <= m_breakingDistance)
            {
                PathFx.Reset();
                MarkEndPathWay.Finish();
            }
        }
        else if (MarkEndPathWay.obj.activeSelf && !MarkEndPathWay.IsEnds)
        {
            PathFx.Reset();
            MarkEndPathWay.TurnOff();
        }
    }

    protected virtual void ViewHasSet(ShipView shipView) { }

    /// <summary>Lays the model into the turn; the ship itself stays level, or it would leave the plane.</summary>
    private void Lean(float turned, int steps, float deltaTime)
    {
        // The turn per second times LEAN, against the turning direction: 100 degrees a second give
        // -30, and from 140 on the limit of 42 holds. With no time passed the goal is the present
        // lean, which avoids a division by zero and changes nothing.
        float goal = deltaTime > 0 ? Mathf.Clamp(-turned / deltaTime * LEAN, -MOST_LEAN, MOST_LEAN) : m_lean;
        m_lean += (goal - m_lean) * SpringClock.Fraction(LEAN_STRENGTH, steps);
        if (View)
            View.transform.localRotation = Quaternion.Euler(0, 0, m_lean);
    }

    private static void Point(Transform pointer, Transform? target)
    {
        // Compares squares to spare a root: 400 stands for 20 units, so a target 19 away (361)
        // hides the pointer and one 20 away shows it. No target hides it too.
        bool isShown = target && (target.position - pointer.position).lengthSquared >= s_pointerRadius;
        if (isShown)
            pointer.LookAt(target!.position);
        if (pointer.obj.activeSelf != isShown)
            pointer.obj.SetActive(isShown);
    }

    private static Transform? FindNearestRadarElement(Vector3 from)
    {
        Transform? nearest = null;
        float best = float.MaxValue;
        SpaceObjectsCountersManager? counters = GameCore.Instance?.Session?.SpaceObjectsCountersManager;
        // Without a game session the list is empty and the result null, which hides the radar.
        foreach (Transform candidate in counters?.GetTransforms(NodeMapBase.RadarElements) ?? [])
        {
            // Candidates without children are passed over. Of two equally near ones the later
            // wins, because the comparison admits equality.
            if (candidate && candidate.childCount > 0 && (candidate.position - from).lengthSquared is var distance && distance <= best)
            {
                nearest = candidate;
                best = distance;
            }
        }

        return nearest;
    }

    private Transform? AddPointer(string path)
    {
        if (Assets.BuiltIn<SceneObject>(path) is not { } template)
            return null;

        // Cloned as a child of the ship, so the pointer travels with it and only has to be turned.
        Transform pointer = Clone(template, transform).transform;
        pointer.Reset();
        return pointer;
    }

    private void ShowDreadnought(SceneObject template)
    {
        // View is not set here, so the lean and the boosts, which work through it, do not reach
        // this model.
        Transform model = Clone(template, transform).transform;
        model.localPosition = Vector3.zero;
        model.localEulerAngles = s_dreadnoughtRotation;
        model.localScale = s_dreadnoughtScale;
        ListenToClicks(model.InChildren<ColliderEventListener>());
    }

    private void ListenToClicks(ColliderEventListener? listener) => listener?.MouseClickEvent.Add(() =>
    {
        // Only a clear no from the map stops the click: without a map the comparison of null with
        // false is true, and OnClick is raised.
        if (!NodeMapHelper.IsShipMovementBlocked() && NodeMapBase.InstanceBase?.IsUnderTouch(this) != false)
            OnClick?.Invoke();
    });
}
