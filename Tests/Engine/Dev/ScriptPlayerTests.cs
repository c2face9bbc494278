/*
 * Plays small scripts through Dev.Play and compares the returned text or the error message. One
 * command is registered at run time and one by attribute, and ProbeShelf offers named objects for
 * the lines that wait for something to appear or go.
 */
namespace Tests;

public sealed class ScriptPlayerTests : EngineTest
{
    [Test]
    public void CommandsOfSeveralWordsTakeQuotedArgumentsAndFrames()
    {
        Dev.Command("probe", _ => "short");
        // Both commands begin with "probe", and the longer name wins. The quotes keep "a b" as one
        // argument, and the remark adds no output.
        Assert.That(Dev.Play("# a remark\nrun probe slowly \"a b\" c\nrun probe"), Is.EqualTo("a b|c\nlater\nshort"));
    }

    [TestCase("\nrun no-such-thing", "script(2): error: run no-such-thing: There is no command")]
    [TestCase("gone ProbeShelf.m_things[1] 0.01", "it is still there")]
    [TestCase("gone ProbeShelf.m_things[Ferrystone] 0.01", "it is still there")]
    [TestCase("wait ProbeShelf.m_things[Millrace] 0.01", "it did not appear")]
    [TestCase("wait shelf/a/missing 0.01", "it did not appear")]
    [TestCase("wait ProbeShelf.m_thing", "ProbeShelf has no member \"m_thing\"")]
    public void AFailedLineSaysWhereAndWhatItFound(string script, string message)
    {
        ProbeShelf shelf = new SceneObject("shelf").Add<ProbeShelf>();
        shelf.m_things = [new SceneObject("a", shelf.transform), new SceneObject("b", shelf.transform)];
        shelf.m_things[1].Add<Label>().text = "Ferrystone";
        Assert.That(() => Dev.Play(script), Throws.TypeOf<ScriptException>().With.Message.Contains(message));
    }

    [DevCommand("probe slowly")]
    private static IEnumerator Slowly(string[] arguments)
    {
        // Yielded strings become lines of output, while the yielded wait lets game time pass
        // before the command goes on.
        yield return string.Join('|', arguments);
        double start = Time.now;
        yield return Wait.Seconds(1);
        yield return Time.now - start > 0.99 ? "later" : "too early";
    }

    private sealed class ProbeShelf : Component
    {
        public SceneObject[] m_things = [];
    }
}
