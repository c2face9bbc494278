namespace Serializer;

/// <summary>Lets a record watch its own reading. Member ids are the full ones: class level × 1024 + declared id.</summary>
public interface ICallbacks
{
    /// <summary>Runs twice for an object that is read through a base type, so it must bear repetition.</summary>
    void BeforeDeserialize() { }

    /// <summary>Runs before each stored member; <paramref name="validMemberId"/> is false for one that the class lacks.</summary>
    void BeforeSetValue(ushort memberId, bool validMemberId) { }

    void AfterSetValue(ushort memberId, bool validMemberId) { }

    void AfterDeserialize() { }
}
