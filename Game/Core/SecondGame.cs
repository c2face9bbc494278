namespace Game.Core;

/// <summary>A start beside a game that is running already, as by a second double click. Two would save over what each has won.</summary>
public static class SecondGame
{
    /// <param name="profile">The folder of the player whose game runs. The message is in his language.</param>
    public static void Tell(string profile)
    {
        string settings = Path.Combine(profile, LocalData.SettingsDataFile);
        if (File.Exists(settings))
            File.Copy(settings, Path.Combine(App.savePath, LocalData.SettingsDataFile));
        GameStart.Refuse("Start_SecondGame");
    }
}
