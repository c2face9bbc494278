namespace Tests;

/// <summary>A channel that notes what it is asked, and answers when a test says so.</summary>
internal sealed class TestSdk : IChannelSdk
{
    public List<string> Calls { get; } = [];
    public List<OrderInfo> Orders { get; } = [];
    public ChannelSdkListener Listener { get; private set; } = null!;

    public void setListener(ChannelSdkListener listener) => Listener = listener;

    public void init() => Calls.Add("init");

    public void login() => Calls.Add("login");

    public void logout() => Calls.Add("logout");

    public void exit() => Calls.Add("exit");

    public int channelType() => 24;

    public void createRole(GameRoleInfo role) => Calls.Add("createRole");

    public void enterGame(GameRoleInfo role) => Calls.Add("enterGame");

    public void updateRole(GameRoleInfo role) => Calls.Add($"updateRole {role.gameRoleLevel}");

    public void callFunction(int function) => Calls.Add($"callFunction {function}");

    public void pay(OrderInfo order, GameRoleInfo role) => Orders.Add(order);

    public bool isChannelHasExitDialog() => false;

    /// <summary>The calls since the last question, in one line.</summary>
    public string TakeCalls()
    {
        string calls = string.Join(' ', Calls);
        Calls.Clear();
        return calls;
    }
}
