namespace Game.Scene;

/// <summary>
/// Lets the player aim an ability: shows its cursor and the line to it, dims the forbidden ships, and locks the nearest
/// permitted one.
/// </summary>
public sealed partial class CursorManager : Component, IBattleCursor
{
    private const float LEAST_CUSTOM_WIDTH = 0.001f;

    /// <summary>The share of its width that the line has while a lesson would not take the shot.</summary>
    private const float THIN = 0.25f;

    private readonly Dictionary<int, CustomCursor> m_customCursors = [];

    [Serialize] private List<Settings> m_settings = [];
    [Serialize] private CurveToMesh m_curveToMesh = null!;
    [Serialize] private PointCursor m_point = null!;
    [Serialize] private LineCursor m_lineFirst = null!;
    [Serialize] private LineCursor m_lineAll = null!;
    [Serialize] private AoeCursor m_aoeFirst = null!;
    [Serialize] private AoeCursor m_aoePoint = null!;

    private TargetCursor? m_cursor;
    private Transform? m_ownerTransform;
    private Vector3 m_mousePos;
    private float m_lineWidth;

    public event Action? OnCursorShow;
    public event Action? OnCursorHide;

    public ShipView? Owner { get; private set; }
    public CursorType Current { get; private set; }

    /// <summary>The locked ship's place, or else the pointer's.</summary>
    public Vector3 CurrentPos { get; private set; }

    public Plane BattlefieldPlane { get; private set; }

    /// <summary>For commands and checks: a place on the battlefield that stands in for the pointer until the cursor is hidden.</summary>
    public Vector3? ScriptedPointer { get; set; }

    public bool IsAiming => Owner;

    Vector3? IBattleCursor.AimedPosition => Current != CursorType.Invisible && IsValidTarget() ? CurrentPos : null;
    Unit? IBattleCursor.AimedUnit => LockedShip.Alive()?.Ship;

    private TargetCursor[] BuiltInCursors => [m_point, m_lineFirst, m_lineAll, m_aoeFirst, m_aoePoint];

    public Settings? GetSettings(int id) => m_settings.Find(settings => settings.Id == id);

    public void Show(ShipView? owner, ActiveAbility? ability)
    {
        DisableAll();
        if (ability?.Data is not { } data || !owner || owner.Ship is not { IsDead: false, Battlefield.View: BattlefieldView field })
            return;

        Owner = owner;
        m_lockType = data.CursorLockType;
        m_lockFilter = data.CursorLockFilter;
        BattlefieldPlane = new Plane(field.transform.up, field.transform.position);
        MarkValidTargets();
        Current = Open(data, owner, field.transform);
        if (Current == CursorType.None)
            return;

        SetCameraType();
        OnCursorShow?.Invoke();
        owner.OnCursorAbilityPreparation(ability.Index);
        OnLateFrame();
    }

    public void Hide()
    {
        bool wasShown = Current != CursorType.None;
        ShipView? owner = Owner;
        ReleaseCamera();
        DisableAll();
        ResetAllTargets(owner);
        ScriptedPointer = null;
        if (wasShown)
            OnCursorHide?.Invoke();
    }

    /// <summary>
    /// Takes the ship that lies under the pointer now. The cursor senses in fixed steps, and in slow frames the player lets go before the
    /// next one.
    /// </summary>
    public void Settle()
    {
        if (!m_cursor || !m_ownerTransform)
            return;

        FollowPointer();
        if (m_cursor.Collider is { live: true } sensor)
            Physics.UpdateContacts(sensor);
        FollowPointer();
    }

    /// <summary>Whether releasing now would aim the ability.</summary>
    public bool IsValidTarget() => Current != CursorType.None && m_lockType switch
    {
        CursorLockType.NoLock or CursorLockType.LockHelp or CursorLockType.Predefined => true,
        CursorLockType.LockOnly => LockedShip.Alive()?.Ship is { IsDead: false },
        _ => throw BattleErrors.UnknownCase(m_lockType),
    };

    public void Dispose() => Fx.Remove(this);

    protected override void OnWake() => Array.ForEach(BuiltInCursors, cursor => cursor.OnShipsInRangeChanged += OnShipsInRangeChanged);

    protected override void OnEnable() => DisableAll();

    protected override void OnDisable()
    {
        ReleaseCamera();
        DisableAll();
    }

    protected override void OnLateFrame()
    {
        // The rules break off only a cast that has been ordered; one that is still being aimed would keep time slow.
        if (Owner.Alive()?.Ship is { } ship && (!ship.IsActive || ship.Conditions.Has(ConditionType.Capture)))
        {
            ship.StopAbilityPreparation();
            Hide();
        }

        if (m_cursor && m_ownerTransform)
            UpdateCamera(FollowPointer());
    }

