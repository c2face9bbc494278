/*
 * Collects the concrete kinds of EventDataBase by reflection, so a new kind fails here until
 * something handles it. Mail is created and compared with what MailWindow lists and MailTexts
 * says; the other kinds are looked up in the compiled code through CodeIndex. The two arrays hold
 * the accepted exceptions, and a kind belongs there only if its silence is intended.
 */
using Builder;
using Mono.Cecil;
using Mono.Cecil.Cil;
using Server;

namespace Tests;

/// <summary>Whatever the inbox carries is read by the player, takes effect in his game, or is taken by the server.</summary>
[Category("Guard")]
public sealed class InboxKindTests : PlayerTest
{
    /// <summary>Their subject says it all, or the server has written them.</summary>
    private static readonly Type[] s_withoutWords =
    [
        typeof(MineRewardMessage), typeof(MineLostMessage), typeof(MineDefendedMessage), typeof(MineCapturedMessage),
        typeof(DailyRaidTicketsMessage), typeof(SimpleRewardMessage),
    ];

    /// <summary>The server files the first two. The others would come from partners that this game doesn't have.</summary>
    private static readonly Type[] s_withoutEffect =
    [
        typeof(HandleReferralEvent), typeof(RemotePurchaseReceivedOnClientMessage),
        typeof(TestEvent), typeof(PlayerProfileDeleteMessage), typeof(XsollaStandalonePurchaseTokenMessage),
    ];

    /// <summary>
    /// Searches only the assembly that declares EventDataBase. Abstract types are left out, as they
    /// can't be instantiated.
    /// </summary>
    private static IEnumerable<Type> Kinds =>
        typeof(EventDataBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(EventDataBase)) && !type.IsAbstract);

    [Test]
    public void EveryMailIsListedAndHasItsWords()
    {
        // CreateInstance needs a public parameterless constructor and throws without one. The
        // mails carry just their default values.
        Me.Mail = [.. Kinds.Where(IsMail).Select(kind => (MailDataBase)Activator.CreateInstance(kind)!)];
        Assert.Multiple(() =>
        {
            Assert.That(Me.Mail.Except(MailWindow.GetListedMail()).Select(mail => mail.GetType()), Is.Empty,
                "The player never sees mail of these kinds. Add them to s_typesToDraw in MailWindow");
            Assert.That(Me.Mail.OfType<RewardMessageBase>().Where(mail => MailTexts.GetBody(mail) == "").Select(mail => mail.GetType())
                .Except(s_withoutWords), Is.Empty, "These bring goods and say nothing. Give them their words in MailTexts");
        });
    }

    [Test]
    public void EveryOtherKindTakesEffect() =>
        Assert.That(Kinds.Where(kind => !IsMail(kind) && !IsHeard(kind)).Except(s_withoutEffect), Is.Empty,
            "Nothing comes of these. Give a notice its case in InboxManager.Dispatch, and an event of the game a store of the server that "
            + "listens to it by State.Posts.On");

    private static bool IsMail(Type kind) => kind.IsSubclassOf(typeof(MailDataBase));

    /// <summary>
    /// Two uses count as hearing: a type test in InboxManager, which patterns and type cases
    /// compile to as isinst, or server code that names the kind in a call to a method called On.
    /// Merely creating or storing the kind doesn't count.
    /// </summary>
    private static bool IsHeard(Type kind) =>
        CodeIndex.Of(nameof(Game)).UsesOf(kind)
            .Any(use => use.User == typeof(InboxManager).FullName && use.Code?.OpCode.Code == Code.Isinst)
        || CodeIndex.Of(nameof(Server)).UsesOf(kind).Any(use => use.Code?.Operand is MethodReference { Name: nameof(PostHandlers.On) });
}
