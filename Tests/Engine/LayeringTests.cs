/*
 * Guards the engine's dependencies: reflection checks which assemblies it references, and an index
 * of its source code checks that the graphics library is named in the backend folder alone.
 */
using Builder;

namespace Tests;

[Category("Guard")]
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

    [Test]
    public void OnlyTheBackendNamesTheGraphicsLibrary()
    {
        IEnumerable<CodeUse> users = CodeIndex.Of(nameof(Engine)).Uses
            .Where(use => use.Type.StartsWith("Raylib_cs", StringComparison.Ordinal));
        // Not.Empty matters because All would also pass for an index that found no use.
        Assert.That(users.Select(use => use.Place.file).Distinct(), Is.Not.Empty.And.All.StartWith("Engine/Backend/"));
    }
}
