namespace Tests;

/// <summary>Base of tests that start from a fresh <see cref="TestData"/>.</summary>
public abstract class DataTest : EngineTest
{
    [SetUp]
    public void InstallTestData() => TestData.Install();
}
