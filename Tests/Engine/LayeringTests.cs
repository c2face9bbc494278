namespace Tests;

public sealed class LayeringTests
{
    [Test]
    public void TheEngineReferencesNothingButItsGraphicsLibrary()
    {
        IEnumerable<string?> foreign = typeof(App).Assembly.GetReferencedAssemblies()
            .Select(assembly => assembly.Name)
            .Where(name => !name!.StartsWith("System") && !name.StartsWith("Microsoft.Win32") && name != "Raylib-cs");
        Assert.That(foreign, Is.Empty);
    }
}
