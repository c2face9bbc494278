/*
 * Receives posted letters, holds back those that come too fast, and passes them on. Take cleans
 * the text and either calls Deliver at once or plans it as an act. Deliver puts the letter into a
 * real player's inbox, or has PlanAnswer schedule a reply that Answer sends later.
 */
using System.Globalization;

namespace Server;

/// <summary>Takes letters from player to player. Simulated players answer within minutes.</summary>
public sealed class Letters : Store
{
    private const string ANSWER = "answer", DELIVER = "letter";
    private const int LONGEST_LETTER = 1000;
    private const int SOONEST_ANSWER = 30, LATEST_ANSWER = 240, LONGEST_WAIT = 5 * 60;

    private readonly Phrasebook m_answers = new("answers.txt");

    /// <summary>
    /// From one player to another. More would bury what others have sent him, so they wait; those that would wait too long are dropped.
    /// </summary>
    private readonly Allowance<(int Sender, int Receiver)> m_allowance = new(atOnce: 5, seconds: 15);

    public Letters(ServerState state) : base(state)
    {
        state.Posts.On<PlayerMessage>(Take);
        state.Get<Acts>().On(ANSWER, Answer);
        state.Get<Acts>().On(DELIVER, Deliver);
    }

    private void Take(PlayerMessage sent)
    {
        // Of what the sender writes, only the text is believed. The time stands before it.
        var letter = new Act(DELIVER, sent.SenderId, sent.ReceiverId,
            $"{sent.PostTime} {PublicText.CleanLines(sent.Message ?? "", LONGEST_LETTER)}");
        // Null means that the wait would be too long, and the letter is dropped because neither
        // comparison below holds.
        double? wait = m_allowance.TryWait((sent.SenderId, sent.ReceiverId), LONGEST_WAIT);
        // Rounded up, so 2.3 seconds become 3 and the letter doesn't go out early.
        if (wait > 0)
            State.Get<Acts>().Plan(letter, (int)Math.Ceiling(wait.Value));
        else if (wait == 0)
            Deliver(letter);
    }

    private void Deliver(Act sent)
    {
        // Undoes what Take joined. Splitting into two at most keeps the spaces of the letter
        // itself, and an empty letter still yields a second part, "".
        string[] parts = sent.Text.Split(' ', 2);
        var letter = new PlayerMessage
        {
            SenderId = sent.Actor,
            ReceiverId = sent.Target,
            SenderName = State.Population.NameOf(sent.Actor) ?? "",
            PostTime = int.Parse(parts[0], CultureInfo.InvariantCulture),
            Message = parts[1],
        };
        // TakesLetter counts a stranger's letter against the day's limit, so it is asked last,
        // once the receiver is known to have an account.
        if (Population.IsSimulated(letter.ReceiverId))
            PlanAnswer(letter);
        else if (State.Accounts.Find(letter.ReceiverId) != null
            && State.Get<StrangerMail>().TakesLetter(letter.ReceiverId, letter.SenderId))
            State.Inbox.Append(InboxStream.Of(letter.ReceiverId), letter);
    }

    private void PlanAnswer(PlayerMessage letter)
    {
        // One reply at a time for each pair: letters that arrive while it is pending get none of
        // their own, and the reply goes by the first.
        if (!State.Get<Acts>().IsPlanned(ANSWER, letter.ReceiverId, letter.SenderId))
        {
            State.Get<Acts>().Plan(
                new Act(ANSWER, letter.ReceiverId, letter.SenderId, letter.Message), Random.Shared.Next(SOONEST_ANSWER, LATEST_ANSWER));
        }
    }

    private void Answer(Act act)
    {
        // Asked only now, since the player may have blocked him after writing. The roles are
        // turned round: the actor is the one who received the letter.
        if (State.Population.HasBlocked(act.Target, act.Actor))
            return;

        State.Inbox.Append(InboxStream.Of(act.Target), new PlayerMessage
        {
            SenderId = act.Actor,
            SenderName = State.Population.NameOf(act.Actor) ?? "",
            Message = new Dice(act.Actor, State.Now).Pick(m_answers.AnswersTo(act.Text)),
        });
    }
}
