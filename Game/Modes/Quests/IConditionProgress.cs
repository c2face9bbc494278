namespace Game.Modes;

/// <summary>One count of the player's, which the events of the game advance.</summary>
internal interface IConditionProgress
{
    BaseCondition? Condition { get; }

    /// <summary>Answers whether this event has completed the quest or goal.</summary>
    bool OnEvent(GameEventBase e);
}
