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
        string root = App.projectPath!;
        List<string> users =
        [
            .. new[] { "Engine", "Game", "Client", "Builder", "Server", "Serializer" }
                .SelectMany(project => Directory.EnumerateFiles(Path.Combine(root, project), "*.cs", SearchOption.AllDirectories))
                .Append(Path.Combine(root, "Usings.cs"))
                .Where(file => File.ReadAllText(file).Contains("Raylib_cs"))
                .Select(file => Path.GetRelativePath(root, file).Replace('\\', '/')),
        ];
        Assert.That(users, Is.Not.Empty.And.All.StartWith("Engine/Backend/"));
    }
}
