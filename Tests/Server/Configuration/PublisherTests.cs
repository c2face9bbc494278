/*
 * Checks how general data gets from its sections to the players: publishing twice changes nothing,
 * an administrator's section replaces the default and survives a restart, and a faulty one is
 * refused with its place. Publisher calls return null on success and the fault as text otherwise.
 * The last two tests go beneath the publisher, to the store that numbers revisions and to the
 * writer and reader of section text.
 */
using System.Text;
using Server;
using static Game.Net.ServerResponseCodes;

namespace Tests;

public sealed class PublisherTests : ServerTest
{
    /// <summary>
    /// Looked up on each use, so it follows a new publication and, after a restart, the new
    /// server's State.
    /// </summary>
    private PublishedRecord General => State.Publisher.Current.General;

    private int Notices => State.Inbox.After(InboxStream.Common, 0).OfType<GeneralDataUpdateEvent>().Count();

    [Test]
    public void TheSameSourcesGiveTheSameBytes()
    {
        // Kept in a variable because General gives the record of the new publication after the
        // next call.
        byte[] first = General.Bytes;

        // Some defaults take the device's time in whole seconds.
        Thread.Sleep(1100);
        Assert.That(State.Publisher.Publish(), Is.Null);
        Assert.That(General.Bytes, Is.EqualTo(first));
        // Equal contents must keep their revision current and send nobody a notice.
        Assert.That((General.Revision > 0, General.IsCurrent(General.Revision), Notices), Is.EqualTo((true, true, 0)));
    }

    [Test]
    public void AnAdministratorsSectionReachesPlayersAndOutlivesTheServer()
    {
        // Stands for what a player downloaded before the edit; the server must call it outdated
        // below.
        int before = General.Revision;
        // The edit is a replacement in the text. If the default price is no longer 1000, nothing
        // is replaced and the checks below fail.
        string misc = State.Publisher.GetSection("Misc")!;
        Assert.That(State.Publisher.SetSection("Misc", misc.Replace("\"Count\": 1000", "\"Count\": 700")), Is.Null);

        using BareClient player = Player();
        Assert.That(player.Call("RemoteDataService/ValidateGeneralDataRevision", before).As<bool>(), Is.False);
        MiscData served = player.Call("RemoteDataService/GetGeneralData").As<GeneralData>().Misc;
        Assert.That(served.ChangeNameGoldPrice.GetPriceString(), Is.EqualTo("700[Symbol_Gold]"));
        Assert.That(Notices, Is.EqualTo(1));

        int revision = General.Revision;
        StopServer();
        StartServer();
        Assert.That(General.Revision, Is.EqualTo(revision));
    }

    /// <summary>
    /// The first three parse but don't fit their record, and the index in a place counts from zero,
    /// so Slots[1] is the second slot. The last two fail in the JSON library, and only the
    /// beginning of its message is compared.
    /// </summary>
    [TestCase("Misc", """{"NoAdsVipp": 3}""", "Misc: error: MiscData has no field \"NoAdsVipp\"; did you mean \"NoAdsVip\"?")]
    [TestCase("IAPStore", """{"Slots": [{}, {"Item": {"Cnt": 1}}]}""",
        "IAPStore: error: SecureItemPack has no field \"Cnt\"; did you mean \"Count\"? (Slots[1].Item)")]
    [TestCase("IAPStore", """{"Slots": [{"Price": null}]}""", "IAPStore: Slots[0].Price must not be null")]
    [TestCase("Msc", "{}", "There is no section \"Msc\"; did you mean \"Misc\"?")]
    [TestCase("Misc", "{", "Misc: Expected depth")]
    [TestCase("Misc", "3", "Misc: The requested operation")]
    public void AFaultySectionIsRefusedWithItsPlace(string section, string json, string fault)
    {
        // Compared by reference below, so even an equal publication put in its place would fail.
        Publication before = State.Publisher.Current;
        Assert.That(State.Publisher.SetSection(section, json), Does.StartWith(fault));
        Assert.That(State.Publisher.Current, Is.SameAs(before));
        // Publishing again would report the fault if the refused section had been stored.
        Assert.That(State.Publisher.Publish(), Is.Null);
    }

    [Test]
    public void AnEditWithinASeasonIsDownloadedAgain()
    {
        // Revision 7 is current for the first contents only. The same 7 with another DivisionSize
        // must count as new, also for a second store over the same State, which can know of the
        // edit only from what the first one saved. Revision 8 then goes by its own number again.
        var store = new RevisionStore(State);
        PublishedRecord season = store.Publish(new TitanConfig { Revision = 7 });
        PublishedRecord edited = store.Publish(new TitanConfig { Revision = 7, DivisionSize = 20 });
        PublishedRecord restarted = new RevisionStore(State).Publish(new TitanConfig { Revision = 7, DivisionSize = 20 });
        PublishedRecord next = store.Publish(new TitanConfig { Revision = 8, DivisionSize = 20 });

        Assert.That(new[] { season.IsCurrent(7), edited.IsCurrent(7), restarted.IsCurrent(7), next.IsCurrent(8), next.IsCurrent(7) },
            Is.EqualTo(new[] { true, false, false, true, false }));
    }

    [Test]
    public void EverySectionSurvivesItsText()
    {
        foreach ((string name, object record) in State.Content.Sections)
        {
            // A fresh record holds only defaults, so a value lost in writing or reading shows up
            // as a difference in the texts.
            object copy = new RemoteContent().Sections.First(section => section.Name == name).Record;
            var report = new ContentReport();
            byte[] json = Encoding.UTF8.GetBytes(SectionText.Write(record));
            new DataReader(new Place(name), report).Fill(copy, DataReader.ParseJson(json));
            Assert.That(report.lines, Is.Empty);
            Assert.That(SectionText.Write(copy), Is.EqualTo(SectionText.Write(record)), name);
        }
    }
}
