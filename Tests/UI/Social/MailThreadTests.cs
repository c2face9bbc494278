/*
 * Drives the mail thread page through scripted clicks and keys, and checks the result both in the
 * player's mail and on the page. One test follows a single visit from the blank letter through the
 * sent one to leaving by Escape, so its steps build on each other.
 */
namespace Tests;

/// <summary>Writing to another player.</summary>
public sealed class MailThreadTests : UITest
{
    private const int ANN = 501, BEN = 502;

    [Test]
    public void ALetterJoinsItsConversationAndABlankOneIsNotSent()
    {
        PlayerStart.Begin();
        Enter(GameState.Lobby);
        PlayerData.Current.Mail.Clear();
        // A letter from somebody else must neither appear in Ann's thread nor bring up the remove
        // button.
        PlayerData.Current.AddToMail(new PlayerMessage { SenderId = BEN, Message = "Not for this page" });
        WindowStack.Create().Push<MailThreadWindow>(window => window.ClientId = ANN);
        Settle();

        Play("click MailThreadWindow.m_replyButton");
        var input = (TextInput)Dev.Find("MailThreadWindow.m_input")!;
        Assert.That(input.focused, "ready to write");
        input.value = "  ";
        Play("click MailThreadWindow.m_sendButton");
        Assert.That(MailHelper.GetThread(ANN), Is.Empty);
        // With no letter in the thread there is nothing to remove, so the button is hidden until
        // one is sent.
        Play("gone MailThreadWindow.m_removeButton");

        input.value = "Well flown";
        Play("click MailThreadWindow.m_sendButton");
        Assert.That(MailHelper.GetThread(ANN).Select(letter => letter.Message), Is.EqualTo(new[] { "Well flown" }));
        // Sending empties the field and adds one row.
        Assert.That((input.value, UI.GetWindow<MailThreadWindow>()!.All<MailThreadListNode>().Count), Is.EqualTo(("", 1)));
        Play("wait MailThreadWindow.m_removeButton");

        // Escape leaves the field first, and the page only with the next stroke.
        Play("click MailThreadWindow.m_replyButton");
        // The first Escape takes the focus but keeps the unsent words; the pause lets the page
        // react before the state is read.
        Play("type And how is\nkey Escape\nsleep 0.5");
        Assert.That((input.value, input.focused, UI.WindowIsActive<MailThreadWindow>()), Is.EqualTo(("And how is", false, true)));
        Play("key Escape\ngone MailThreadWindow");
    }
}
