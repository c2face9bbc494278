namespace Game.Core;

/// <summary>Loads the player record and starts everything that lives on it. The design tables must be readable by then.</summary>
public static class PlayerStart
{
    /// <summary>False when tables are missing that the record would be checked against; it is then neither read nor written.</summary>
    public static bool Begin()
    {
        if (!AreTablesLoaded())
            return false;

        if (DataSync.PlayerData == null)
            DataSync.CreatePlayerData(InitDataSyncTask.FileName);
        DataSync.Init();

        PlayerData player = PlayerData.Current;
        player.UpdateTimeZone();
        TimeManager.DayStartSeconds = GeneralData.Current.Misc.DayStartSeconds;
        GameCore.InitStates(withServer: false).Sync();
        DataSync.LocalSaveAll();
        return true;
    }

    /// <summary>Tells the player when the save was damaged, and nothing could take its place.</summary>
    public static void TellOfDamage()
    {
        if (DataSync.PlayerData?.LostSave is not { } file)
            return;

        TaskManager.AddToUI(new WindowTask<ImportantMessageWindow>(window =>
        {
            window.MessageKey = "Save_DamagedAndLost";
            window.SetParams(Names.Escape(Path.GetFileName(file)));
        }));
    }

    private static bool AreTablesLoaded() =>
        DesignTables.CanJudge(HeroStorage.Instance, "ships") && DesignTables.CanJudge(CurrencyStorage.Instance, "currencies") &&
        DesignTables.ArePresent(
            GameParamsStorage.Instance, MobStorage.Instance, DestroyerStorage.Instance, CrewStorage.Instance, AutoModuleStorage.Instance,
            ActiveModuleStorage.Instance, PassiveModuleStorage.Instance, ProtectionModuleStorage.Instance, AvatarStorage.Instance,
            FrameStorage.Instance);
}
