namespace Bench;

/// <summary>One formatted message, with its level off and on its way into the encrypted file.</summary>
public sealed class LogBench : IBenchmark
{
    private int m_wave;

    public string Name => "Log";

    public void Run(Report report)
    {
        SwitchOff();
        report.Measure("level off", Write, "nothing measurable");
        InitKzLog.EnableLogs();
        LogManager.Init();
        report.Measure("level on: console and encrypted file", Write, "50 µs");
        SwitchOff();
    }

    private static void SwitchOff()
    {
        KzLog.Set(KzLog.Type.Info, null);
        InitKzLog.UserLogsEnabled = false;
        LogManager.Configure();
    }

    private void Write() => KzLog.Info($"Wave {m_wave++} begins after {Time.real:F2} s");
}
