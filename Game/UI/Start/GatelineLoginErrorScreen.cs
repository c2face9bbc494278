/*
 * Turns a login error message into a text for the player and runs the given callback on closing.
 * OnWake registers the screen as Instance, keeps it across scenes and hides it until Show is
 * called.
 */
namespace Game.UI;

/// <summary>Says that the login has failed. It outlives the start scene, since a later login may fail too.</summary>
public sealed class GatelineLoginErrorScreen : StartScreen
{
    private const string IDENTITY_ERROR = "7021";

    [Serialize] private UILabel textLabel = null!;
    [Serialize] private UIButton2 okButton = null!, closeButton = null!;

    private Action? m_onClosed;

    public static GatelineLoginErrorScreen? Instance { get => field.Alive(); private set; }

    public void Show(string loginErrorMessage, Action? onClosed)
    {
        m_onClosed = onClosed;
        // The first match wins: the identity code, then the failed write, whose text names the
        // save path, then the general text.
        textLabel.text = loginErrorMessage.Contains(IDENTITY_ERROR) ? Text("Start_IdentityError")
            : loginErrorMessage.Contains(LocalChannelSdk.CANT_WRITE) ? Text("error_server_cant_write").Replace("{0}", App.savePath)
            : Text("Start_LoginError");
        SetState(true);
    }

    protected override void OnWake()
    {
        Instance = this;
        obj.keep = true;
        Closes(okButton, () => m_onClosed);
        ClosesOnBack(closeButton, () => m_onClosed);
        SetState(false);
    }
}
