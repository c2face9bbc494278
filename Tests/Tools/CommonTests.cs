using System.Diagnostics;

namespace Tests;

/// <summary>What the scripts share. Windows has scripts of its own.</summary>
[Platform(Exclude = "Win")]
public sealed class CommonTests
{
    /// <summary>A script would go on with the programs of the build before, and call a change sound that doesn't even compile.</summary>
    [TestCase(0, ExpectedResult = 0)]
    [TestCase(1, ExpectedResult = 1)]
    public int AFailedBuildIsNoticed(int code)
    {
        string script = $$"""
            set -euo pipefail
            root=.
            . Tools/common.sh
            dotnet() { echo "Round.cs(7): error"; return {{code}}; }
            compile Emberwake.slnx
            """;
        var start = new ProcessStartInfo("bash", ["-c", script])
            { WorkingDirectory = App.projectPath, RedirectStandardOutput = true, RedirectStandardError = true };
        using Process shell = Process.Start(start)!;
        shell.WaitForExit();
        return shell.ExitCode;
    }
}
