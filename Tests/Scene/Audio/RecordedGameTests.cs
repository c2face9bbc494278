/*
 * Runs the client as a headless, seeded program and judges the sound it records. Each test hands
 * its switches to Record, which adds the recording path and a fresh home folder and returns the
 * printed lines and the cue list. The tests then search the cues by clip name, while Record itself
 * fails on a bad exit code or a sound that clips.
 */
namespace Tests;

/// <summary>What a player hears, from the real program.</summary>
[Category("Programs")]
public sealed class RecordedGameTests
{
    [Test]
    public void OfABattleAllThatMattersIsHeardAndWhatFiresOftenVaries()
    {
        (string[] lines, string[] cues) = Record("--headless", "--staged", "--fps", "60", "--seed", "7",
            "--battle", "Windlass@20,Plumbline,Sleetfox,Descant", "Snag,Fray,Snag,Fray/Shears,Slubber,Snag/Shears,Shears,Fray");

        // Each destruction that is printed needs at least one explosion cue. Positive keeps a
        // battle without losses from passing as 0 against 0.
        int destroyed = lines.Count(line => line.Contains("is destroyed by", StringComparison.Ordinal));
        Assert.Multiple(() =>
        {
            Assert.That(cues.Where(cue => cue.EndsWith("left out")), Has.None.Matches("explosion|charge"));
            Assert.That(cues.Count(cue => cue.Contains(" explosion_")), Is.GreaterThanOrEqualTo(destroyed).And.Positive);
            Assert.That(cues, Has.Some.EndsWith(" charge"));
            // The clip is the second word of a cue, so repeats of one clip count once.
            Assert.That(cues.Select(cue => cue.Split(' ')[1]).Where(clip => clip.StartsWith("machine_gun")).Distinct().Count(),
                Is.EqualTo(3));
        });
    }

    [Test]
    public void EachCardFromAChestIsHeard()
    {
        string script = Path.Combine(App.projectPath!, "Tests", "Scripts", "containers.play");
        (_, string[] cues) = Record("--headless", "--fps", "30", "--seed", "3", "--play", script);

        Assert.That(cues.Count(cue => cue.Contains(" card_") || cue.Contains(" reward_")), Is.GreaterThanOrEqualTo(11), "one, and ten");
        Assert.That(cues, Has.Some.EndsWith(" chest_open").And.Some.EndsWith(" window_open").And.Some.EndsWith(" lobby"));
    }

    /// <returns>What the program printed, and what it played, which never clips.</returns>
    private static (string[] Lines, string[] Cues) Record(params string[] switches)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory();
        string file = Path.Combine(folder.FullName, "heard.wav");
        (int code, string[] lines) = Programs.Run("Client",
            [.. switches, "--record", file, "--home", Path.Combine(folder.FullName, "home")]);
        Assert.That(code, Is.Zero, () => string.Join('\n', lines));

        string[] cues = File.ReadAllLines($"{file}.txt");
        float peak = Backend.codec.DecodeSound(File.ReadAllBytes(file))!.ToLevels().Max(MathF.Abs);
        // Both files are read by now, and deleting before the peak is judged leaves no folder
        // behind when something clips.
        folder.Delete(recursive: true);
        Assert.That(peak, Is.LessThan(1), "something clips");
        return (lines, cues);
    }
}
