namespace Tests;

public sealed class IOSCallbacksTests : EngineTest
{
    [TestCase("3 7", ExpectedResult = "3 and 7")]
    [TestCase("", ExpectedResult = "")]
    [TestCase("3", ExpectedResult = "")]
    [TestCase("3 7 9", ExpectedResult = "")]
    [TestCase("3 x", ExpectedResult = "FormatException")]
    public string TheDeviceTellsWhyItCantRecord(string text)
    {
        string told = "";
        IOSCallbacks.Init();
        IOSCallbacks.Instance!.onStartRecordingFailed += (one, other) => told = $"{one} and {other}";
        try
        {
            IOSCallbacks.Instance.startRecordingFailed(text);
        }
        catch (FormatException fault)
        {
            told += fault.GetType().Name;
        }

        return told;
    }
}
