/*
 * Checks which avatar and frame a player is shown with, which ones may be worn, and how a record
 * with an old avatar is converted. InstallLooks replaces the tables after the base class has made
 * the player: three default avatars, four that belong to TITLE, one for sale, and three default
 * frames. EMPTY_TITLE has no looks of its own, which leads to the defaults. Restart would not call
 * InstallLooks again.
 */
namespace Tests;

public sealed class AvatarTests : PlayerTest
{
    private const int TITLE = 71005, EMPTY_TITLE = 71006, CHOSEN = 81900;

    [SetUp]
    public void InstallLooks()
    {
        AvatarData[] defaults =
            [.. Enumerable.Range(0, 3).Select(i => new AvatarData { Id = 81100 + i, Icon = $"a{i}", IsDefaultAvatar = true })];
        AvatarData[] ofTitle = [.. Enumerable.Range(0, 4).Select(i => new AvatarData { Id = 81200 + i })];
        new AvatarStorage().Install([.. defaults, .. ofTitle, new AvatarData { Id = CHOSEN, AvailableForSale = true }]);
        new FrameStorage().Install([.. Enumerable.Range(0, 3).Select(i => new FrameData { Id = 91300 + i, IsDefaultFrame = true })]);
        new PlayerTitleStorage().Install(
            new PlayerTitleData { Id = TITLE, AvatarIds = [81200, 81201, 81202, 81203], FrameIds = [91301] }, new PlayerTitleData
                { Id = EMPTY_TITLE });
    }

    // "Madder Quill" hashes to the second default of three.
    [TestCase(10, TITLE, 0, ExpectedResult = new[] { 81202, 91301 })]
    [TestCase(-3, TITLE, 0, ExpectedResult = new[] { 81101, 91301 }, TestName = "whoever has no id goes by the name")]
    [TestCase(11, EMPTY_TITLE, 0, ExpectedResult = new[] { 81102, 91301 })]
    [TestCase(7, 0, 0, ExpectedResult = new[] { 81101, 91301 })]
    [TestCase(9, 0, 0, ExpectedResult = new[] { 81100, 91301 }, TestName = "the frame goes by the name, whatever the id")]
    [TestCase(7, TITLE, CHOSEN, ExpectedResult = new[] { CHOSEN, 91301 })]
    public int[] APlayerWithoutLooksHasTheSameOnesEverywhere(int clientId, int titleId, int avatarId)
    {
        // A chosen avatar goes first, then one of the title's, then a default. The id picks by
        // remainder: 10 % 4 = 2 gives 81202 from the title's four, and 11 % 3 = 2 gives 81102 from
        // the defaults. With a negative id the name picks a default, even if the title has
        // avatars. An avatarId of 0 means that none was chosen.
        var player = new PlayerInfo
            { ClientId = clientId, Name = "Madder Quill", TitleId = titleId, AvatarData = ItemData.Get<AvatarData>(avatarId) };
        (AvatarData? avatar, FrameData? frame) = Avatars.GetLooks(player);
        return [avatar!.Id, frame!.Id];
    }

    [Test]
    public void DefaultsAndOwnedOnesMayBeWorn()
    {
        // This avatar is no default, so being for sale is not enough; it has to be in the
        // inventory.
        AvatarData own = ItemData.Get<AvatarData>(CHOSEN)!;
        Assert.That((Avatars.IsAvailableAvatar(ItemData.Get<AvatarData>(81100)!), Avatars.IsAvailableAvatar(own)),
            Is.EqualTo((true, false)));
        Give(CHOSEN);
        Assert.That(Avatars.IsAvailableAvatar(own));
    }

    [Test]
    public void ATitleBringsItsAvatarsWhileThePlayerHasIt()
    {
        Assert.That(Avatars.TryGetTitleAssociatedWithAvatar(ItemData.Get<AvatarData>(81203)!)?.Id, Is.EqualTo(TITLE));
        // The name has to be written in full, because Frames alone means the inherited method that
        // lets frames pass.
        Assert.That(Game.Core.Frames.TryGetTitleAssociatedWithFrame(ItemData.Get<FrameData>(91300)!), Is.Null);
        Me.EquippedTitleId = TITLE;
        // A title that the player doesn't own gives no avatar, and the equipped id falls back to
        // -1. That is why it has to be equipped again once the title is given.
        Assert.That((Avatars.TryGetTitleAvatar(), Me.EquippedTitleId), Is.EqualTo(((AvatarData?)null, -1)));
        Give(TITLE);
        Me.EquippedTitleId = TITLE;
        // The test accepts whichever of the title's four avatars comes up.
        Assert.That(Avatars.TryGetTitleAvatar()?.Id, Is.InRange(81200, 81203));
    }

    [TestCase(TITLE, 81200, 81203, TestName = "an old record gets an avatar of the title that it wears")]
    [TestCase(EMPTY_TITLE, 81100, 81102, TestName = "and otherwise a default one")]
    public void AnOldAvatarIsReplacedOnce(int titleId, int first, int last)
    {
        Give(titleId);
        // One of the title's avatars is taken away, so that its return below can be put down to
        // the conversion.
        Me.Inventory.RemoveAll(81203);
        Me.EquippedTitleId = titleId;
        Me.Avatar = "old_picture";
        Me.IsAvatarTransferredToNewFormat = false;
        Me.CheckAvatarFormat();
        Assert.That(Me.AvatarData?.Id, Is.InRange(first, last));
        Assert.That((Me.Avatar, Me.Inventory.GetCount(81203)), Is.EqualTo(((string?)null, titleId == TITLE ? 1 : 0)),
            "the title brings all of its own");

        // The second call must leave a later choice alone, since the record now counts as
        // converted.
        Me.AvatarData = ItemData.Get<AvatarData>(CHOSEN);
        Me.CheckAvatarFormat();
        Assert.That(Me.AvatarData?.Id, Is.EqualTo(CHOSEN));
    }
}
