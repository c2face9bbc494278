namespace Game.Foundation;

/// <summary>Reads log files back, with this player's key.</summary>
public static class LogReader
{
    /// <summary>The entries of a file in plain text; the file may still be written to.</summary>
    public static IEnumerable<string> Read(string path)
    {
        using var cipher = LogCipher.ForThisPlayer();
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        while (reader.ReadLine() is { } line)
            yield return cipher.DecryptLine(line);
    }

    /// <summary>Prints a file, by default today's. False when there is none.</summary>
    public static bool Print(string? path)
    {
        path ??= DailyFileAppender.PathFor(LogManager.Folder, DateTime.Now);
        if (!File.Exists(path))
        {
            Console.Error.WriteLine($"There is no log {path}. Logs are written while {InitKzLog.LogsEnableTriggerFilePath} exists.");
            return false;
        }

        foreach (string entry in Read(path))
            Console.WriteLine(entry);
        return true;
    }
}
