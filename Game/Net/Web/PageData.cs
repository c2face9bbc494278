using System.Diagnostics.CodeAnalysis;

namespace Game.Net;

/// <summary>What a page has told last about the user of one network. Each part is null until it has.</summary>
public sealed class PageData<TInit, TAuth, TUser>
    where TInit : class, new() where TAuth : class, new() where TUser : class, new()
{
    public TInit? init;
    public TAuth? userAuth;
    public TUser? userInfo;

    /// <summary>What a message leaves out is there all the same, and empty.</summary>
    public void Complete()
    {
        init ??= new TInit();
        userAuth ??= new TAuth();
        userInfo ??= new TUser();
    }

    /// <summary>Whether the page has told of its network, whatever it said. What it hasn't told reads as an empty record.</summary>
    public bool IsActivated([NotNull] out TInit? result) => Read(init, out result);

    public bool GetUserAuth([NotNull] out TAuth? result) => Read(userAuth, out result);
    public bool GetUserInfo([NotNull] out TUser? result) => Read(userInfo, out result);

    /// <summary>Reads both parts, and tells whether a user is known: for that the page must have sent his proof and himself.</summary>
    public bool GetUser([NotNull] out TAuth? auth, [NotNull] out TUser? user) => GetUserAuth(out auth) & GetUserInfo(out user);

    private static bool Read<T>(T? part, [NotNull] out T? result) where T : class, new()
    {
        result = part ?? new T();
        return part != null;
    }
}

/// <summary>Whether the game runs on a page of this network.</summary>
public class InitResult
{
    public bool result;
}
