using Builder.Sounds;

namespace Tests;

public sealed class SoundLibraryTests : EngineTest
{
    [Test]
    public void EveryClipIsPackedAudibleAndUnclipped()
    {
        GameContent.Load();
        IEnumerable<string> names = Library.Effects.SelectMany(effect => Enumerable.Range(0, effect.Takes).Select(effect.ClipName)).Append("music/battle");
        Assert.Multiple(() =>
        {
            foreach (string name in names)
            {
                float peak = Assets.Find<AudioClip>(name)!.waveform.samples.Max(MathF.Abs);
                Assert.That(peak, Is.InRange(0.01f, 0.99f), name);
            }
        });
    }
}
