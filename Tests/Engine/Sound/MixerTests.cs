/*
 * Checks the mixer by the samples it delivers. PlugIn installs a speaker that only keeps the fill
 * callback, and Hear runs a frame, so that changes to the sources can take effect, and then pulls
 * as many stereo samples as a test asks for. Without a device pulling at its own pace, a test can
 * state what is heard at a given sample. Source and Plays put clips into the scene, Plays also
 * telling whether the sound was let in.
 */
namespace Tests;

public sealed class MixerTests : EngineTest
{
    private const int RATE = Mixer.RATE;

    private TestSpeaker m_speaker = null!;

    /// <summary>
    /// Window and graphics card of the current backend are handed on, so only the speaker changes.
    /// </summary>
    [SetUp]
    public void PlugIn() => Backend.Use(Backend.window, Backend.gpu, m_speaker = new TestSpeaker());

    /// <summary>
    /// At pitch 2 the samples 0, 2 and 4 are read, here 0, 0.2 and 0.4 before the volume, and then
    /// the clip of six is over. At pitch 0.5 every other value lies halfway between two samples.
    /// With the loop, position 6 wraps to 0.
    /// </summary>
    [TestCase(0.5f, 2, false, new[] { 0, 0.1f, 0.2f, 0, 0 })]
    [TestCase(1, 0.5f, false, new[] { 0, 0.05f, 0.1f, 0.15f, 0.2f })]
    [TestCase(1, 2, true, new[] { 0, 0.2f, 0.4f, 0, 0.2f })]
    public void AClipIsMixedWithItsVolumeAndPitch(float volume, float pitch, bool loop, float[] expected)
    {
        AudioSource source = Source(AudioClip.Create([0, 0.1f, 0.2f, 0.3f, 0.4f, 0.5f], RATE, 1));
        source.volume = volume;
        source.pitch = pitch;
        source.loop = loop;
        source.Play();
        Assert.That(Hear(5).Select(sample => sample.x), Is.EqualTo(expected).Within(1 / Waveform.FULL));
    }

    [Test]
    public void WithoutADeviceSoundsTakeTheirRealTimeAlsoInAPause()
    {
        // This removes the test speaker as well: nobody pulls samples now, so the sound has to
        // advance with the frames.
        Backend.UseNull();
        AudioSource source = Source(Tone(0.1f, seconds: 1));
        Time.scale = 0;
        source.Play();
        Frames(30);
        source.Pause();
        Frames(60);
        // 30 frames are half a second, although the time scale is 0, and the 60 paused ones add
        // nothing. After 29 more the clip of one second has a frame left, and two more take it
        // past its end.
        Assert.That(source.sample, Is.EqualTo(RATE / 2).Within(2));
        source.Resume();
        Frames(29);
        Assert.That(source.isPlaying);
        Frames(2);
        Assert.That(source.isPlaying, Is.False);
    }

    [Test]
    public void TheSpeakerIsServedWhileTheGameWaitsForAClipToBeDecoded()
    {
        Source(Tone(0.1f)).Play();
        bool served = false;
        var late = new Deferred<Waveform>(Decode, Decode, "music");
        Source(new AudioClip(late)).Play();
        Frames();
        Assert.That(served);

        // Runs while a frame waits for the clip, and has another thread ask for samples meanwhile.
        // If the mixer were locked during decoding, that request would hang and served would be
        // false after 20 seconds.
        Waveform Decode()
        {
            Thread.Sleep(100);
            served = Task.Run(() => m_speaker.Fill!(new float[2])).Wait(TimeSpan.FromSeconds(20));
            return new Waveform(new short[RATE], RATE, 1);
        }
    }

    [Test]
    public void PlaceOnTheScreenAndDistanceCount()
    {
        Camera camera = new SceneObject("camera") { tag = Camera.MAIN_TAG }.Add<Camera>();
        AudioSource source = Source(Tone(0.5f));
        // A viewport x of 1 is the right edge of the screen, so the sound belongs to the right.
        source.transform.position = camera.ViewportToWorld(new Vector3(1, 0.5f, 10));
        source.spatial = 1;
        source.reach = source.transform.position.length / 2;
        source.Play();
        // The sound is twice its reach away, and the right side gets half of its level, 0.25; the
        // left side gets less, 0.1, because of the place on the screen.
        Assert.That(Vector2.Distance(Hear(1)[0], new Vector2(0.1f, 0.25f)), Is.LessThan(1e-4));
    }

    [Test]
    public void AStoppedSoundFadesInsteadOfClicking()
    {
        AudioSource source = Source(Tone(0.5f));
        source.Play();
        Hear(100);
        source.obj.SetActive(false);
        Vector2[] tail = Hear(400);
        // The source counts as stopped at once, yet the first sample still has the full level and
        // only the last is silent.
        Assert.That((tail[0].x, tail[^1].x, source.isPlaying), Is.EqualTo((0.5f, 0f, false)));
        // A hard stop would show here as a single drop of 0.5.
        Assert.That(tail.Zip(tail.Skip(1), (a, b) => a.x - b.x).Max(), Is.LessThan(0.01));
    }

