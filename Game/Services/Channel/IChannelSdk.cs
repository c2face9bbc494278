namespace Game.Services;

/// <summary>
/// The library of the distribution channel, under the names that it publishes. It knows the player's account, takes payments and hears
/// of his progress. Its answers come through a <see cref="ChannelSdkListener"/>, on the main thread.
/// </summary>
public interface IChannelSdk
{
    void setListener(ChannelSdkListener listener);

    void init();

    void login();

    void logout();

    void exit();

    int channelType();

    void createRole(GameRoleInfo role);

    void enterGame(GameRoleInfo role);

    void updateRole(GameRoleInfo role);

    /// <summary>Calls one of the library's extra functions by its number.</summary>
    void callFunction(int function);

    void pay(OrderInfo order, GameRoleInfo role);

    /// <summary>Whether the library asks the player itself before it exits.</summary>
    bool isChannelHasExitDialog();
}

/// <summary>What the library answers.</summary>
public abstract class ChannelSdkListener : Component
{
    public virtual void onInitSuccess() { }

    public virtual void onInitFailed(ErrorMsg? error) { }

    public virtual void onLoginSuccess(UserInfo user) { }

    public virtual void onSwitchAccountSuccess(UserInfo user) { }

    public virtual void onLoginFailed(ErrorMsg? error) { }

    public virtual void onLogoutSuccess() { }

    public virtual void onSucceed(string infos) { }

    public virtual void onFailed(string message) { }

    public virtual void onPaySuccess(PayResult result) { }

    public virtual void onPayFailed(PayResult result) { }

    public virtual void onPayCancel(PayResult result) { }

    public virtual void onExitSuccess() { }
}

/// <summary>An account of the channel. Whoever knows <c>uid</c> can take it.</summary>
public sealed record UserInfo(string uid, string userName, string? token = null);

public sealed record ErrorMsg(string errMsg);

/// <param name="cpOrderId">The game's own number of the order.</param>
public sealed record PayResult(string orderId, string cpOrderId, string extraParam);

/// <summary>What the channel is told of the player's character. The game has neither parties nor professions.</summary>
public sealed class GameRoleInfo
{
    private const string NONE = "无";

    public string serverName { get; set; } = NONE;
    public string serverID { get; set; } = "1";
    public string gameRoleName { get; set; } = NONE;
    public string gameRoleID { get; set; } = "1";
    public string gameRoleBalance { get; set; } = "0";
    public string vipLevel { get; set; } = "1";
    public string gameRoleLevel { get; set; } = "1";
    public string partyName { get; set; } = NONE;

    /// <summary>In ticks of a tenth of a microsecond.</summary>
    public string roleCreateTime { get; set; } = "";

    public string? fightPower { get; set; }
    public string profession { get; set; } = "";
    public string gameRoleGender { get; set; } = NONE;
    public string gameRolePower { get; set; } = "0";
    public string partyId { get; set; } = "1";
    public string professionId { get; set; } = "1";
    public string partyRoleId { get; set; } = "1";
    public string partyRoleName { get; set; } = NONE;
    public string friendlist { get; set; } = NONE;
}

/// <summary>One payment.</summary>
public sealed class OrderInfo
{
    public string? goodsID { get; set; }
    public string? goodsName { get; set; }
    public string? goodsDesc { get; set; }
    public string? quantifier { get; set; }
    public string cpOrderID { get; set; } = "";
    public string? callbackUrl { get; set; }
    public string extrasParams { get; set; } = "";
    public double price { get; set; }
    public double amount { get; set; }
    public int count { get; set; } = 1;
}
