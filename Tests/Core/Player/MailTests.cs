/*
 * Checks how the player's record takes in, refuses, removes and saves mail. Handlers on the static
 * mail events write what they hear into one shared list, so a test can compare the exact order of
 * announcements as well as the results of calls. They are added before a test and taken off after
 * it, since a static event would otherwise go on calling the handlers of tests that are over. Mail
 * lives in two places here, the record itself and the letters kept on the device, and several
 * tests look at both.
 */
namespace Tests;

public sealed class MailTests : PlayerTest
{
    private readonly List<string> m_heard = [];

    private static string Letters => string.Join(' ', Me.Mail.Select(mail => mail.Id));
    /// <summary>
    /// A test adds a letter straight to this list and then expects RemoveMail to find it, so it
    /// relies on getting the stored list itself.
    /// </summary>
    private static List<PlayerMessage> OnDevice => LocalSettings.Instance.GetPlayerMessages(PlayerSession.ClientId);

    [SetUp]
    public void Listen()
    {
        m_heard.Clear();
        PlayerData.OnMailChanged += NoteChange;
        PlayerData.OnMailAdded += NoteAdded;
        PlayerData.OnMailRemoved += NoteRemoved;
    }

    [TearDown]
    public void StopHearing()
    {
        PlayerData.OnMailChanged -= NoteChange;
        PlayerData.OnMailAdded -= NoteAdded;
        PlayerData.OnMailRemoved -= NoteRemoved;
    }

    [Test]
    public void AMailArrivesOnceUnreadAndAnnounced()
    {
        // The letter comes in marked as read, and the check of IsRead below shows that arrival
        // resets the mark.
        Assert.That(Me.AddToMail(Letter("a", isRead: true)), Is.True);
        Assert.That(Me.AddToMail(Letter("a")), Is.False, "its id is there already");
        Assert.That(Me.AddToMailFromSystem(new GenericMessage()), Is.True);

        Assert.That(Me.Mail[0].IsRead, Is.False);
        Assert.That(Guid.TryParse(Me.Mail[1].Id, out _), Is.True, "a mail without an id gets one");
        Assert.That((Me.Mail[1].SenderId, Me.Mail[1].PostTime), Is.EqualTo((SharedConsts.SYSTEM_ID, START_TIME)));
        // Two accepted mails give four entries, each "changed" before its "added"; the refused
        // duplicate announces nothing.
        Assert.That(m_heard, Is.EqualTo(new[] { "changed", "added a", "changed", $"added {Me.Mail[1].Id}" }));
        Assert.That(Events.OfType<MailMessageReceivedEvent>().Count(), Is.EqualTo(2));
    }

    /// <summary>It may be on its way when a clock that ran ahead is put right, and then nothing would mend its date any more.</summary>
    [Test]
    public void AMailFromTheFutureCountsAsWrittenNow()
    {
        // A date a year ahead is pulled back to START_TIME, while one a minute old stays as it is.
        Me.AddToMail(Letter("future", START_TIME + 365 * 86400));
        Me.AddToMail(Letter("past", START_TIME - 60));
        Assert.That(Me.Mail.Select(mail => mail.PostTime), Is.EqualTo(new[] { START_TIME, START_TIME - 60 }));
    }

    /// <summary>Two of them once made a record that no server took any more.</summary>
    [Test]
    public void AMailOfMegabytesIsNotKept()
    {
        // The id alone has 1,048,576 characters.
        var huge = new PlayerMessage { Id = new string('x', 1 << 20) };
        Me.AddToMail(Letter("a"));
        Assert.That(Me.AddToMail(huge), Is.False);

        // Goes round AddToMail, so that the serializer has to drop the mail by itself; only "a"
        // comes back.
        Me.Mail.Add(huge);
        Assert.That(Rududa.Deserialize<PlayerData>(Rududa.Serialize(Me))!.Mail.Select(mail => mail.Id), Is.EqualTo(new[] { "a" }));
    }

    [Test]
    public void RemovingLooksOnTheDeviceToo()
    {
        // The letter is on the device alone and never in the record, yet its removal counts and is
        // announced once. The second call finds nothing and stays silent.
        OnDevice.Add(Letter("old"));

        Assert.That(Me.RemoveMail("old"), Is.True);
        Assert.That(Me.RemoveMail("old"), Is.False);

        Assert.That(OnDevice, Is.Empty);
        Assert.That(m_heard, Is.EqualTo(new[] { "changed", "removed old" }));
    }

    [Test]
    public void OnlyTheNewestLettersStayInTheRecordAndAllOnTheDevice()
    {
        Me.AddToMail(new GenericMessage { Id = "gift" });
        // The times are out of order on purpose. Of the letters 5, 4 and 3 stay, newest first,
        // while 2 and 1 are left only on the device. The gift is no PlayerMessage: it takes none
        // of the three places and is not copied to the device.
        foreach ((string id, int time) in new[] { ("b", 2), ("e", 5), ("a", 1), ("d", 4), ("c", 3) })
            Me.AddToMail(Letter(id, time));

        Me.BackupMailToLocal();

        Assert.That(Letters, Is.EqualTo("gift e d c"));
        Assert.That(OnDevice.Select(letter => letter.Id), Is.EquivalentTo(new[] { "a", "b", "c", "d", "e" }));
    }

    [Test]
    public void WhatABundleInAMailHoldsIsDrawnOnArrival()
    {
        var mail = new DailyRaidTicketsMessage(2);
        mail.Reward!.Add(new SecureItemPack(TestItems.CHEST));

        Me.AddToMail(mail);

        // The two tickets come from the constructor's argument; the chest is gone, and 5 gold and
        // 1 ore stand in its place.
        Assert.That(mail.Reward.Select(pack => (pack.Id, pack.Count)), Is.EqualTo(
            new[] { (TestItems.IdOf(CurrencyType.RaidTicket), 2), (TestItems.GOLD, 5), (TestItems.ORE, 1) }));
    }

    private static PlayerMessage Letter(string id, int postTime = 0, bool isRead = false) =>
        new() { Id = id, PostTime = postTime, IsRead = isRead };

    private void NoteChange() => m_heard.Add("changed");

    private void NoteAdded(MailDataBase mail) => m_heard.Add($"added {mail.Id}");

    private void NoteRemoved(string id) => m_heard.Add($"removed {id}");
}
