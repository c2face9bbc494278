namespace Tests;

/// <summary>Base of tests that use the game's own tables and templates.</summary>
public abstract class RealContentTest : EngineTest
{
    [SetUp]
    public void LoadContent() => GameContent.Load();
}
