using System.Runtime.Versioning;
using Builder;

namespace Tests;

/// <summary>A script stands for the compiler, whose package a machine may lack.</summary>
[Platform(Exclude = "Win"), UnsupportedOSPlatform("windows")]
public sealed class PrecompilerTests : EngineTest
{
    private static readonly byte[] s_first = File.ReadAllBytes(typeof(Rududa).Assembly.Location), s_second = File.ReadAllBytes(typeof(App).Assembly.Location);

    private static string Program => Path.Combine(SafeFile.Folder(Path.Combine(App.savePath, "bin")), "Program.dll");

    [Test]
    public void AnImageServesItsOwnBuildAgainAndNoOtherEvenWhenTheCompilerFails()
    {
        const string WORKS = """cat "$1" >"$3"; echo image >>"$3" """, FAILS = """echo half >"$3"; exit 1""";
        byte[] image = [.. s_first, .. "image\n"u8];

        Assert.That(After(s_first, WORKS).SequenceEqual(image), "compiled");
        Assert.That(After(s_first, FAILS).SequenceEqual(image), "the same build takes the kept image");
        Assert.That(After(s_second, FAILS).SequenceEqual(s_second), "another build stays as it is");
    }

    private static byte[] After(byte[] build, string script)
    {
        string compiler = Path.Combine(App.savePath, "compiler");
        File.WriteAllText(compiler, $"#!/bin/sh\n{script}\n");
        File.SetUnixFileMode(compiler, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        File.WriteAllBytes(Program, build);
        new Precompiler(compiler, Path.Combine(App.savePath, "store")).Apply([Path.GetDirectoryName(Program)!]);
        return File.ReadAllBytes(Program);
    }
}
