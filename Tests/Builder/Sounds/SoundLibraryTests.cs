/*
 * Checks the sounds of the game and the codec that stores them. Some tests load the packed content
 * and measure its clips, so GameContent.Load must come first there; the others make their own
 * waveforms or texts. Measured qualities stand in for listening: SoundProfile turns a clip into
 * numbers that can be compared.
 */
using Builder.Sounds;

namespace Tests;

public sealed class SoundLibraryTests : EngineTest
{
    [Test]
    public void EveryClipIsPackedAudibleAndUnclipped()
    {
        GameContent.Load();
        // Takes count from 0, and each has a clip of its own; the music is no effect and is added
        // by hand.
        IEnumerable<string> names = Library.Effects.SelectMany(effect => Enumerable.Range(0, effect.Takes).Select(effect.ClipName))
            .Append("music/battle");
        // Goes on after a failure, so one run names every bad clip.
        Assert.Multiple(() =>
        {
            foreach (string name in names)
            {
                float peak = Assets.Find<AudioClip>(name)!.waveform.ToLevels().Max(MathF.Abs);
                Assert.That(peak, Is.InRange(0.01f, 0.99f), name);
            }
        });
    }

    /// <summary>
    /// The two formats alternate across threads, so any state shared between encodings would show
    /// as a wrong signature in the first four bytes.
    /// </summary>
    [Test]
    public void ClipsThatAreEncodedSideBySideKeepTheirFormats() => Parallel.For(0, 3000, clip =>
    {
        byte[] file = Backend.codec.EncodeSound(new Waveform(new short[40], 44100, 2), clip % 2 == 0 ? SoundFormat.Wav : SoundFormat.Qoa);
        Assert.That(System.Text.Encoding.ASCII.GetString(file, 0, 4), Is.EqualTo(clip % 2 == 0 ? "RIFF" : "qoaf"));
    });

    /// <summary>They stand in the code as texts of several lines, and a copy of the code may have those of Windows.</summary>
    [Test]
    public void TunesAndChordsAreReadWhateverEndsTheirLines()
    {
        // Written with escapes, so the line ends of this source file have no say. A carriage
        // return left in place would make the chord "Em7\r" instead of "Em7".
        const string TUNE = "G4:2 A4 B4\nC5:4", CHORDS = "G Em7\nC";
        List<Note> tune = Notes.Read(TUNE);

        Assert.That(Notes.Read(TUNE.ReplaceLineEndings("\r\n")), Is.EqualTo(tune));
        Assert.That(new Harmony(CHORDS.ReplaceLineEndings("\r\n"), 4, tune).Chords.Select(chord => chord.Name),
            Is.EqualTo(new[] { "G", "Em7", "C" }));
    }

    [Test]
    public void ACompressedLoopIsAsTrueAtItsSeamAsElsewhere([Values(1, 2)] int channels)
    {
        const int LENGTH = 12000, PERIOD = 100;
        // 12000 frames hold exactly 120 periods, so the end runs smoothly into the start. The
        // cosine starts at its peak, where an encoder that starts from silence would be off. The
        // integer division gives all channels of a frame the same level.
        float[] levels = [.. Enumerable.Range(0, LENGTH * channels).Select(i => 0.5f * MathF.Cos(MathF.Tau * (i / channels) / PERIOD))];

        Waveform heard =
            Backend.codec.DecodeSound(Backend.codec.EncodeSound(Waveform.FromLevels(levels, 44100, channels), SoundFormat.Qoa))!;

        // Comparing whole arrays also demands that no frame is added or lost.
        Assert.That(heard.ToLevels(), Is.EqualTo(levels).Within(0.002f));
    }

    /// <summary>
    /// Runs for takes 0, 1 and 2, so all four effects need at least three.
    /// </summary>
    [Test]
    public void AMissileALaserAndAShieldHitAreToldApartInEveryTake([Range(0, 2)] int take)
    {
        GameContent.Load();
        SoundProfile Hear(string name) =>
            new(Assets.Find<AudioClip>(Library.Effects.Single(effect => effect.Name == name).ClipName(take))!.waveform);
        SoundProfile missile = Hear("missile_launch");
        SoundProfile laser = Hear("laser");
        SoundProfile shield = Hear("shield_hit");
        SoundProfile hull = Hear("hull_hit");

        Assert.Multiple(() =>
        {
            Assert.That(missile.Attack, Is.GreaterThan(0.1 + Math.Max(laser.Attack, shield.Attack)), "only the missile swells");
            Assert.That(missile.Length, Is.GreaterThan(2 * Math.Max(laser.Length, shield.Length)), "it lasts longest");
            Assert.That(missile.Tonality, Is.LessThan(laser.Tonality / 4), "and has no pitch");
            // An octave is a doubling of frequency, hence the factor 2.
            Assert.That(laser.Centre, Is.GreaterThan(2 * shield.Centre), "the laser lies an octave above the shield");
            Assert.That(laser.Drift, Is.LessThan(-0.75), "it falls");
            Assert.That(shield.Drift, Is.GreaterThan(0.2), "the shield rises");
            // Together with the missile's limit this puts the shield more than eight times above
            // the missile.
            Assert.That(shield.Tonality, Is.GreaterThan(2 * laser.Tonality), "it rings");
            Assert.That(shield.Length, Is.GreaterThan(3 * hull.Length), "and far longer than a hull");
        });
    }
}
