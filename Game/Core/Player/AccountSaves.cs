namespace Game.Core;

/// <summary>
/// Finds the save of the account that has just logged in. Two servers number their accounts alike, and one that has lost its own begins
/// again with the same numbers, so several accounts of this device can want one file name.
/// The key that has signed a save tells whose it is.
/// </summary>
internal static class AccountSaves
{
    private static AuthManager? Auth => GameCore.Instance?.Session?.AuthManager;

    /// <summary>Moves the saves of others out of the way.</summary>
    /// <returns>The save from before the server lost the account and made it anew; null when that hasn't happened.</returns>
    public static RecordFile? TakePlace(string fileName)
    {
        if (Auth?.UserAuthData is not { key: var key })
            return null;

        string path = Path.Combine(GameCore.PersistentDataPath, fileName);
        foreach (UserAuthData other in FindLogins().Where(login => !login.key.AsSpan().SequenceEqual(key)))
            new RecordFile(path, other.key).GiveWay();
        new RecordFile(path, key).Return();

        return Auth.LostLogin is { } lost
            ? new RecordFile(Path.Combine(GameCore.PersistentDataPath, InitDataSyncTask.FileNameOf(lost.clientId)), lost.key).Find()
            : null;
    }

    /// <summary>Notes whose key signs from now on. Not before the save lies under it: until then only the last one opens it.</summary>
    public static void KeepLogin()
    {
        if (Auth?.UserAuthData is not { uid: { } uid } login || Switches.Has("window"))
            return;

        if (Auth.LostLogin != null)
            DataSync.LocalSaveAll();
        try
        {
            LocalAccounts.KeepLogin(uid, login);
            Auth.LostLogin = null;
        }
        catch (IOException error)
        {
            KzLog.Error($"The login can't be noted: {error.Message}");
        }
    }

    private static IEnumerable<UserAuthData> FindLogins()
    {
        try
        {
            return LocalAccounts.Load().Logins;
        }
        catch (IOException error)
        {
            KzLog.Error($"Other accounts' saves can't be told apart: {error.Message}");
            return [];
        }
    }
}
