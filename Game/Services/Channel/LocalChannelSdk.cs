namespace Game.Services;

/// <summary>
/// Stands in for a channel's library: its accounts lie in the profile. Like a real one it answers later, never inside a call,
/// and asks the player which account he wants once he has logged out.
/// </summary>
public sealed class LocalChannelSdk : IChannelSdk
{
    public const int CHANNEL_TYPE = 1;

    /// <summary>A login that has failed for this says so in its message.</summary>
    public const string CANT_WRITE = "the disk is full or write-protected";

    private ChannelSdkListener? m_listener;
    private bool m_asks;

    /// <summary>Lets the player choose among the accounts; null stands for a new one.</summary>
    public Action<IReadOnlyList<LocalAccounts.Account>, Action<LocalAccounts.Account?>> Choose { get; init; } = AccountsScreen.Show;

    public void setListener(ChannelSdkListener listener) => m_listener = listener;

    public void init() => Answer(listener => listener.onInitSuccess());

    public void login()
    {
        if (Try(LocalAccounts.Load) is not { } accounts)
            return;
        if (m_asks && accounts.List.Count > 0)
            Choose(accounts.List, chosen => LogIn(() => chosen == null ? accounts.Create() : accounts.Use(chosen)));
        else
            LogIn(accounts.UseLast);
    }

    public void logout()
    {
        m_asks = true;
        Answer(listener => listener.onLogoutSuccess());
    }

    public void exit() => Answer(listener => listener.onExitSuccess());

    public int channelType() => CHANNEL_TYPE;

    public void createRole(GameRoleInfo role)
    {
    }

    public void enterGame(GameRoleInfo role)
    {
    }

    public void updateRole(GameRoleInfo role)
    {
    }

    public void callFunction(int function) => Answer(listener => listener.onSucceed(""));

    /// <summary>No money changes hands here.</summary>
    public void pay(OrderInfo order, GameRoleInfo role) =>
        Answer(listener => listener.onPayFailed(new PayResult("", order.cpOrderID, order.extrasParams)));

    public bool isChannelHasExitDialog() => false;

    private void LogIn(Func<LocalAccounts.Account> getAccount)
    {
        if (Try(getAccount) is not { } account)
            return;

        m_asks = false;
        Answer(listener => listener.onLoginSuccess(new UserInfo(account.Uid, account.Name)));
    }

    /// <summary>An error of the file is a failed login.</summary>
    private T? Try<T>(Func<T> work) where T : class
    {
        try
        {
            return work();
        }
        catch (IOException error)
        {
            string cause = SafeFile.HasRoom(App.savePath) ? error.Message : $"{CANT_WRITE}: {error.Message}";
            Answer(listener => listener.onLoginFailed(new ErrorMsg(cause)));
            return null;
        }
    }

    private void Answer(Action<ChannelSdkListener> answer) => App.Post(() =>
    {
        if (m_listener.Alive() is { } listener)
            answer(listener);
    });
}
