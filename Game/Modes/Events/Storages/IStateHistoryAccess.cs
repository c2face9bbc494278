namespace Game.Modes;

/// <summary>Leads to the history reward of an event.</summary>
public interface IStateHistoryAccess
{
    IHistoryRewardHandler HistoryHandler { get; }
}