    /// <returns>The pixel at which the cursor points.</returns>
    private Vector3 FollowPointer()
    {
        transform.position = m_ownerTransform!.position;
        Vector3 pixel = (Vector3)Input.pointer + BattleSettings.Instance.CursorOffset * Screen.dpi;
        m_mousePos = ScriptedPointer ?? CameraManager.Instance.GetCursorPlanePos(BattlefieldPlane, pixel);

        // Of two ships inside the cursor another may have become the nearer one.
        if (LockedShip)
            OnShipsInRangeChanged(m_cursor!.ShipsInRange);
        CurrentPos = LockedShip ? LockedShip.Behaviour.WorldPosition : m_mousePos;
        m_cursor!.MoveTo(CurrentPos, m_mousePos);
        m_cursor.ShowLock(LockedShip);
        m_curveToMesh.EndPoint = GetLineEnd(m_curveToMesh.transform.PointToLocal(CurrentPos));
        m_curveToMesh.Width = m_lineWidth * (TutorialAim.IsAsking && !LockedShip ? THIN : 1);
        return pixel;
    }

    /// <summary>A line to a ring ends at the ring.</summary>
    private Vector3 GetLineEnd(Vector3 aim)
    {
        if (m_cursor is not AoeCursor ring)
            return aim;

        Vector3 end = aim - (aim with { y = 0 }).normalized * ring.Offset;
        return Current == CursorType.AoePoint && end.length <= ring.Offset ? Vector3.zero : end;
    }

    private CursorType Open(AbilityData data, ShipView owner, Transform battlefield)
    {
        AbilityActionSequence sequence = data.GetActionSequenceForCursor();
        EngineObject? effect = CursorShapes.GetEffect(sequence);
        CursorType type = CursorShapes.GetCursorType(m_lockType, sequence.HitType, effect);
        Settings? settings = GetSettings(data.CursorSettingsId);
        Vector2 size = CursorShapes.GetWidthAndHeight(sequence, effect);
        float width = settings?.CustomWidth > LEAST_CUSTOM_WIDTH ? settings.CustomWidth : size.x;
        m_ownerTransform = (type is CursorType.LineFirst or CursorType.LineAll ? owner.ChargePoint : null) ?? owner.Model;
        transform.position = m_ownerTransform.position;
        if (settings?.CustomPrefab is { } custom)
        {
            Activate(GetCustomCursor(custom)).SetContent(owner, battlefield);
            return CursorType.Custom;
        }

        if (type == CursorType.Point)
            Activate(m_point).SetContent(owner);
        else if (type is CursorType.LineFirst or CursorType.LineAll)
            Activate(type == CursorType.LineFirst ? m_lineFirst : m_lineAll).SetContent(owner, m_ownerTransform, width, size.y);
        else if (type is CursorType.AoeFirst or CursorType.AoePoint)
            Activate(type == CursorType.AoeFirst
                ? m_aoeFirst : m_aoePoint).SetContent(owner, CursorShapes.GetRadius(sequence, effect, type, owner.Ship!));
        else if (type == CursorType.Invisible)
            GetLivingShips(owner).ForEach(view => view.OnCursorEnter(owner));

        if (m_cursor)
            ShowLine(m_cursor, settings, width);
        return type;
    }

    private T Activate<T>(T cursor) where T : TargetCursor
    {
        m_cursor = cursor;
        cursor.obj.SetActive(true);
        return cursor;
    }

    private void ShowLine(TargetCursor cursor, Settings? settings, float width)
    {
        if (cursor is not AoeCursor)
            cursor.CreatePointer(settings?.Pointer);

        m_curveToMesh.Renderer.sharedMaterial = settings?.LineMaterial ?? cursor.Material;
        m_curveToMesh.Renderer.enabled = true;
        m_curveToMesh.StartPoint = Vector3.zero;
        m_curveToMesh.EndPoint = Vector3.zero;
        m_lineWidth = width;
    }

    private CustomCursor GetCustomCursor(CustomCursor template)
    {
        if (m_customCursors.GetValueOrDefault(template.id).Alive() is { } known)
            return known;

        CustomCursor cursor = m_customCursors[template.id] = Fx.SpawnUnder(template, transform)!;
        cursor.OnShipsInRangeChanged += OnShipsInRangeChanged;
        return cursor;
    }

    private void DisableAll()
    {
        // The lock type goes first: each cursor reports its ships once more as it is switched off.
        m_lockType = CursorLockType.NoLock;
        m_lockFilter = CursorLockFilter.Any;
        LockedShip = null;
        foreach (TargetCursor cursor in BuiltInCursors.Concat(m_customCursors.Values))
            Fx.SetActive(cursor, false);

        Owner = null;
        m_ownerTransform = null;
        m_cursor = null;
        Current = CursorType.None;
        m_mousePos = Vector3.zero;
        m_prevMouseScreenPos = Vector3.zero;
        m_distance = 0;
        m_curveToMesh.Renderer.enabled = false;
    }

    /// <summary>What an ability's <see cref="AbilityData.CursorSettingsId"/> changes about its cursor.</summary>
    public sealed class Settings
    {
        [Serialize] private int m_id = -1;
        [Serialize] private string m_name = "";
        [Serialize] private Material? m_lineMaterial;
        [Serialize] private SceneObject? m_pointer;
        [Serialize] private float m_customWidth;
        [Serialize] private CustomCursor? m_customPrefab;

        public int Id => m_id;
        public string Name => m_name;
        public Material? LineMaterial => m_lineMaterial;
        public SceneObject? Pointer => m_pointer;
        public float CustomWidth => m_customWidth;
        public CustomCursor? CustomPrefab => m_customPrefab;
    }
}
