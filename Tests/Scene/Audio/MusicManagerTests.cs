/*
 * Listens to the one audio source of the music while tracks change, end or repeat. The tests start
 * a track with Play, let time pass and read the clip, its position or the recorded sound. Play
 * only begins a change, so they wait before they look.
 */
namespace Tests;

public sealed class MusicManagerTests : RealContentTest
{
    private static AudioSource Source => MusicManager.AudioSource;

    [Test]
    public void OneTrackFadesOutBeforeTheNextAndTheLobbyGoesOnWhereItWas()
    {
        MusicManager.Play(MusicType.Lobby);
        Seconds(4);
        AudioClip? lobby = Source.clip;
        float volume = Source.volume;
        int position = Source.sample;

        MusicManager.Play(MusicType.Battle_01);
        Frames(6);
        Assert.That((Source.clip, Source.volume < volume), Is.EqualTo((lobby, true)));
        Seconds(4);
        Assert.That(Source.clip, Is.Not.Null.And.Not.SameAs(lobby));

        MusicManager.Play(MusicType.Lobby);
        Until(() => Source.clip == lobby);
        // Above 0 rules out a fresh start, and a tenth of a second of drift is allowed.
        Assert.That(Source.sample, Is.GreaterThan(0).And.EqualTo(position).Within(lobby!.rate / 10));
    }

    [Test]
    public void TheMusicOfAVictoryPlaysOnce()
    {
        MusicManager.Play(MusicType.Battle_Victory);
        Until(() => Source.isPlaying);
        Seconds(Source.clip!.length + 0.2f);

        Assert.That((Source.isPlaying, MusicManager.CurrentMusicType), Is.EqualTo((false, MusicType.Unknown)));
    }

    [Test]
    public void ATrackGoesRoundWithoutAPause()
    {
        var recorder = new Recorder();
        Audio.recorder = recorder;
        MusicManager.Play(MusicType.Battle_Boss);
        Until(() => Source.isPlaying);
        Seconds(0.5f);

        // Shortly before its end, twice.
        for (int round = 0; round < 2; round++)
        {
            // Half a second before the end, so the next second runs across the seam.
            Source.sample = Source.clip!.samples - Source.clip.rate / 2;
            Seconds(1);
        }

        float[] heard = recorder.waveform.ToLevels()[Mixer.RATE..];
        // Each fiftieth of a second needs a peak, so a gap that fills one such piece fails.
        Assert.That(heard.Chunk(Mixer.RATE / 50).Select(moment => moment.Max(MathF.Abs)), Is.All.GreaterThan(0.003f));
    }
}
