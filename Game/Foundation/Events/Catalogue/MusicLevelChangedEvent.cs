namespace Game.Foundation;

/// <summary>The music volume is changed in the options.</summary>
public sealed class MusicLevelChangedEvent(float volume, float previousVolume) : GameEventBase
{
    public float NewVolume { get; } = volume;

    /// <summary>The new volume where the music was silent before.</summary>
    public float PreviousVolume { get; } = previousVolume == 0 ? volume : previousVolume;
}
