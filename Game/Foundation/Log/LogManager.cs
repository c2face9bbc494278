namespace Game.Foundation;

/// <summary>Hands out loggers and leads their entries to the console, in plain text, and to the day's file, encrypted.</summary>
public static class LogManager
{
    private static readonly Lock s_lock = new();
    private static ILogAppender[] s_appenders = [];

    // The day's file lies in the profile.
    static LogManager() => App.droppingScratch += static () => Configure();

    public static string Folder => Path.Combine(App.savePath, "logs");

    public static Logger GetLogger(Type type) => new(type.FullName ?? type.Name);

    public static Logger GetLogger(string name) => new(name);

    /// <summary>Sets up console and file. Calling it again replaces them, so no line is written twice.</summary>
    public static void Init() =>
        Configure(new EncryptingAppender(LogCipher.ForThisPlayer(), new DailyFileAppender(Folder)), new ZedivoDebugAppender());

    /// <summary>Replaces the appenders and closes the old ones.</summary>
    public static void Configure(params ILogAppender[] appenders)
    {
        lock (s_lock)
        {
            foreach (ILogAppender old in s_appenders)
                old.Dispose();
            s_appenders = appenders;
        }
    }

    internal static void Append(in LogEntry entry)
    {
        lock (s_lock)
        {
            foreach (ILogAppender appender in s_appenders)
                appender.Append(entry);
        }
    }
}
