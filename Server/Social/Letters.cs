namespace Server;

/// <summary>Takes letters from player to player. Simulated players answer within minutes.</summary>
public sealed class Letters : Store
{
    private const string ANSWER = "answer";
    private const int LONGEST_LETTER = 1000;
    private const int SOONEST_ANSWER = 30, LATEST_ANSWER = 240;

    private readonly Phrasebook m_answers = new("answers.txt");

    /// <summary>From one player to another. More would bury what others have sent him.</summary>
    private readonly Allowance<(int Sender, int Receiver)> m_allowance = new(atOnce: 5, seconds: 15);

    public Letters(ServerState state) : base(state)
    {
        state.Posts.On<PlayerMessage>(Deliver);
        state.Get<Acts>().On(ANSWER, Answer);
    }

    private void Deliver(PlayerMessage sent)
    {
        if (!m_allowance.TryTake((sent.SenderId, sent.ReceiverId)))
            return;

        // All but the text would otherwise be the sender's own word.
        var letter = new PlayerMessage
        {
            SenderId = sent.SenderId,
            ReceiverId = sent.ReceiverId,
            SenderName = State.Population.NameOf(sent.SenderId) ?? "",
            Message = sent.Message is { Length: > LONGEST_LETTER } text ? text[..LONGEST_LETTER] : sent.Message ?? "",
        };
        if (Population.IsSimulated(letter.ReceiverId))
            PlanAnswer(letter);
        else if (State.Accounts.Find(letter.ReceiverId) != null && !State.Population.HasBlocked(letter.ReceiverId, letter.SenderId))
            State.Inbox.Append(InboxStream.Of(letter.ReceiverId), letter);
    }

    private void PlanAnswer(PlayerMessage letter)
    {
        if (!State.Get<Acts>().IsPlanned(ANSWER, letter.ReceiverId, letter.SenderId))
        {
            State.Get<Acts>().Plan(
                new Act(ANSWER, letter.ReceiverId, letter.SenderId, letter.Message), Random.Shared.Next(SOONEST_ANSWER, LATEST_ANSWER));
        }
    }

    private void Answer(Act act)
    {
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
