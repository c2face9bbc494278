namespace Game.Data;

/// <summary>A quest of a battle pass season. The season decides when it counts.</summary>
public abstract class BattlepassQuest : BaseQuest
{
    public override bool IsTimeAvailable => true;

    public override int GetSecondsTillActive() => 0;
}

/// <summary>A quest of a sprint.</summary>
public sealed class BattlepassDailyQuest : BattlepassQuest;

/// <summary>A quest of a marathon.</summary>
public sealed class BattlepassWeeklyQuest : BattlepassQuest;
