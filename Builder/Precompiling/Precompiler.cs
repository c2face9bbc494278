using System.Diagnostics;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using System.Runtime.InteropServices;

namespace Builder;

/// <summary>
/// Swaps the assemblies of built programs for ReadyToRun images of them. The next build puts the plain ones back,
/// so a program's folder never holds old code, whether this runs or not.
/// </summary>
/// <param name="store">Keeps the latest image of each assembly.</param>
internal sealed class Precompiler(string compiler, string store)
{
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(2), s_askAgainAfter = TimeSpan.FromDays(1);

    /// <summary>Null where the package can't be had. That is remembered for a day, since asking without a network takes long.</summary>
    public static Precompiler? Fetch(string project, string store)
    {
        var note = new FileInfo(Path.Combine(store, $"compiler-{Environment.Version}.txt"));
        string? compiler = note.Exists ? File.ReadAllText(note.FullName) : null;
        if (compiler == "" ? DateTime.UtcNow - note.LastWriteTimeUtc > s_askAgainAfter : !File.Exists(compiler))
        {
            compiler = Execute("dotnet", ["msbuild", project, "-restore", "-target:Locate", "-getProperty:Compiler"])?.Trim();
            compiler += OperatingSystem.IsWindows() ? ".exe" : "";
            File.WriteAllText(note.FullName, File.Exists(compiler) ? compiler : "");
        }

        return File.Exists(compiler) ? new Precompiler(compiler, store) : null;
    }

    public void Apply(IEnumerable<string> folders)
    {
        IEnumerable<IGrouping<string?, string>> plain = folders.Where(Directory.Exists)
            .SelectMany(folder => Directory.GetFiles(folder, "*.dll"))
            .GroupBy(ImageOf).Where(copies => copies.Key is not null);
        Parallel.ForEach(plain, copies =>
        {
            if (!File.Exists(copies.Key) && !Compile(copies.First(), copies.Key!))
                return;

            // Compiling takes seconds, in which a build may have brought newer code.
            foreach (string assembly in copies.Where(assembly => ImageOf(assembly) == copies.Key))
            {
                // Renamed, not overwritten: a running game has the old file mapped.
                string beside = $"{assembly}.{Environment.ProcessId}.new";
                File.Copy(copies.Key!, beside, overwrite: true);
                File.Move(beside, assembly, overwrite: true);
            }
        });
    }

    /// <returns>What the program printed; null when it failed.</returns>
    private static string? Execute(string program, string[] arguments)
    {
        var start = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        using Process process = Process.Start(start)!;
        Task<string> printed = process.StandardOutput.ReadToEndAsync();
        process.BeginErrorReadLine();
        if (process.WaitForExit(s_patience))
            return process.ExitCode == 0 ? printed.Result : null;

        process.Kill(entireProcessTree: true);
        return null;
    }

    /// <summary>Where the image of exactly this assembly belongs; null when it is one already, or no assembly.</summary>
    private string? ImageOf(string assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly));
        if (file.PEHeaders.CorHeader is not { ManagedNativeHeaderDirectory.Size: 0 })
            return null;

        MetadataReader metadata = file.GetMetadataReader();
        Guid build = metadata.GetGuid(metadata.GetModuleDefinition().Mvid);
        return Path.Combine(store, Path.GetFileNameWithoutExtension(assembly), $"{build:N}-{Environment.Version}.dll");
    }

    private bool Compile(string assembly, string image)
    {
        DirectoryInfo folder = Directory.CreateDirectory(Path.GetDirectoryName(image)!);
        Array.ForEach(folder.GetFiles(), old => old.Delete());
        Array.ForEach(folder.GetDirectories(), old => old.Delete(recursive: true));

        // The compiler of an interrupted run may still be writing.
        string unfinished = Path.Combine(folder.CreateSubdirectory($"{Environment.ProcessId}").FullName, Path.GetFileName(assembly));
        string[] references = [Path.GetDirectoryName(assembly)!, RuntimeEnvironment.GetRuntimeDirectory()];
        string[] arguments =
        [
            assembly, "--out", unfinished, "--optimize",
            .. references.SelectMany(place => new[] { "--reference", Path.Combine(place, "*.dll") }),

            // Without these, every List or Dictionary of one of our structs would still be compiled at its first use.
            "--opt-cross-module", "*", "--non-local-generics-module", Path.GetFileNameWithoutExtension(assembly),
        ];
        if (Execute(compiler, arguments) is null || ImageOf(assembly) != image)
            return false;

        File.Move(unfinished, image, overwrite: true);
        return true;
    }
}
