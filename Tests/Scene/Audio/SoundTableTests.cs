/*
 * Holds the sound table and the game's content against the effects that the sound builder lists.
 * Ranks are compared clip by clip, and the name of each effect is searched for in the text of the
 * content files.
 */
using System.Text.RegularExpressions;
using Builder.Sounds;

namespace Tests;

public sealed class SoundTableTests : RealContentTest
{
    [Test]
    public void EachSoundOfTheTableHasTheRankOfItsClip() => Assert.Multiple(() =>
    {
        foreach (SoundData sound in Enum.GetValues<SoundType>().Select(SoundStorage.Instance.GetSoundData).OfType<SoundData>())
        {
            string clip = Path.GetFileNameWithoutExtension(sound.ClipPath);
            // Single throws if no effect, or more than one, bears the name of the clip.
            Assert.That(sound.Rank, Is.EqualTo(Library.Effects.Single(effect => effect.Name == clip).Rank), clip);
        }
    });

    [Test]
    public void NoSoundIsMadeThatNothingPlays()
    {
        string folder = Path.Combine(App.projectPath!, "Content");
        string content = string.Join('\n', Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) is ".xml" or ".table").Select(File.ReadAllText));
        // An underscore belongs to a word here, so "shot" would not be found in "shot_big".
        Assert.That(Library.Effects.Select(effect => effect.Name).Where(name => !Regex.IsMatch(content, $@"\b{name}\b")), Is.Empty);
    }
}
