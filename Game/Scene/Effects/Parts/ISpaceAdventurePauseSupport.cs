namespace Game.Scene;

/// <summary>Something that the space adventure's world map halts while it is paused.</summary>
public interface ISpaceAdventurePauseSupport
{
    bool OnPause { get; }

    void Pause();

    void Unpause();
}

/// <summary>Something whose movement the world map lets begin part of the way along its path.</summary>
public interface ISpaceAdventureOffsetStart
{
    void StartWithOffset(float clamped01Value);
}
