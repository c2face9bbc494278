// Shell: polling and posting.
namespace Game.Net;

/// <summary>Fetches what the server has for the player, and posts what the player has for it.</summary>
public sealed partial class InboxManager
{
    /// <summary>Keeps a record of the client until the server has taken it, and answers its id.</summary>
    public static string AddEvent(EventDataBase record)
    {
        (record.SenderId, record.PostTime) = (PlayerSession.ClientId, TimeManager.CurrentTimeGMT0);
        PlayerData.Current.EventBuffer.Add(record);
        string id = record.GenerateId();
        DataSync.CommitAll();
        return id;
    }

    /// <summary>Asks the server at the next step, instead of when it is time.</summary>
    public void ForceSync()
    {
    }

    public void Update(float deltaTime)
    {
    }
}
