namespace Game.Scene;

/// <summary>A beam from the casting ship to the pointer.</summary>
public sealed class LineCursor : TargetCursor
{
    private Transform? m_origin;

    private BoxCollider Box => (BoxCollider)Collider!;

    public void SetContent(ShipView owner, Transform origin, float width, float height)
    {
        Begin(owner, "Line");
        m_origin = origin;
        Box.center = Vector3.zero;
        Box.size = new Vector3(width, height, Box.size.z);
    }

    /// <summary>Its box reaches to the pointer; its marker shows where the shot will go.</summary>
    public override void MoveTo(Vector3 aim, Vector3 pointer)
    {
        if (!m_origin)
            return;

        base.MoveTo(aim, (m_origin.position + pointer) / 2);
        Box.transform.LookAt(m_origin.position);
        Box.size = Box.size with { z = Vector3.Distance(m_origin.position, pointer) / transform.worldScale.x };
    }
}
