using System.Text;

namespace Game.Core;

/// <summary>Loads the player's record at a start and after each restart, when the server's copy wins over another revision.</summary>
public sealed class InitDataSyncTask : TaskBase
{
    /// <summary>One device keeps a record for each account on each server.</summary>
    public static string FileName => FileNameOf(PlayerSession.ClientId);

    protected override IEnumerator Routine()
    {
        bool isRestart = DataSync.IsInit;
        DataSync.Resyncing = true;
        if (isRestart)
        {
            DataSync.UnlockAll();
            DataSync.UpdateAll();
        }
        else
        {
            if (DataSync.PlayerData == null)
                DataSync.CreatePlayerData(FileName);

            // What a window's sample makes up must reach neither file nor server, nor may the start on its way there.
            if (Switches.Has("window"))
                DataSync.PlayerData!.Detach();
            DataSync.Init();
        }

        while (DataSync.IsAnyLock)
            yield return null;

        // Neither the device nor the server has given a record: played on, a new one would pass for the player's own.
        while (DataSync.Enabled && DataSync.PlayerData is { IsAnswered: false, WorkingCopy: null or { Revision: 0 } })
        {
            TaskBase message = NetWindowTask.Show(new NetMessage(NetMessageKind.Repeat, "error_host_unreachable"));
            yield return Wait.While(() => !message.HasFinished);
            DataSync.UpdateAll();
            while (DataSync.IsAnyLock)
                yield return null;
        }

        // After a restart the record still lies in the file, and under the key, of the login that it began with.
        if (!isRestart)
            AccountSaves.KeepLogin();
        PlayerData player = PlayerData.Current;
        PlayerSession.ReportToChannel($"player_login_{player.Level}", GatelineReportingDailyEventTypes.Login);
        DataSync.Resyncing = false;
        player.UpdateTimeZone();
    }

    internal static string FileNameOf(int clientId) => $"player_data_{clientId}_{Encode(LogicSession.ServerID ?? "")}.bin";

    /// <summary>The server chooses its id, so it must not be able to name another file.</summary>
    private static string Encode(string serverId)
    {
        var safe = new StringBuilder();
        foreach (char letter in serverId)
            _ = char.IsAsciiLetterOrDigit(letter) || letter is '_' or '-' ? safe.Append(letter) : safe.Append($"%{(int)letter:X4}");
        return safe.ToString();
    }
}