    [Test]
    public void TwinsAreHeardOnceAndRoutineGivesWayWhenAllVoicesAreBusy()
    {
        AudioClip shot = Tone(0.01f);
        Assert.That(new[] { Plays(shot, SoundRank.Routine), Plays(shot, SoundRank.Routine), Plays(shot, SoundRank.Plain) },
            Is.EqualTo(new[] { true, false, true }));
        // Tone makes a new clip each time, so these are no twins of each other and are refused
        // only for want of a voice.
        Assert.That(Enumerable.Range(0, 20).Count(_ => Plays(Tone(0.01f), SoundRank.Routine)), Is.EqualTo(Mixer.VOICES - 1));
        Assert.That(Plays(Tone(0.01f), SoundRank.Ability));
    }

    [Test]
    public void AnEventPressesTheMusicDownForAMoment()
    {
        Plays(Tone(0.1f, seconds: 3), SoundRank.Music);
        // The event is a silent clip, so all that is heard is the music and what the event does to
        // it.
        Plays(Tone(0), SoundRank.Event);
        Vector2[] heard = Hear(RATE * 3 / 2);
        // Four decibels down leaves about 0.063 of the 0.1, a fifth of a second in; after one and
        // a half seconds the music is back at its own level.
        Assert.That(heard[RATE / 5].x, Is.EqualTo(0.1f * Mixer.FromDecibels(-4)).Within(1e-3));
        Assert.That(heard[^1].x, Is.EqualTo(0.1f).Within(1e-3));
    }

    [Test]
    public void ALoudSumIsLimitedWithoutLosingItsShape()
    {
        // A period is 48 samples, so the last 480 samples below hold ten whole waves and their
        // average is not skewed by a partial one.
        float[] wave = [.. Enumerable.Range(0, RATE).Select(i => MathF.Sin(i * MathF.Tau / 48))];
        for (int i = 0; i < 8; i++)
            Plays(AudioClip.Create(wave, RATE, 1), SoundRank.Story);
        float[] heard = Array.ConvertAll(Hear(4800), sample => MathF.Abs(sample.x));
        // Eight such waves in step would add up to 8; the limit is one decibel below full, about
        // 0.89.
        Assert.That(heard.Max(), Is.InRange(0.8, Mixer.FromDecibels(-1)));
        // The mean of a rectified sine is 2/π of its peak, about 0.64, whereas a wave cut off flat
        // would come close to 1.
        Assert.That(heard[^480..].Average() / heard[^480..].Max(), Is.EqualTo(2 / Math.PI).Within(0.02), "still a sine, not a square");
    }

    [Test]
    public void AWavFileIsReadAndRubbishIsRefused()
    {
        // Little-endian fields: a length of 16, then format 1, 2 channels, 0x1F40 or 8000 samples
        // a second, 32000 bytes a second, 4 bytes for a sample of both channels and 16 bits.
        byte[] format = [16, 0, 0, 0, 1, 0, 2, 0, 0x40, 0x1F, 0, 0, 0, 0x7D, 0, 0, 4, 0, 16, 0];
        byte[] file = [.. "RIFF"u8, 44, 0, 0, 0, .. "WAVEfmt "u8, .. format, .. "data"u8, 8, 0, 0, 0, 0, 0x40, 0, 0xC0, 0, 0x20, 0, 0];
        Waveform sound = Backend.codec.DecodeSound(file)!;
        Assert.That((sound.rate, sound.channels), Is.EqualTo((8000, 2)));
        // The samples are signed 16 bit values: 0x4000 is 16384 of 32768, or 0.5; 0xC000 is -0.5
        // and 0x2000 is 0.25.
        Assert.That(sound.ToLevels(), Is.EqualTo(new[] { 0.5f, -0.5f, 0.25f, 0 }).Within(1e-3));
        Assert.That(Backend.codec.DecodeSound(file.AsSpan(0, 10)), Is.Null);
    }

    private static AudioClip Tone(float level, float seconds = 0.5f) =>
        AudioClip.Create([.. Enumerable.Repeat(level, (int)(RATE * seconds))], RATE, 1);

    private static AudioSource Source(AudioClip clip)
    {
        AudioSource source = new SceneObject("sound").Add<AudioSource>();
        source.clip = clip;
        return source;
    }

    /// <summary>
    /// isPlaying is read right after Play, with no frame between, so it tells whether the sound was
    /// given a voice.
    /// </summary>
    private static bool Plays(AudioClip clip, SoundRank rank)
    {
        AudioSource source = Source(clip);
        source.rank = rank;
        source.Play();
        return source.isPlaying;
    }

    private Vector2[] Hear(int samples)
    {
        Frames();
        float[] stereo = new float[samples * 2];
        m_speaker.Fill!(stereo);
        return [.. stereo.Chunk(2).Select(pair => new Vector2(pair[0], pair[1]))];
    }

    private sealed class TestSpeaker : ISpeaker
    {
        public Action<Span<float>>? Fill { get; private set; }

        /// <summary>
        /// Stores the callback and reports success in one expression; Hear depends on it having
        /// been stored.
        /// </summary>
        public bool Open(int rate, Action<Span<float>> fill) => (Fill = fill) is not null;

        public void Close() => Fill = null;
    }
}
