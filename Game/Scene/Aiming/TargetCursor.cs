namespace Game.Scene;

/// <summary>A shape under the pointer that knows which ships it overlaps, and lights those that may be aimed at.</summary>
public abstract class TargetCursor : ColliderOwner
{
    private readonly List<ShipView> m_shipsInRange = [];

    /// <summary>For the aiming line, unless the ability's cursor settings have one.</summary>
    [Serialize] private Material? m_material;

    /// <summary>Without and with a locked ship. They differ in shape, not only in colour.</summary>
    [Serialize] private SceneObject? m_freeLook, m_lockedLook;

    private SceneObject? m_pointer;

    public event Action<IReadOnlyList<ShipView>>? OnShipsInRangeChanged;

    public IReadOnlyList<ShipView> ShipsInRange => m_shipsInRange;
    public Material? Material => m_material;

    protected ShipView? Owner { get; private set; }
    protected virtual bool Highlights => true;

    public void CreatePointer(SceneObject? template)
    {
        Destroy(m_pointer);
        m_pointer = Fx.SpawnUnder(template, transform);
    }

    public void ShowLock(bool isLocked)
    {
        Fx.SetActive(m_freeLook, !isLocked);
        Fx.SetActive(m_lockedLook, isLocked);
    }

    /// <summary>Follows the pointer.</summary>
    /// <param name="aim">The locked ship's place, or else the pointer's.</param>
    /// <param name="pointer">The pointer's place on the battlefield, where the cursor goes on sensing.</param>
    public virtual void MoveTo(Vector3 aim, Vector3 pointer)
    {
        transform.position = aim;
        Collider!.transform.position = pointer;
    }

    /// <summary>Forgets the aiming. Listeners hear of the last ships once more.</summary>
    public void Reset()
    {
        if (Highlights)
            m_shipsInRange.ForEach(view => view.Alive()?.OnCursorExit(Owner!));
        OnShipsInRangeChanged?.Invoke(m_shipsInRange);
        m_shipsInRange.Clear();
        transform.localScale = Vector3.one;
        CreatePointer(null);
        Owner = null;
    }

    /// <param name="name">What the log calls this kind of cursor.</param>
    protected void Begin(ShipView owner, string name)
    {
        if (Owner || m_shipsInRange.Count > 0)
        {
            KzLog.Error($"{name} cursor reset on SetContent");
            Reset();
        }

        Owner = owner;
    }

    protected override void OnAwake() => Collider.Alive()?.isTrigger = true;

    protected override void OnDisabled() => Reset();

    protected override void OnTriggerEnter(TriggerEventData data)
    {
        if (data.type != ColliderType.Ship || data.GetFirst<ShipView>() is not { } view)
            return;

        if (m_shipsInRange.Contains(view))
        {
            ReportMismatch();
            return;
        }

        m_shipsInRange.Add(view);
        if (Highlights && view.ValidCursorTarget)
        {
            view.OnCursorEnter(Owner!);
            if (this is LineCursor || !TutorialAim.IsFirstMission)
                HapticFeedback.Core.Instance.Select();
        }

        OnShipsInRangeChanged?.Invoke(m_shipsInRange);
    }

    protected override void OnTriggerExit(TriggerEventData data)
    {
        if (data.type != ColliderType.Ship || data.GetFirst<ShipView>() is not { } view)
            return;

        if (!m_shipsInRange.Remove(view))
        {
            ReportMismatch();
            return;
        }

        if (Highlights && view)
            view.OnCursorExit(Owner!);
        OnShipsInRangeChanged?.Invoke(m_shipsInRange);
    }

    private void ReportMismatch()
    {
        if (this is not CustomCursor)
            KzLog.Error("Logic error");
    }
}
