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
    public void Complete() => (init, userAuth, userInfo) = (init ?? new TInit(), userAuth ?? new TAuth(), userInfo ?? new TUser());

    /// <summary>Reads both parts, and tells whether a user is known: for that the page must have sent his proof and himself.</summary>
    public bool GetUser([NotNull] out TAuth? auth, [NotNull] out TUser? user)
    {
        (auth, user) = (userAuth ?? new TAuth(), userInfo ?? new TUser());
        return userAuth != null && userInfo != null;
    }
}

/// <summary>Whether the game runs on a page of this network.</summary>
public class InitResult
{
    public bool result;
}
