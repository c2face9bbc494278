/*
 * Plays an administrator and two players against a running test server and checks which calls the
 * server grants or refuses. EnterAll logs the three in before a test; Admin then sends an
 * operation to ZedivoService as the administrator, while players call their services directly.
 * Effects are checked in the answers and also in State, the server's own data, which the tests
 * read without a call. Control moves the server's clock, so that mutes and broadcasts run out
 * without waiting.
 */
using System.Net;
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

/// <summary>What administrators and game masters may do, and nobody else.</summary>
public sealed class AdministrationTests : ServerTest
{
    private BareClient m_admin = null!, m_ada = null!, m_wren = null!;

    [SetUp]
    public void EnterAll()
    {
        m_admin = new BareClient(Address);
        Assert.That(m_admin.Administrate(TestServer.ADMINISTRATOR, TestServer.PASSWORD), Is.EqualTo(OK));
        m_ada = Player("A");
        m_wren = Player("B");
    }

    [TearDown]
    public void LeaveAll()
    {
        m_admin.Dispose();
        m_ada.Dispose();
        m_wren.Dispose();
    }

    [Test]
    public void FiveWrongPasswordsCloseTheDoorToTheirAddress()
    {
        using var guest = new BareClient(Address, OtherAddress.Require());
        // The guest comes from another address than the other clients, because the refusal sticks
        // to the address. After five failures the right password gets the same LogicError as a
        // wrong one.
        for (int i = 0; i < 5; i++)
            Assert.That(guest.Administrate(TestServer.ADMINISTRATOR, "guess"), Is.EqualTo(LogicError));

        Assert.That(guest.Administrate(TestServer.ADMINISTRATOR, TestServer.PASSWORD), Is.EqualTo(LogicError), "even with the right one");
        Assert.That(Admin("GetPromoCampaigns").Code, Is.EqualTo(OK), "who is inside stays there");
        Assert.That(m_admin.Administrate(TestServer.ADMINISTRATOR, TestServer.PASSWORD), Is.EqualTo(OK), "nobody shuts him out");
    }

    [Test]
    public void PerksCountAndAMasterMutesForAnHour()
    {
        Commit(m_ada, "Ada");
        object[] mute = [m_wren.ClientId, "rude words"];
        Assert.That(m_ada.Call("GameMasterService/MutePlayer", mute).Code, Is.EqualTo(LogicError));

        // Perks are flags that add up. Muting works from here on, while the report further down is
        // still refused.
        Admin("AddGameMasterPerk", m_ada.ClientId, GameMasterPerks.Mute | GameMasterPerks.AddingFriends);
        Assert.That(m_ada.Call("GameMasterService/MutePlayer", mute).Code, Is.EqualTo(OK));
        Assert.That(State.Accounts.Find(m_wren.ClientId)!.MutedTill, Is.EqualTo(State.Now + 3600).Within(5));
        object?[] report = [m_wren.ClientId, GameMasterReportReason.Spam, "", null];
        Assert.That(m_ada.Call("GameMasterService/ReportPlayer", report).Code, Is.EqualTo(LogicError));

        // Only the Mute flag is taken away, so AddingFriends is what remains in the user data.
        Admin("RemoveGameMasterPerk", m_ada.ClientId, GameMasterPerks.Mute);
        Assert.That(m_ada.Call("GameMasterService/MutePlayer", mute).Code, Is.EqualTo(LogicError));
        Assert.That(Admin("GetUserData", m_ada.ClientId).As<UserDataRequestResult>().GMPerks, Is.EqualTo(GameMasterPerks.AddingFriends));
    }

