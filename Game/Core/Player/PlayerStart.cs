namespace Game.Core;

/// <summary>
/// Starts with a player and without a server, as one thing opened alone and most tests do: the record of this device or a new one,
/// the built-in configuration, and the device's clock.
/// </summary>
public static class PlayerStart
{
    /// <summary>False when tables are missing that the record would be checked against; it is then neither read nor written.</summary>
    public static bool Begin()
    {
        if (!AreTablesLoaded())
            return false;

        TimeManager.Init();
        if (!TimeManager.IsCorrect)
            TimeManager.SetTime((int)DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        if (DataSync.PlayerData == null)
            DataSync.CreatePlayerData(InitDataSyncTask.FileName);
        DataSync.Init();

        PlayerData player = PlayerData.Current;
        player.UpdateTimeZone();
        TimeManager.DayStartSeconds = GeneralData.Current.Misc.DayStartSeconds;
        GameCore.InitStates(withServer: false).Sync();

        // Whoever opens one thing alone is not to be taught, nor told of today's news.
        player.Tutorial.CompleteEverything();
        PopupLogic.MarkNewsAsSeen(player);
        DataSync.LocalSaveAll();
        return true;
    }

    /// <summary>
    /// Tells the player when the save was damaged and nothing could take its place, when it alone was left, or when it had to give way to
    /// an older one.
    /// </summary>
    public static void TellOfDamage()
    {
        if (DataSync.PlayerData is { LostSave: { } file })
            Tell("Save_DamagedAndLost", Path.GetFileName(file));
        else if (DataSync.PlayerData is { OutlivedItsServer: true })
            Tell("Save_OutlivedServer", Connection.LocalServer == null ? ServerProcess.LOG_FILE : LocalServer.LogPath);
        else
            TellOfNewerSave();
    }

    /// <summary>A restart may bring this about, too.</summary>
    public static void TellOfNewerSave()
    {
        if (DataSync.PlayerData is { NewerSave: { } file })
            Tell("Save_ServerWasOlder", $"{Path.GetDirectoryName(file)}{Path.DirectorySeparatorChar}\n{Path.GetFileName(file)}");
    }

    private static void Tell(string key, string file) => TaskManager.AddToUI(new WindowTask<ImportantMessageWindow>(window =>
    {
        window.MessageKey = key;
        window.SetParams(Names.Escape(file));
    }));

    public static bool AreTablesLoaded() =>
        DesignTables.CanJudge(HeroStorage.Instance, "ships") && DesignTables.CanJudge(CurrencyStorage.Instance, "currencies") &&
        DesignTables.ArePresent(
            GameParamsStorage.Instance, MobStorage.Instance, DestroyerStorage.Instance, CrewStorage.Instance, AutoModuleStorage.Instance,
            ActiveModuleStorage.Instance, PassiveModuleStorage.Instance, ProtectionModuleStorage.Instance, AvatarStorage.Instance,
            FrameStorage.Instance);
}
