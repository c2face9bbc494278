namespace Game.Scene;

/// <summary>How a track begins and ends.</summary>
[Flags]
public enum PlaybackFlags { None = 0, FadeIn = 1, FadeOut = 2, Loop = 4 }

/// <summary>Plays one track on a source. Its fades take real time.</summary>
/// <param name="position">Where it begins, in samples.</param>
public sealed class PlaySoundTask(AudioSource source, Sound sound, int position, PlaybackFlags flags) : TaskBase
{
    private bool m_isStopping;

    public override void Stop() => m_isStopping = true;

    protected override IEnumerator Routine()
    {
        if (m_isStopping)
        {
            base.Stop();
            yield break;
        }

        source.clip = sound.Clip;
        source.loop = flags.HasFlag(PlaybackFlags.Loop);
        source.volume = 0;
        source.sample = position;
        source.Play();

        double start = Time.real;
        while (!m_isStopping && Fade(0, sound.Volume * sound.VolumeModifier, start, PlaybackFlags.FadeIn, sound.FadeInDuration))
            yield return null;

        while (!m_isStopping && source.isPlaying)
            yield return null;

        if (!m_isStopping)
            yield break;

        float volume = source.volume;
        start = Time.real;
        while (Fade(volume, 0, start, PlaybackFlags.FadeOut, sound.FadeOutDuration))
            yield return null;

        source.Stop();
        base.Stop();
    }

    /// <summary>One step of a fade; false once it is over.</summary>
    private bool Fade(float from, float to, double start, PlaybackFlags kind, float duration)
    {
        float share = (flags & kind) != 0 && duration > 0 ? (float)(Time.real - start) / duration : 1;
        source.volume = Mathf.Lerp(from, to, share);
        return share < 1;
    }
}
