// Shell: the login and the attachment.
namespace Game.Net;

/// <summary>Attaches the player's account of the device's games network to the game account.</summary>
public sealed class ConnectSystemNetworkTask : TaskBase
{
    /// <summary>Takes the account away from another profile.</summary>
    public bool ForceAttach { get; set; }

    public bool IsSuccess => false;

    protected override IEnumerator? Routine() => null;
}
