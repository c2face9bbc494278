/*
 * Turns its transform each frame by velocity times frame time; Pause just raises a flag, so the
 * object keeps its angle and goes on from there.
 */
namespace Game.Scene;

/// <summary>Spins its object, in degrees a second.</summary>
public sealed class Rotate : Component, ISpaceAdventurePauseSupport
{
    [Serialize] private Vector3 m_velocity;
    [Serialize] private Space m_space = Space.Local;

    public bool OnPause { get; private set; }

    public void Pause() => OnPause = true;

    public void Unpause() => OnPause = false;

    protected override void OnFrame()
    {
        if (!OnPause)
            transform.Rotate(m_velocity * Time.delta, m_space);
    }
}
