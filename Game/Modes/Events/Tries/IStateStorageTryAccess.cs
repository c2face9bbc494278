namespace Game.Modes;

/// <summary>Finds the tries of an event.</summary>
public interface IStateStorageTryAccess
{
    IStateTryAccess GetState(int eventId, int configId);
}
