/*
 * Checks that every new build is copied to a folder of its own, so that a running game keeps its
 * files. Build writes fake program output, Make copies it and follows the file named current to
 * the newest copy, and Read looks into a copy. Everything is kept on disk, since each Make uses a
 * new GameCopy.
 */
using Builder;

namespace Tests;

public sealed class GameCopyTests : EngineTest
{
    private static string Artifacts => Path.Combine(App.savePath, "artifacts");

    [Test]
    public void EachBuildGetsACopyOfItsOwnAndARunningGameKeepsTheOneBefore()
    {
        Build("one");
        string first = Make();
        // Without a new build in between, the second Make must return the same folder.
        Assert.That((Make(), Read(first)), Is.EqualTo((first, "one")), "nothing is copied twice");

        Build("three");
        string second = Make();
        Assert.That((Read(second), Read(first)), Is.EqualTo(("three", "one")));

        foreach (string later in new[] { "later", "latest" })
        {
            Build(later);
            Make();
        }

        // Four builds were copied and three folders remain, so the oldest has been removed. The
        // file current is no directory and is not counted.
        Assert.That(Directory.GetDirectories(Path.Combine(Artifacts, "game")), Has.Length.EqualTo(3).And.None.EqualTo(first));
    }

    private static void Build(string code)
    {
        foreach (string program in new[] { "Client", "Server" })
        {
            string folder = Path.Combine(Artifacts, "bin", program, "debug");
            Directory.CreateDirectory(Path.Combine(folder, "runtimes"));
            File.WriteAllText(Path.Combine(folder, $"{program}.dll"), code);
            // An empty file in a subfolder makes the copy go deeper than the top level.
            File.WriteAllText(Path.Combine(folder, "runtimes", "native"), "");
        }
    }

    private static string Make()
    {
        new GameCopy(Artifacts, "debug").Make(compiler: null);
        string folder = Path.Combine(Artifacts, "game");
        return Path.Combine(folder, File.ReadAllText(Path.Combine(folder, "current")));
    }

    private static string Read(string copy) => File.ReadAllText(Path.Combine(copy, "Server", "debug", "Server.dll"));
}
