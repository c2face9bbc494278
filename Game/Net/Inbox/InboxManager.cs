// Shell: polling, dispatch and posting.
namespace Game.Net;

/// <summary>Fetches what the server has for the player, and posts what the player has for it.</summary>
public sealed class InboxManager
{
    public void Update(float deltaTime)
    {
    }
}