    [Test]
    public void SimulatedPlayersAreMutedLikeAnyOther()
    {
        GameContent.Load();
        Commit(m_ada, "Ada");
        Admin("AddGameMasterPerk", m_ada.ClientId, GameMasterPerks.Mute);
        // The id just below the first simulated player belongs to nobody and is refused, which
        // shows that the loop succeeds because those players are known and not because any id will
        // do.
        Assert.That(m_ada.Call("GameMasterService/MutePlayer", Population.FIRST_ID - 1, "nobody").Code, Is.EqualTo(LogicError));
        for (int id = Population.FIRST_ID; id < Population.FIRST_ID + Population.COUNT; id++)
            Assert.That(m_ada.Call("GameMasterService/MutePlayer", id, null).Code, Is.EqualTo(OK));

        // With the whole population muted, catching up writes nothing into the common room. A mute
        // lasts 3600 seconds, so 5000 seconds later the same call has speakers again.
        State.Get<ChatTalk>().CatchUp(ChatRooms.COMMON);
        Assert.That(State.Get<ChatRooms>().Latest(ChatRooms.COMMON), Is.Empty);
        Control("clock +5000");
        State.Get<ChatTalk>().CatchUp(ChatRooms.COMMON);
        Assert.That(State.Get<ChatRooms>().Latest(ChatRooms.COMMON), Is.Not.Empty);
    }

    [Test]
    public void ABanEndsTheSessionAndIsLifted()
    {
        // The length is given in minutes and the answer is the end in seconds of server time: 10
        // minutes are 600 seconds.
        int end = Admin("SetUserEffect", EffectType.Ban, 10, EffectReason.Cheating, m_ada.ClientId).As<int>();
        Assert.That(end, Is.EqualTo(State.Now + 600).Within(5));
        Assert.That(m_ada.Call("SocialService/GetFriendList").Code, Is.EqualTo(ExpiredSessionId));
        Assert.That(m_ada.Call("AuthService/AuthRequest", m_ada.ClientId).Code, Is.EqualTo(Banned));

        Admin("ReleaseUserEffect", EffectType.Ban, m_ada.ClientId);
        // The ban ended the old session, so lifting it isn't enough; the player has to log in
        // again.
        Assert.That(m_ada.LogIn("A").Call("SocialService/GetFriendList").Code, Is.EqualTo(OK));
    }

    [Test]
    public void NobodyKeepsAChallengeForTheTimeAfterHisBan()
    {
        // The challenge is solved before the ban but sent after it, so the server has to look at
        // the ban again when the answer arrives.
        byte[] answer = m_ada.Solve();
        Admin("SetUserEffect", EffectType.Ban, 10, EffectReason.Cheating, m_ada.ClientId);

        Assert.That(m_ada.Call("AuthService/AuthChallangeResponse", m_ada.ClientId, answer).Code, Is.EqualTo(Banned));
    }

    [Test]
    public void MaintenanceIsEndedByWhoeverBeganIt()
    {
        // The first argument picks the platform, here Android, and the second switches maintenance
        // on or off. The administrator's calls are answered meanwhile, or nobody could end it.
        Admin("SetMaintenance", true, true);
        Assert.That(m_ada.Call("InfoService/Ping").Code, Is.EqualTo(Maintenance));
        MaintenanceInfo info = Admin("GetMaintenanceInfo").As<MaintenanceInfo>();
        Assert.That((info.IsAndroidMaintenanceEnabled, info.IsIOSMaintenanceEnabled), Is.EqualTo((true, false)));

        Admin("SetMaintenance", true, false);
        Assert.That(m_ada.Call("InfoService/Ping").Code, Is.EqualTo(OK));
    }

    [Test]
    public void TheConfigurationIsChangedExportedAndBroughtBack()
    {
        // Success is an empty text; otherwise the text names the setting that wasn't accepted.
        Assert.That(Admin("SetGeneralDataFromJSON", "Misc", """{"NoAdsVip": 3}""").As<string>(), Is.Empty);
        Assert.That(Admin("SetGeneralDataFromJSON", "Misc", """{"NoSuchThing": 3}""").As<string>(), Does.Contain("NoSuchThing"));
        // The dump is taken while NoAdsVip is 3. Importing it undoes the later 4 but leaves the
        // VIP store as it was set afterwards, so the dump covers the general data alone.
        byte[] dump = Admin("ExportGeneralDataDump").Body;
        Admin("SetGeneralDataFromJSON", "Misc", """{"NoAdsVip": 4}""");
        Admin("SetVIPStoreData", new byte[] { 1, 2, 3 });

        Assert.That(Admin("ImportGeneralDataDump", dump).Code, Is.EqualTo(OK));
        Assert.That((State.Content.General.Misc.NoAdsVip, Admin("GetVIPStoreData").Body), Is.EqualTo((3, new byte[] { 1, 2, 3 })));
        Assert.That(Admin("ImportGeneralDataDump", new byte[] { 1 }).Code, Is.EqualTo(LogicError));
    }

