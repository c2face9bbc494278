/*
 * Lays the cursor out anew at each MoveTo, while its own transform stays where it is. The visible
 * pieces follow the aim and the box follows the pointer, so the two can point different ways.
 * SetContent comes first, since it sets the owner and the battlefield whose height the end piece
 * takes.
 */
namespace Game.Scene;

/// <summary>A cursor of an ability's own: a piece at the ship, a piece at the aim, and a box from the ship to the pointer.</summary>
public sealed class CustomCursor : TargetCursor
{
    [Serialize] private Transform m_begin = null!;
    [Serialize] private Transform m_end = null!;
    [Serialize] private float m_colliderExtraLength;
    [Serialize] private bool m_debug;

    private Transform? m_battlefieldTransform;

    public void SetContent(ShipView owner, Transform battlefield)
    {
        Begin(owner, "Custom");
        m_battlefieldTransform = battlefield;
    }

    public override void MoveTo(Vector3 aim, Vector3 pointer)
    {
        SetEndPoint(aim);
        UpdateColliderPosition(pointer);
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        if (m_debug)
            KzLog.Warning("Custom cursor in debug mode!");
    }

    private void SetEndPoint(Vector3 point)
    {
        m_begin.LookAt(point);
        // Keeps only the turn about the vertical axis, so that an aim above or below doesn't tilt
        // the piece.
        m_begin.localRotation = Quaternion.Euler(0, m_begin.localEulerAngles.y, 0);
        m_end.rotation = m_begin.rotation;
        Vector3 end = transform.position + m_begin.forward * Vector3.Distance(transform.position, point);
        // Without a battlefield the end piece lies at height 0.
        m_end.position = end with { y = m_battlefieldTransform ? m_battlefieldTransform.position.y : 0 };
    }

    private void UpdateColliderPosition(Vector3 point)
    {
        var box = (BoxCollider)Collider!;
        float length = Vector3.Distance(box.transform.position, point) + Math.Max(0, m_colliderExtraLength);
        box.transform.LookAt(point);
        box.center = new Vector3(0, 0, length / 2);
        // Turns a world length into the box's local one: a length of 12 at scale 2 gives 6.
        box.size = box.size with { z = length / transform.worldScale.x };
    }
}
