namespace Game.Worlds;

// A tap sends the ship to a point or a node, a press that is held or moved leads it.
public abstract partial class NodeMapBase
{
    /// <summary>How far, in inches, a press may move and still be a tap.</summary>
    private const float s_dragThreshold = 0.35f;

    private const float LONGEST_TAP = 0.25f;
    private const float JOYSTICK_REACH = 10.5f;
    private const float MIN_AXIS_SQUARED = 1e-10f;
    private const float NEAREST_DRAG = 3, NEAREST_EMULATED = 5, HERE_SQUARED = 1;
    private const float COASTING = 0.4f;

    [Serialize] private bool m_useVirtualJoystick;

    private Plane m_plane;
    private bool m_pressed, m_clicked;
    private double m_pressedTime;
    private Vector3 m_pressedScreenPos;

    /// <summary>
    /// The player still leads the ship. A press that ends over a window stays registered until the next, so the button is asked as well.
    /// </summary>
    private bool IsLed => m_pressed && Input.Held(Key.Mouse0);

    /// <summary>The node to which the ship is under way; it is clicked on arrival.</summary>
    private NodeBase? m_clickedNode;

    /// <summary>The game has sent the ship there, not a tap.</summary>
    private bool m_clickEmulated;

    public bool UseVirtualJoystick => m_useVirtualJoystick;

    /// <summary>Which of the <see cref="Nodes"/> the ship is bound for; -1 for a place between them.</summary>
    protected int ClickedIndex => m_clickedNode.Alive() is { } node ? m_nodes.IndexOf(node) : -1;

    /// <summary>Where stick and keys steer; nowhere while a pop-up has them.</summary>
    public virtual Vector2 Axis => m_useVirtualJoystick && !ModalWindowManager.Instance.HasAdmitted(static _ => true)
        ? new Vector2(Input.Axis("Horizontal"), Input.Axis("Vertical"))
        : Vector2.zero;

    /// <summary>Sends the ship to a node as if the player had tapped it.</summary>
    public void EmulateClick(NodeBase node)
    {
        m_clickedNode = node;
        m_clickEmulated = true;
        Vector3 goal = GetPosInPlane(node.CachedTransform.position);
        if (Vector3.Distance(goal, m_shipHolder.position) < NEAREST_EMULATED)
        {
            OnShipArrived();
            return;
        }

        Ship?.SetDestination(goal, turnInPlace: true);
        SoundManager.Instance.PlaySoundOneShot(SoundType.Map_Click);
    }

    /// <summary>Where the pointer meets the plane in which the ship flies.</summary>
    public bool GetTouchWorldPosition(out Vector3? position)
    {
        position = null;
        if (Camera.Alive() is not { } camera || camera.ScreenRay(Input.pointer) is var ray && !m_plane.Raycast(ray, out float distance))
            return false;

        position = ray.origin + ray.direction * distance;
        return true;
    }

    public NodeBase? GetNodeUnderTouch() => FindUnderTouch(static node => node.IsClickable) as NodeBase;

    public bool IsUnderTouch(NodeMapShip ship) => FindUnderTouch(static node => node.IsClickable) == ship;

    public bool MouseOverUI() => UICore.IsOverUI() || UICore.Instance.Alive()?.WindowIsActive<VIPStore>() == true;

    private void ReadInput(NodeMapShip ship)
    {
        if (m_useVirtualJoystick)
            Steer(ship, Axis);
        else if (Input.Down(Key.Mouse0))
            Press();
        else if (Input.Up(Key.Mouse0))
            Release(ship);
        else if (Input.Held(Key.Mouse0))
            Hold(ship);
    }

    private static void Steer(NodeMapShip ship, Vector2 axis)
    {
        if (axis.lengthSquared >= MIN_AXIS_SQUARED)
            ship.SetDestination(ship.Position + new Vector3(axis.x, 0, axis.y) * JOYSTICK_REACH, turnInPlace: false);
    }

    private void Press()
    {
        if (MouseOverUI())
            return;

        if (!m_pressed)
            SoundManager.Instance.PlaySoundOneShot(SoundType.Map_Click);
        m_pressed = true;
        m_clicked = true;
        ForgetClickedNode();
        m_pressedTime = Time.real;
        m_pressedScreenPos = Input.pointer;
    }

    private void Hold(NodeMapShip ship)
    {
        if (!m_pressed || MouseOverUI() || NodeMapHelper.TutorialBlocksShipMovement() || NodeMapHelper.DialogBlocksShipMovement())
            return;

        m_clicked &= Time.real - m_pressedTime <= LONGEST_TAP
            && Vector3.Distance(Input.pointer, m_pressedScreenPos) <= s_dragThreshold * Screen.dpi;
        if (m_clicked || !GetTouchWorldPosition(out Vector3? point))
            return;

        ForgetClickedNode();
        if (Vector3.Distance(point!.Value, m_shipHolder.position) > NEAREST_DRAG)
            ship.SetDestination(point.Value, turnInPlace: false);
    }

    private void Release(NodeMapShip ship)
    {
        if (MouseOverUI())
            return;

        if (m_pressed && !NodeMapHelper.IsShipMovementBlocked() && !Send(ship))
            return;

        m_pressed = false;
        m_clicked = false;
    }

    protected void SendTo(NodeBase node, bool turnInPlace)
    {
        m_clickedNode = node;
        Ship?.SetDestination(GetPosInPlane(node.CachedTransform.position), turnInPlace);
    }

    /// <summary>False for a tap beside the map, which leaves the press as it is.</summary>
    private bool Send(NodeMapShip ship)
    {
        m_clickEmulated = false;
        ForgetClickedNode();
        if (GetNodeUnderTouch() is { } node)
        {
            Vector3 goal = GetPosInPlane(node.CachedTransform.position);
            if ((goal - m_shipHolder.position).lengthSquared < HERE_SQUARED)
            {
                node.OnClick();
            }
            else
            {
                SendTo(node, turnInPlace: m_clicked);
            }
        }
        else if (!m_clicked)
        {
            ship.DeaccelerationCoeff = COASTING;
            ship.ResetDestination();
        }
        else if (GetTouchWorldPosition(out Vector3? point))
        {
            ship.SetDestination(point!.Value, turnInPlace: true);
            (FindUnderTouch(static node => node.Refusal != null) as NodeBase)?.Refuse();
        }
        else
        {
            return false;
        }

        return true;
    }

    /// <summary>What a tap is meant for: of such nodes, and of ships that can be clicked, the one that lies above the others.</summary>
    private Component? FindUnderTouch(Predicate<NodeBase> match)
    {
        if (Camera.Alive() is not { } camera)
            return null;

        using var hits = new Borrowed<RayHit>();
        Physics.RaycastAll(camera.ScreenRay(Input.pointer), float.PositiveInfinity, hits.list);
        foreach (RayHit hit in hits.list)
        {
            if (hit.collider.Get<NodeBase>() is { } node && match(node))
                return node;
            if (hit.collider.InParents<NodeMapShip>() is { OnClick: not null } ship)
                return ship;
        }

        return null;
    }

    private void ForgetClickedNode() => m_clickedNode = m_clickEmulated ? m_clickedNode : null;
}