    [Test]
    public void APlayersRecordIsReplacedWipedAndDeleted()
    {
        Commit(m_ada, "Ada");
        byte[] saved = Admin("ExportUserData", m_ada.ClientId).Body;
        // The import takes Ada's saved record, name included, into the other account, where the
        // name must be made distinct.
        Assert.That(Admin("ImportUserData", m_wren.ClientId, saved).Code, Is.EqualTo(OK));
        Assert.That((State.Population.NameOf(m_wren.ClientId), State.Records.RevisionOf(m_wren.ClientId)),
            Is.EqualTo(("Ada 2", 2)), "there are two of that name");

        Admin("WipeUserProgress", m_ada.ClientId);
        PlayerData fresh = Rududa.Deserialize<PlayerData>(State.Records.BytesOf(m_ada.ClientId)!)!;
        Assert.That((fresh.Revision, fresh.HeroCollection.Empty, fresh.TimeZone), Is.EqualTo((3, true, -1)), "a new player");

        // The id is kept because the login below gives the client a new one.
        int id = m_ada.ClientId;
        Admin("DeletePlayer", id);
        Assert.That((State.Accounts.Find(id), State.Records.BytesOf(id)), Is.EqualTo(((Account?)null, (byte[]?)null)));
        Assert.That(m_ada.LogIn("A").ClientId, Is.Not.EqualTo(id));
    }

    [Test]
    public void CampaignsAndBroadcasts()
    {
        Commit(m_ada, "Ada");
        Admin("AddPromoCampaign", PromoCampaign.PromoCampaignType.Finite);
        PromoCampaign campaign = Admin("GetPromoCampaigns").As<List<PromoCampaign>>()[^1];
        Admin("GeneratePromoCodes", campaign.Id, 3);
        List<PromoCode> codes = Admin("GetPromoCodes", campaign.Id, 2, 1).As<List<PromoCode>>();
        Assert.That(codes, Has.Count.EqualTo(2));
        Assert.That(Redeem(codes[0].Code!), Is.EqualTo(OK));
        Assert.That(Admin("GetPromoCodes", campaign.Id, 1, 1).As<List<PromoCode>>()[0].ClientId, Is.EqualTo(m_ada.ClientId));
        Admin("RemovePromoCampaign", campaign.Id);
        // The second code was never redeemed, so NoData can only come from the removal of its
        // campaign.
        Assert.That(Redeem(codes[1].Code!), Is.EqualTo(NoData));

        int before = State.Inbox.HeadOf(InboxStream.Common);
        Admin("SendBroadcastMessage", new AddExpMessage(), 5);
        Assert.That(State.Inbox.After(InboxStream.Common, before), Has.One.InstanceOf<AddExpMessage>());
        // The broadcast lives for 5 minutes, which is 300 seconds, so one second more is enough to
        // make it disappear.
        Control("clock +301");
        Assert.That(State.Inbox.After(InboxStream.Common, before), Has.None.InstanceOf<AddExpMessage>());
    }

    private static void Commit(BareClient player, string name)
    {
        byte[] record = Rududa.Serialize(new PlayerSummary { Name = name });
        Assert.That(player.Call("DataSyncService/CommitPlayerData", record).Code, Is.EqualTo(OK));
    }

    /// <summary>
    /// The code of the answer isn't checked here; a test that depends on it has to assert it or its
    /// effect.
    /// </summary>
    private BareClient.Answer Admin(string operation, params object?[] parameters) =>
        m_admin.Call($"ZedivoService/{operation}", parameters);

    /// <summary>
    /// The outcome is read from the response object, not from the code of the call itself.
    /// </summary>
    private ServerResponseCodes Redeem(string code) =>
        m_ada.Call("PromoService/RedeemCode", code).As<RedeemPromoCodeResponse>().ServerResponseCode;
}
