namespace Game.Scene;

/// <summary>Starts sounds that may outlive their object, such as the report of a shot that is gone after a moment.</summary>
public sealed class CreateAudioSourceOnStart : Component
{
    public const string FOLDER = "AudioSources";

    [Serialize] private List<Info> m_objects = [];

    protected override void OnStart()
    {
        if (!AudioSourceEx.GlobalEnabled)
            return;

        foreach (Info info in m_objects)
        {
            AudioSourceEx? sound =
                BattleSettings.CreateEffect(info.source, SceneFolder.Get(FOLDER), transform.position, transform.rotation, Vector3.one);
            if (!sound)
                continue;

            sound.DestroyOnEnd = true;
            sound.Instigator = obj;
            if (info.follow)
                Follow.Attach(sound.obj, info.followTarget ? info.followTarget : transform);
        }
    }

    /// <summary>One sound to start.</summary>
    public sealed class Info
    {
        [Serialize] public AudioSourceEx? source;
        [Serialize] public bool follow;

        /// <summary>Null for the object that starts the sound.</summary>
        [Serialize] public Transform? followTarget;
    }
}
