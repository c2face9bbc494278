namespace Game.Scene;

/// <summary>
/// Tells a ship's bar how far to give way: a wing that a roll raises would else run through it.
/// </summary>
public sealed class HullRoll(ShipBehaviour ship, Mesh hull, float heading)
{
    /// <summary>Degrees between two places at which the hull is measured.</summary>
    private const int STEP = 15;

    /// <summary>Measured when a roll comes there: it takes every corner of the hull, and most ships never turn over.</summary>
    private readonly float?[] m_rises = new float?[360 / STEP];

    /// <summary>How much higher the hull reaches at its bar than at rest, in the world.</summary>
    public float Rise
    {
        get
        {
            float step = ship.Root.transform.localEulerAngles.z / STEP;
            int below = (int)step;
            return Mathf.Lerp(RiseAt(below), RiseAt(below + 1), step - below) * ship.Scale;
        }
    }

    private float RiseAt(int step)
    {
        int place = step % m_rises.Length;
        return m_rises[place] ??= HullFittings.GetRollRise(hull, heading, place * STEP);
    }
}
