namespace Game.Net;

public delegate void GetUserDataDelegate(SocialNetworkUserData data);

public delegate void GetUserDataErrorDelegate(string message, string type, int code);

public delegate void GetUserFriendsDelegate(List<string> ids);

/// <summary>The game's adapter to one system of accounts outside it.</summary>
public interface ISocialPlugin
{
    bool IsInit { get; }
    bool AuthFailed { get; }

    /// <summary>Whether a user is signed in.</summary>
    bool IsSessionValid { get; }

    void Update();

    void Init();

    void Auth();

    void GetPlayerData(GetUserDataDelegate? callback, GetUserDataErrorDelegate? errorCallback);

    void Logout();

    void RevealAchievement(string id, Action<bool>? callback);

    void UnlockAchievement(string id, Action<bool>? callback);

    void ShowAchievementsUI();

    /// <summary>Whether that shows anything.</summary>
    bool HasAchievementsUI { get; }
}
