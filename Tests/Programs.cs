using System.Diagnostics;

namespace Tests;

/// <summary>Runs the programs that were built beside the tests.</summary>
public static class Programs
{
    /// <returns>The exit code, and the lines of the error stream followed by those of the output.</returns>
    public static (int Code, string[] Lines) Run(string project, params string[] arguments)
    {
        var own = new DirectoryInfo(App.dataPath);
        string program = Path.Combine(own.Parent!.Parent!.FullName, project, own.Name, project + ".dll");
        var start = new ProcessStartInfo("dotnet", [program, .. arguments]) { RedirectStandardOutput = true, RedirectStandardError = true };
        using Process process = Process.Start(start)!;
        (Task<string> errors, Task<string> printed) = (process.StandardError.ReadToEndAsync(), process.StandardOutput.ReadToEndAsync());
        if (!process.WaitForExit(TimeSpan.FromMinutes(2)))
            process.Kill();
        process.WaitForExit();
        return (process.ExitCode, (errors.Result + printed.Result).Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
    }
}
