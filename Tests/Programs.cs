using System.Diagnostics;

namespace Tests;

/// <summary>Runs the programs that were built beside the tests.</summary>
public static class Programs
{
    /// <summary>Only a program that hangs takes it all. On a busy machine the content's check has needed more than two minutes.</summary>
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(10);

    /// <returns>The exit code, and the lines of the error stream followed by those of the output.</returns>
    public static (int Code, string[] Lines) Run(string project, params string[] arguments)
    {
        using Process process = Start(project, arguments);
        Task<string> errors = process.StandardError.ReadToEndAsync();
        Task<string> printed = process.StandardOutput.ReadToEndAsync();
        if (!process.WaitForExit(s_patience))
            process.Kill();
        process.WaitForExit();
        return (process.ExitCode,
            (errors.Result + printed.Result).Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
    }

    /// <summary>Ends the program as a crash would, as soon as it prints a line with that beginning. Fails if it ends without one.</summary>
    public static void KillAt(string beginning, string project, string[] arguments, Action? before = null)
    {
        using Process process = Start(project, arguments);
        Await(beginning, process);
        before?.Invoke();
        process.Kill();
        process.WaitForExit();
    }

    /// <summary>Asks the program to end as a log-out does, as soon as it prints a line with that beginning.</summary>
    /// <param name="temporary">The folder that it takes for that of temporary files.</param>
    /// <returns>The exit code.</returns>
    public static int StopAt(string beginning, string temporary, string project, string[] arguments)
    {
        using Process process = Start(project, arguments, temporary);
        Await(beginning, process);

        // The shell has the command in it. The program of that name isn't on every system.
        using (var shell = Process.Start("sh", ["-c", $"kill {process.Id}"]))
            shell.WaitForExit();
        if (!process.WaitForExit(s_patience))
            process.Kill();
        process.WaitForExit();
        return process.ExitCode;
    }

    private static void Await(string beginning, Process process)
    {
        Task<string> errors = process.StandardError.ReadToEndAsync();
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (line.StartsWith(beginning, StringComparison.Ordinal))
                return;
        }

        Assert.Fail(errors.Result);
    }

    /// <summary>What the program prints is for the caller to read, and its input for him to write.</summary>
    public static Process Start(string project, string[] arguments, string? temporary = null)
    {
        var own = new DirectoryInfo(App.dataPath);
        string program = Path.Combine(own.Parent!.Parent!.FullName, project, own.Name, project + ".dll");
        var start = new ProcessStartInfo("dotnet", [program, .. arguments])
            { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true };

        // What they read and write may not follow the language of the machine. Persian has a calendar, a comma and a minus of its own.
        start.Environment["LC_ALL"] = "fa_IR.UTF-8";
        if (temporary != null)
            start.Environment["TMPDIR"] = temporary;
        return Process.Start(start)!;
    }
}
