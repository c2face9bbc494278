namespace Game.Worlds;

/// <summary>One habit of a ship on the star map. Another one switches it on and off.</summary>
public abstract class SpaceAiBehaviour : Component
{
    protected NodeMapShip? m_playerShip;

    protected override void OnStart() => m_playerShip = EpisodeMap.Instance?.Ship;

    protected override void OnFrame() => ProcessStep();

    protected abstract void ProcessStep();
}
