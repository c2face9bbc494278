// Shell: answers of simulated players.
namespace Server;

/// <summary>Takes letters from player to player.</summary>
public sealed class Letters : Store
{
    private const int LONGEST_LETTER = 1000;

    public Letters(ServerState state) : base(state) => state.Posts.On<PlayerMessage>(Deliver);

    private void Deliver(PlayerMessage letter)
    {
        // All but the text would otherwise be the sender's own word.
        letter.SenderName = State.Population.NameOf(letter.SenderId) ?? "";
        letter.Message = letter.Message is { Length: > LONGEST_LETTER } text ? text[..LONGEST_LETTER] : letter.Message ?? "";
        (letter.IsRead, letter.HasClaimed) = (false, false);
        if (State.Accounts.Find(letter.ReceiverId) != null && !HasBlocked(letter.ReceiverId, letter.SenderId))
            State.Inbox.Append(InboxStream.Of(letter.ReceiverId), letter);
    }

    private bool HasBlocked(int clientId, int other) => State.Records.Find(clientId)?.Summary.Blacklist?.Contains(other) == true;
}
