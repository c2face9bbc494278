namespace Server;

/// <summary>What an operation answers, when that is more than a code.</summary>
public interface IReply
{
    ServerResponseCodes Code { get; }

    /// <summary>Whether the body is kept anyway, however many get it at once.</summary>
    bool IsShared => false;

    byte[] ToBody();
}

/// <summary>A result, which means <c>OK</c>, or a code without one.</summary>
public readonly record struct Reply<T>(ServerResponseCodes Code, T? Result) : IReply
{
    public static implicit operator Reply<T>(T result) => new(ServerResponseCodes.OK, result);

    public static implicit operator Reply<T>(ServerResponseCodes code) => new(code, default);

    public byte[] ToBody() => Code is ServerResponseCodes.OK or ServerResponseCodes.Banned ? Rududa.Serialize(Result) : [];
}

/// <summary>A result that was serialised beforehand, since everybody gets the same.</summary>
public readonly record struct ReadyReply<T>(byte[] Body) : IReply
{
    public ServerResponseCodes Code => ServerResponseCodes.OK;
    public bool IsShared => true;

    public byte[] ToBody() => Body;
}

/// <summary>Bytes that are sent as they are, or a code without any.</summary>
public readonly record struct RawReply(ServerResponseCodes Code, byte[] Body, bool IsShared = false) : IReply
{
    public static implicit operator RawReply(byte[] body) => new(ServerResponseCodes.OK, body);

    public static implicit operator RawReply(ServerResponseCodes code) => new(code, []);

    public byte[] ToBody() => Body;
}
