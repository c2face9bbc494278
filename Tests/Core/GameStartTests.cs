namespace Tests;

public sealed class GameStartTests : EngineTest
{
    // Reading ahead passes over a wrong path in silence, and the start would merely be slow again.
    [Test]
    public void WhatIsReadAheadForTheFirstPictureExists() => Assert.That(GameStart.s_firstPictures, Is.SubsetOf(Assets.builtIn!.paths));

    [Test]
    public void ASecondGameSaysInThePlayersLanguageThatOneRunsAlready()
    {
        Switches.Set("--play", "-");
        string played = Directory.CreateDirectory(Path.Combine(App.savePath, "played")).FullName;
        var settings = new LocalSettings { CurrentLanguage = Language.German };
        File.WriteAllBytes(Path.Combine(played, LocalData.SettingsDataFile), Rududa.Serialize(settings));

        SecondGame.Tell(played);
        string text = ((CanvasText)Dev.Find($"{nameof(ContentDownloadingWindow)}.m_messageBoxText")!).text;
        Dev.Play($"click {nameof(ContentDownloadingWindow)}.m_messageBoxButton");

        Assert.That(EarlyTexts.TryGet(Language.German, "Start_SecondGame", out string? expected));
        Assert.That((text, App.exitCode), Is.EqualTo((expected, 0)));
    }
}
