namespace Game.Data;

/// <summary>A quest that is always open.</summary>
public sealed class Quest : BaseQuest
{
    public override bool IsTimeAvailable => true;

    public override int GetSecondsTillActive() => 0;
}
