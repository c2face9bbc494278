/*
 * Fills the player's mail by hand and checks the list, the reader and the payment against it. The
 * set-up enters the lobby and empties the mail, so a test sees just the letters it adds. Open
 * shows the window, Read claims through the reader's button, and the tests compare the player's
 * silver or the shown texts afterwards.
 */
namespace Tests;

/// <summary>The mail window with the real configuration: what it lists, and that each mail pays once, wherever it is claimed.</summary>
public sealed class MailWindowTests : UITest
{
    private const string READER = "MailWindow.m_openMail";
    private const int ANN = 501, BEN = 502;

    private static PlayerData Me => PlayerData.Current;
    private static int Silver => Me.Inventory.GetResource(CurrencyType.Silver);
    /// <summary>
    /// A new list is built at each access, so letters don't share their prize.
    /// </summary>
    private static List<SecureItemPack> Prize => [new(CurrencyStorage.Const.SilverId, 70)];

    [SetUp]
    public void OpenLobby()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        Me.Mail.Clear();
    }

    [TestCase("reward", true)]
    [TestCase("reward", false)]
    [TestCase("generic", true)]
    [TestCase("generic", false)]
    [TestCase("gift", true)]
    [TestCase("gift", false)]
    public void EachMailPaysOnce(string kind, bool inRow)
    {
        // Three kinds of mail carry the same 70 silver in different ways, and each is claimed once
        // from its row and once from the reader.
        MailDataBase mail = kind switch
        {
            "reward" => new ArenaRewardMessage(Prize, 3),
            "generic" => new GenericMessage { Items = Prize },
            _ => new GiftMessage(new PlayerInfo { ClientId = ANN, Name = "Ann" }, Prize[0]),
        };
        Me.AddToMail(mail);
        MailWindow window = Open();
        int before = Silver;

        if (inRow)
            Play("click m_claimRewardButton");
        else
            Read(window, mail);
        Assert.That(Silver, Is.EqualTo(before + 70));
        // A claim removes the letter from the mail, but the test still holds the object; taking it
        // again must be refused and pay nothing.
        Assert.That(MailClaim.Take(mail), Is.False, "claimed again");
        Assert.That((Silver, Me.Mail.Count), Is.EqualTo((before + 70, 0)));
    }

    [Test]
    public void UnreadMailComesFirstAndAConversationIsOneRow()
    {
        Add(new PlayerMessage { SenderId = ANN }, time: 40, isRead: true);
        Add(new PlayerMessage { SenderId = ANN }, time: 10);
        Add(new PlayerMessage { SenderId = BEN }, time: 20, isRead: true);
        Add(new ArenaRewardMessage(Prize, 1), time: 30, isRead: true);
        // Ann's unread letter leads although it is the oldest, and her read one from 40 gets no
        // row of its own. The read rows follow, newest first: 30, then 20.
        Assert.That(MailWindow.GetListedMail().Select(mail => mail.PostTime), Is.EqualTo(new[] { 10, 30, 20 }));
    }

    [Test]
    public void AfterAClaimTheArrowLeadsToTheNextWaitingLetter()
    {
        Add(new ArenaRewardMessage(Prize, 1), time: 10, isRead: true);
        Add(new ArenaRewardMessage(Prize, 2), time: 20);
        Add(new ArenaRewardMessage(Prize, 3), time: 30);
        MailWindow window = Open();
        // The reader is looked up before a letter is open, so hidden widgets are searched too.
        MailWidgetFull reader = window.All<MailWidgetFull>(inactive: true)[0];

        // The list runs 30, 20, 10, since the read letter comes last. The claimed letter stays in
        // the reader although it has been paid, and the arrow must go on from there to 20.
        Read(window, MailWindow.GetListedMail()[0]);
        Assert.That((reader.Mail?.PostTime, reader.Mail?.HasClaimed), Is.EqualTo((30, true)));
        Play($"click {READER}.m_nextButton");
        Assert.That(reader.Mail?.PostTime, Is.EqualTo(20));
    }

    /// <summary>
    /// The sender's name is recognised in the language of the game, and an unknown name gets the
    /// face "tusk".
    /// </summary>
    [TestCase(Language.English, "Madder Quill", ExpectedResult = "quill")]
    [TestCase(Language.Russian, "Огарок", ExpectedResult = "tallow")]
    [TestCase(Language.English, "Somebody else", ExpectedResult = "tusk")]
    public string WhoeverSpeaksInTheStoryWritesWithTheSameFace(Language language, string sender)
    {
        TextStorage.Language = language;
        Me.AddToMail(new GenericMessage { From = new(sender) });
        return Open().All<MailWidget>().SelectMany(mail => mail.All<Sprite>()).First(sprite => sprite.name == "m_character").spriteName;
    }

    /// <summary>
    /// The season's own words take the place as {0}; empty words give way to the general text,
    /// which names the season.
    /// </summary>
    [TestCase("You came {0}.", ExpectedResult = "You came 3.")]
    [TestCase("", ExpectedResult = "The Journey has arrived, and you hold place 3.", TestName = "a season without words of its own")]
    public string TheSeasonsLastLetter(string words)
    {
        BattlepassSeason season = GeneralData.Current.Battlepass.Seasons[0];
        season.SeasonFinishMessage = LocalizedString.Parse(words);
        return MailTexts.GetBody(new BattlePassLeaderboardRewardMessage(Prize, 3, season.Id));
    }

    [Test]
    public void AnotherPlayersNameCantAskForTheReadersOwn()
    {
        // The formatted name holds a placeholder and markup as plain text. Only the %name% outside
        // it may become the reader's name; stripping the symbols leaves what is seen on screen.
        string letter = $"{Names.GetMessageFormatted("%name%[b]%uid%")} asks %name%.";
        Assert.That(PlexiText.StripSymbols(MailWidget.GetParametersReplaced(letter)), Is.EqualTo($"%name%[b]%uid% asks {Me.Name}."));
    }

    private static void Add(MailDataBase mail, int time, bool isRead = false)
    {
        mail.PostTime = time;
        Me.AddToMail(mail);
        // The flag is set after the letter has been added, so the test's value stands whatever
        // adding does to it.
        mail.IsRead = isRead;
    }

    private static MailWindow Open()
    {
        WindowStack.Create().Push<MailWindow>();
        Settle();
        return UI.GetWindow<MailWindow>()!;
    }

    private static void Read(MailWindow window, MailDataBase mail)
    {
        window.OpenMail(mail);
        Settle();
        Play($"click {READER}.m_actionButton");
    }
}
