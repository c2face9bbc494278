/*
 * Places one dot by angle and distance, and plays its animations as the beam passes it, as it is
 * grabbed and as its trophy flies off.
 */
namespace Game.UI;

/// <summary>A dot of the radar. It lights up under the beam, and sends its trophy to a card.</summary>
public sealed class TrophySlot : Form
{
    [Serialize] private Widget m_lightningFx = null!;
    [Serialize] private SceneObject m_slot = null!;
    [Serialize] private SceneObject m_goldSlot = null!;

    public float Angle { get; private set; }

    public bool Golden
    {
        get => m_goldSlot.activeSelf;
        set
        {
            m_goldSlot.SetActive(value);
            m_slot.SetActive(!value);
        }
    }

    public void Place(float angle, float offset)
    {
        Angle = angle;
        Golden = false;
        // Angle 0 points up and growing angles turn counter-clockwise, so 90 lies to the left.
        transform.localPosition = Quaternion.Euler(0, 0, angle) * Vector3.up * offset;
        SampleAnimation(Event.Custom3, SampleMethod.LastFrame);
    }

    public void OnRayEnter() => PlayAnimation(Event.Custom2);

    public void OnGrab() => PlayAnimation(Event.Custom19);

    public void SendTo(Transform card)
    {
        Vector2 way = transform.PointToLocal(card.position);
        m_lightningFx.width = (int)way.length;
        // The effect is as long as the way and centred halfway along it, so it spans from dot to
        // card once turned.
        m_lightningFx.offset = way / 2;
        m_lightningFx.transform.localEulerAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.y, way.x)));
        PlayAnimation(Event.Custom20);
    }
}
