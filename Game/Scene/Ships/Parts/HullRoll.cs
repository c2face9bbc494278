namespace Game.Scene;

/// <summary>
/// Tells a ship's bar how far to give way: a wing that a roll raises would else run through it.
/// </summary>
public sealed class HullRoll(ShipBehaviour ship, float[] rises)
{
    /// <summary>Degrees between two of the rises.</summary>
    public const int STEP = 15;

    /// <summary>How much higher the hull reaches at its bar than at rest, in the world.</summary>
    public float Rise
    {
        get
        {
            float step = ship.Root.transform.localEulerAngles.z / STEP;
            int below = (int)step;
            return Mathf.Lerp(rises[below % rises.Length], rises[(below + 1) % rises.Length], step - below) * ship.Scale;
        }
    }
}
