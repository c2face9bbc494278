/*
 * Checks that compiled images replace a program only when they belong to its very build. After
 * writes a build and a fake compiler, applies the Precompiler and returns what then stands in the
 * program's place. The store outlives each call, so the calls within a test build on each other
 * and their order matters.
 */
using System.Runtime.Versioning;
using Builder;

namespace Tests;

/// <summary>A script stands for the compiler, whose package a machine may lack.</summary>
[Platform(Exclude = "Win"), UnsupportedOSPlatform("windows")]
public sealed class PrecompilerTests : EngineTest
{
    /// <summary>
    /// The script reads the program from its first argument and writes the image to its third. The
    /// failing one leaves half a file behind, which must never be used.
    /// </summary>
    private const string WORKS = """cat "$1" >"$3"; echo image >>"$3" """, FAILS = """echo half >"$3"; exit 1""";

    private static readonly byte[] s_first = File.ReadAllBytes(typeof(Rududa).Assembly.Location),
        s_second = File.ReadAllBytes(typeof(App).Assembly.Location);

    private static string Program => Path.Combine(SafeFile.Folder(Path.Combine(App.savePath, "bin")), "Program.dll");

    [Test]
    public void AnImageServesItsOwnBuildAgainAndNoOtherEvenWhenTheCompilerFails()
    {
        byte[] image = [.. s_first, .. "image\n"u8];

        Assert.That(After(s_first, WORKS).SequenceEqual(image), "compiled");
        // The compiler fails here, so the image can only come from the store.
        Assert.That(After(s_first, FAILS).SequenceEqual(image), "the same build takes the kept image");
        Assert.That(After(s_second, FAILS).SequenceEqual(s_second), "another build stays as it is");
    }

    [TestCase(true, TestName = "a build just before the compiler reads is kept, and not taken for the older one")]
    [TestCase(false, TestName = "a build while the compiler runs is kept")]
    public void ABuildMeanwhileIsNeverUndone(bool beforeReading)
    {
        // Overwrites the program itself while the compiler is at work, as a new build would.
        string build = $"""cp "{typeof(App).Assembly.Location}" "$1" """;

        Assert.That(After(s_first, beforeReading ? $"{build}; {WORKS}" : $"{WORKS}; {build}").SequenceEqual(s_second));
        // Bare or compiled, the result must begin with the first build. If the image made from the
        // second had been stored under the first, it would turn up here.
        Assert.That(After(s_first, FAILS).AsSpan().StartsWith(s_first));
    }

    private static byte[] After(byte[] build, string script)
    {
        string compiler = Path.Combine(App.savePath, "compiler");
        File.WriteAllText(compiler, $"#!/bin/sh\n{script}\n");
        // Without the right to execute, the script could not be started as a program.
        File.SetUnixFileMode(compiler, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        File.WriteAllBytes(Program, build);
        new Precompiler(compiler, Path.Combine(App.savePath, "store")).Apply([Path.GetDirectoryName(Program)!]);
        return File.ReadAllBytes(Program);
    }
}
