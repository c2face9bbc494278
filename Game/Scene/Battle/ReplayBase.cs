namespace Game.Scene;

/// <summary>The door to a recorder of battles. This one records nothing; a platform that can puts its own in its place.</summary>
public class ReplayBase
{
    public static ReplayBase Instance { get; set; } = new();

    public virtual bool IsSupported => false;
    public virtual bool CanShowRecording => false;
    public virtual bool IsRecording => false;
    public virtual bool LastRecordingSucceeded => true;

    public virtual void StartRecording() { }

    public virtual void StopRecording() { }

    public virtual void ShowRecording() { }

    public virtual void DiscardRecording() { }
}
