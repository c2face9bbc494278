namespace Game.Net;

/// <summary>How the mail window treats a mail.</summary>
public interface IMailWidgetBehaviour
{
    /// <summary>Whether the buttons for the previous and the next mail pass it over.</summary>
    bool SkipPrevNextSwitch { get; }
}

/// <summary>A message in the player's mail.</summary>
public abstract class MailDataBase : EventDataBase, IMailWidgetBehaviour
{
    /// <summary>A mail is about to be claimed or deleted.</summary>
    public static event Action<MailDataBase>? OnProcess;

    [Member(1), Key("isRead")] public bool IsRead { get; set; }
    [Member(2), Key("has_claimed")] public bool HasClaimed { get; set; }

    public virtual bool SkipPrevNextSwitch => false;

    /// <summary>Whether claiming removes the mail at once.</summary>
    public virtual bool AutoDeleteAfterClaim => false;

    public virtual bool HasRewards => false;
    public virtual List<SecureItemPack>? Rewards => null;

    /// <summary>The mail is about to enter the player's record.</summary>
    public virtual void OnAdded()
    {
    }

    /// <summary>The first call claims the mail, the second deletes it; some kinds are gone at once.</summary>
    /// <returns>False when there was nothing to do.</returns>
    public virtual bool Process()
    {
        Listeners.Tell(OnProcess, this);
        if (AutoDeleteAfterClaim || HasClaimed)
            return PlayerData.Current.RemoveMail(GenerateId());

        HasClaimed = true;
        return true;
    }
}
