/*
 * Checks that the account a device has by itself leads only that device back to a saved profile.
 * The game connects first, so that the server knows the account; a second client then takes it
 * over, and a third is refused. When the game connects again it meets a conflict, chooses the
 * other profile and must keep it after a restart.
 */
using static Game.Net.ServerResponseCodes;

namespace Tests;

/// <summary>Two profiles on a server among friends, one of which owns the account that this device has by itself.</summary>
public sealed class RestoredProfileTests : GameTest
{
    protected override bool IsForFriends => true;

    [Test]
    public void ItComesBackToItsDeviceAlone()
    {
        Connect();
        string account = Ask<SocialAggregator>(SocialServiceProxy.RemoteInstance.GetSocialData).Result!.platformId!;
        using BareClient other = SavedPlayer("Wren");
        Assert.That(other.Call("SocialService/AttachSystemNetwork", account, "", true).Code, Is.EqualTo(OK));

        // What an older game has attached, whoever runs another server may know.
        using BareClient formerHost = SavedPlayer("Tusk");
        // With the flag at 0, knowing the id is not enough to attach the account or to restore its
        // profile. The flag goes back to 1 before the game itself connects.
        State.Database.Execute("UPDATE accounts SET is_network_secret = 0");
        Assert.That(formerHost.Call("SocialService/AttachSystemNetwork", account, "", false).Code, Is.EqualTo(UsedSocial));
        Assert.That(formerHost.Call("SocialService/RegisterProfileRestoreByNetworkId", account).Code, Is.EqualTo(LogicError));
        State.Database.Execute("UPDATE accounts SET is_network_secret = 1");

        Connect();
        Play("click SystemNetworkConflictWindow.m_otherProfile.m_selectButton");
        Play("click DialogWindow.m_buttonAccept");
        // The id changes before the new profile is ready, so the wait also covers its data and the
        // running transitions.
        Until(() => PlayerSession.ClientId == other.ClientId && DataSync.IsInit && GameStateTransitionTask.Started == 0);
        Assert.That(Me.Name, Is.EqualTo("Wren"));
        Restart();
        Assert.That((PlayerSession.ClientId, Me.Name), Is.EqualTo((other.ClientId, "Wren")));

        List<string> ids = State.Database.Query(
            "SELECT platform_id FROM accounts UNION SELECT platform_id FROM moved_installations", row => row.GetString(0));
        // Ids in use and ids moved away are both tried as a login by a foreign client, and none
        // may be accepted.
        Assert.That(ids.Select(id => formerHost.Call("AuthService/Reg", id, "", "", null).Code), Has.None.EqualTo(OK));
    }

    /// <summary>
    /// Commits a profile under the name, so that the conflict window has something to offer. The
    /// caller disposes the client.
    /// </summary>
    private BareClient SavedPlayer(string name)
    {
        BareClient player = new BareClient(Server.Entrance).LogIn(name);
        player.Call("DataSyncService/CommitPlayerData", Rududa.Serialize(new PlayerData { Name = name, Level = 7 }));
        return player;
    }

    private static void Connect()
    {
        var connect = new ConnectSystemNetworkTask();
        connect.Run();
        Until(() => connect.HasFinished);
    }
}
