namespace Tests;

/// <summary>Base of tests that use the game's own tables and templates, on the same Monday at noon.</summary>
public abstract class RealContentTest : EngineTest
{
    [SetUp]
    public void LoadContent()
    {
        TimeManager.SetTime(START_TIME);
        GameContent.Load();
    }
}
